// What takes the deployment's place in the demonstration: its own server answers everything.
import type { Deployment } from './deployment-fields';
import { classicEnvironments, microEnvironments } from './environments';

/** The stand-in servers mark the pages that they hand out. The tests, and the servers themselves, have none. */
const mark = globalThis.document?.querySelector<HTMLMetaElement>('meta[name="demonstration"]');

export const isDemonstration = typeof document === 'undefined' || import.meta.env.DEV || !!mark;

/** Empty where the pages come from it, as they do everywhere but in a phone app. */
const server = mark?.content ?? '';

export const demonstration: Partial<Deployment> = {
  hostRules: [],
  hosts: Object.fromEntries([...classicEnvironments, ...microEnvironments].map((name) => [name, server])),
  serverConfig: {
    DEMO: { server_name: 'demo' },
    FIXED: { server_name: 'demo' },
    TARV: { server_name: 'demo', tarvBuild: true },
  },
  services: {
    chat: `${server}/`,
    videoCalls: `${server}/video-call`,
    push: `${server}/`,
    failureReports: `${server}/`,
    scanning: `${server}/ocr`,
    aadhaar: `${server}/`,
    analytics: '',
  },
  aadharUrl: `${server}/video-id-kyc/api/1.0/fetchKYCInfo`,
  versionService: '',
  releaseStatus: `${server}/tarv/offer-release-status`,
  isMultilingual: false,
};
