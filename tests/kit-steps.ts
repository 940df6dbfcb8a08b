// How people find their way through the joining kit: shared by the journeys of its sections.
import type { Page } from 'playwright-core';
import type { KitConfiguration, KitField } from '../src/contracts/kit';
import { logInCandidate, logInEmployer } from './harness';
import { changeReplies } from './network';
import { button, openTile, told } from './steps';

export const tab = (page: Page, name: string) =>
  page.getByRole('tab', { name: new RegExp(`^${name}`) }).click();
/** A tab can be called like one of its fields. */
export const field = (page: Page, label: string) =>
  page.locator('input, select, textarea').and(page.getByLabel(label, { exact: true }));
export const value = (page: Page, label: string) => field(page, label).inputValue();
export const chosen = (page: Page, label: string) => field(page, label).locator('option:checked').innerText();
export const cards = (page: Page) => page.locator('.record-card h3').allInnerTexts();

export async function save(page: Page): Promise<void> {
  await button(page, 'Save').click();
  await told(page, 'Information saved successfully');
}

/** Fills in text fields, selects by their words and boxes, in this order. */
export async function fill(page: Page, answers: Record<string, string | boolean>): Promise<void> {
  for (const [label, answer] of Object.entries(answers)) {
    const control = field(page, label);
    if (typeof answer === 'boolean') await control.setChecked(answer);
    else if ((await control.getAttribute('data-type')) === 'ddl') await control.selectOption(answer);
    else if (await control.evaluate((input) => (input as HTMLInputElement).readOnly)) {
      // A phone has a picker of its own.
      await control.click();
      await field(page, 'Date').fill(answer.split('/').reverse().join('-'));
      await button(page, 'Set').click();
    } else await control.fill(answer);
  }
}

/** Answers by tile and tab, or panel; a section's only tab has no name. */
export type Kit = Record<string, Record<string, Record<string, string | boolean>>>;

/** Each from the hub and back to it, which says "Done" then. */
export async function fillSections(page: Page, kit: Kit): Promise<void> {
  for (const [tile, tabs] of Object.entries(kit)) {
    await button(page, new RegExp(`^${tile} (Pending|Not saved yet)$`)).click();
    for (const [name, answers] of Object.entries(tabs)) {
      if (name) await page.locator('.change_tab_h, .panels button', { hasText: name }).first().click();
      await page.locator('.kit-form, [data-type="add"]').waitFor();
      if (await button(page, 'Add').isVisible()) await button(page, 'Add').click();
      await fill(page, answers);
      await save(page);
    }
    await button(page, 'Back').click();
    await button(page, `${tile} Done`).waitFor();
  }
}

/** Another company's wishes, by the code of the row. */
export async function configure(page: Page, changes: Record<string, Partial<KitField>>): Promise<void> {
  await changeReplies(page, '**/GetProfileFieldConfig', ({ DataList }: { DataList: KitConfiguration }) => {
    for (const row of DataList.FieldsConfigurationList ?? []) {
      Object.assign(row, changes[row.FieldCode ?? '']);
    }
  });
}

export async function openKit(page: Page, applicant: string, company?: string): Promise<void> {
  await logInCandidate(page, applicant, company);
  await openSections(page);
}

/** The sections of whoever has logged in. */
export async function openSections(page: Page): Promise<void> {
  await page.locator('.my_profile_btn_h').click();
  await page.locator('.navigate_form_h').first().waitFor();
}

/** HR's way to a candidate's kit. */
export async function openKitAsHr(
  page: Page,
  [code, company]: readonly [string, string],
  name: string,
): Promise<void> {
  await logInEmployer(page, code, company);
  await openTile(page, 'Candidate Upload');
  await page.getByLabel('Search Candidate').fill(name);
  await page.locator('.candidate-row').filter({ hasText: name }).click();
  await page.locator('.navigate_form_h').first().waitFor();
}
