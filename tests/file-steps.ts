// Files to upload, and the state of cameras and microphones.
import type { Page } from 'playwright-core';
import { button } from './steps';

/** A valid image. */
export const picture = (name: string, width = 900, height = 1200) => ({
  name,
  mimeType: 'image/svg+xml',
  buffer: Buffer.from(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><rect width="90%" height="50%"/></svg>`,
  ),
});

export const dummyFile = (name: string, size = 2000) => ({
  name,
  mimeType: '',
  buffer: Buffer.alloc(size, 7),
});

export async function pick(
  page: Page,
  name: string | RegExp,
  ...files: ReturnType<typeof dummyFile>[]
): Promise<void> {
  const chooser = page.waitForEvent('filechooser');
  await button(page, name).click();
  await (await chooser).setFiles(files);
}

/** Call this before the page uses a camera or microphone, for `cameras` and `hasRecorded`. */
export const watchCameras = (page: Page) =>
  page.evaluate(() => {
    const { start } = MediaRecorder.prototype;
    MediaRecorder.prototype.start = function (interval) {
      Object.assign(window, { recordedParts: 0 });
      this.addEventListener('dataavailable', ({ data }) => {
        if (data.size) (window as never as Recording).recordedParts += 1;
      });
      start.call(this, interval);
    };
    const { mediaDevices } = navigator;
    const open = mediaDevices.getUserMedia.bind(mediaDevices);
    const tracks: MediaStreamTrack[] = [];
    Object.assign(window, { tracks });
    mediaDevices.getUserMedia = async (wanted) => {
      const stream = await open(wanted);
      tracks.push(...stream.getTracks());
      return stream;
    };
  });

interface Recording {
  recordedParts: number;
}

/** A busy machine delivers the camera's first picture late. Each part of a recording has a second. */
export const hasRecorded = (page: Page, seconds = 1) =>
  page.waitForFunction((parts) => (window as never as Recording).recordedParts >= parts, seconds);

/** The state of each camera and microphone: "live" or "ended". */
export const cameras = (page: Page) =>
  page.evaluate(() =>
    (window as never as { tracks: MediaStreamTrack[] }).tracks.map(({ readyState }) => readyState),
  );
