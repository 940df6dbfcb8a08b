// Files that people pick, and the camera they are filmed by.
import type { Page } from 'playwright-core';
import { button } from './steps';

/** One that a browser can read; each width is another picture. */
export const picture = (name: string, width = 900, height = 1200) => ({
  name,
  mimeType: 'image/svg+xml',
  buffer: Buffer.from(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><rect width="90%" height="50%"/></svg>`,
  ),
});

export const paper = (name: string, size = 2000) => ({ name, mimeType: '', buffer: Buffer.alloc(size, 7) });

export async function pick(
  page: Page,
  name: string | RegExp,
  ...files: ReturnType<typeof paper>[]
): Promise<void> {
  const chooser = page.waitForEvent('filechooser');
  await button(page, name).click();
  await (await chooser).setFiles(files);
}

/** Keeps an eye on every camera and microphone that the page is given from now on. */
export const watchCameras = (page: Page) =>
  page.evaluate(() => {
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

/** Whether each of them still runs. */
export const cameras = (page: Page) =>
  page.evaluate(() =>
    (window as never as { tracks: MediaStreamTrack[] }).tracks.map(({ readyState }) => readyState),
  );
