// A video call is a page of the service's own, which both sides open in a frame. It is never opened unasked.
import { urls } from '../../config/urls';
import { isPermitted } from '../phone/permissions';

/** Without a page in the deployment there are no calls. */
export function hasVideoPage(): boolean {
  return !!urls.baseUrls.VIDEO_SERVER;
}

/** Both sides meet on the page that is opened with the same number. */
export function videoAddress(link: number): string {
  return `${urls.baseUrls.VIDEO_SERVER}#${link}`;
}

/** What the page in the frame may use, and no other page that it might lead to. */
export function videoRights(): string {
  const { origin } = new URL(urls.baseUrls.VIDEO_SERVER, location.href);
  return ['camera', 'microphone', 'geolocation'].map((right) => `${right} ${origin}`).join('; ');
}

/** One after the other, as each question is a sheet of the phone's own. */
export async function checkPermissions(callback: () => void, errorCallback: () => void): Promise<void> {
  for (const permission of ['CAMERA', 'RECORD_AUDIO', 'WRITE_EXTERNAL_STORAGE'] as const) {
    if (!(await isPermitted(permission))) return errorCallback();
  }
  callback();
}
