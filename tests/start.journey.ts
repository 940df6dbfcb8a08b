// The start under bad conditions: whatever the browser or the line withholds, somebody can log in or is told.
import { expect, test } from 'vitest';
import { serveAfresh } from './afresh';
import { logInCandidate } from './harness';

const application = await serveAfresh();

/** They run in the page before any of its scripts. */
const storages: Record<string, () => void> = {
  'is blocked': () => {
    for (const name of ['localStorage', 'sessionStorage']) {
      Object.defineProperty(window, name, {
        get() {
          throw new DOMException('Access is denied for this document.', 'SecurityError');
        },
      });
    }
  },
  'is full': () => {
    Storage.prototype.setItem = () => {
      throw new DOMException('The quota has been exceeded.', 'QuotaExceededError');
    };
  },
};

test.each(Object.entries(storages))(
  "a candidate logs in where the browser's storage %s",
  async (_, limit) => {
    const { page, errors } = await application.visit();
    await page.addInitScript(limit);
    await page.reload();
    await logInCandidate(page, '1002');
    await page.getByText('Days to Join').waitFor();
    await page.getByText('Documents to be submitted').click();
    await page.getByRole('heading', { name: 'Your documents' }).waitFor();
    expect(errors).toEqual([]);
  },
);
