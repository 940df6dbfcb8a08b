// What an applicant answers and hands in, between the details and the last step of an application.
import type { Page } from 'playwright-core';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/** One that a browser can read; each width is another picture. */
export const picture = (name: string, width = 900, height = 1200) => ({
  name,
  mimeType: 'image/svg+xml',
  buffer: Buffer.from(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><rect width="90%" height="50%"/></svg>`,
  ),
});

export const paper = (name: string, size = 2000) => ({ name, mimeType: '', buffer: Buffer.alloc(size, 7) });

type Picked = ReturnType<typeof paper>;

export async function pick(page: Page, name: string, ...files: Picked[]): Promise<void> {
  const chooser = page.waitForEvent('filechooser');
  await button(page, name).click();
  await (await chooser).setFiles(files);
}

export async function fillResume(page: Page): Promise<void> {
  // A phone has a camera, the simulated one too.
  if (page.url().includes('android')) {
    await button(page, 'Add a photo').click();
    await button(page, 'Take Photo').click();
  } else await pick(page, 'Add a photo', picture('me.svg', 600, 600));
  await pick(page, 'Document', paper('resume.pdf'));
  await button(page, 'Save & Go Next').click();
}

export async function fillDocuments(page: Page): Promise<void> {
  await pick(page, 'Add files: Proof of identity', paper('identity.pdf'));
  await button(page, 'Save & Go Next').click();
}
