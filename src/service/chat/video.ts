// A video call is a separate page, which both people open in a frame. It never opens without the user's consent.
import { urls } from '../../config/urls';
import { isPermitted } from '../phone/permissions';

/** Without this page, the deployment has no video calls. */
export function hasVideoPage(): boolean {
  return !!urls.baseUrls.VIDEO_SERVER;
}

/** Both people join the call with the same number. */
export function videoAddress(link: number): string {
  return `${urls.baseUrls.VIDEO_SERVER}#${link}`;
}

/** The frame's permissions, for this page only and not for others that it links to. */
export function videoRights(): string {
  const { origin } = new URL(urls.baseUrls.VIDEO_SERVER, location.href);
  return ['camera', 'microphone', 'geolocation'].map((right) => `${right} ${origin}`).join('; ');
}

/** Asks for one permission after the other, since the phone shows a dialog for each. */
export async function checkPermissions(callback: () => void, errorCallback: () => void): Promise<void> {
  for (const permission of ['CAMERA', 'RECORD_AUDIO', 'WRITE_EXTERNAL_STORAGE'] as const) {
    if (!(await isPermitted(permission))) return errorCallback();
  }
  callback();
}
