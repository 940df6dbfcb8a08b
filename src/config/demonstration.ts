// What takes the deployment's place in the demonstration: its own server answers everything.
import type { Deployment } from './deployment';

/** The stand-in servers mark the pages that they hand out. The tests, and the servers themselves, have none. */
export const isDemonstration =
  typeof document === 'undefined' ||
  import.meta.env.DEV ||
  !!document.querySelector('meta[name="demonstration"]');

export const demonstration: Partial<Deployment> = {
  hostRules: [],
  hosts: {},
  serverConfig: {
    DEMO: { server_name: 'demo' },
    FIXED: { server_name: 'demo' },
    TARV: { server_name: 'demo', tarvBuild: true },
  },
  services: {
    chat: '/',
    videoCalls: '/video-call',
    push: '/',
    failureReports: '/',
    scanning: '/ocr',
    aadhaar: '/',
    analytics: '',
  },
  aadharUrl: '/video-id-kyc/api/1.0/fetchKYCInfo',
  versionService: '',
  releaseStatus: '/tarv/offer-release-status',
  isMultilingual: false,
};
