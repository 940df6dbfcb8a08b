// Steps for the joining kit.
import type { Page } from 'playwright-core';
import type { KitConfiguration, KitField } from '../src/contracts/kit';
import { logInCandidate, logInEmployer } from './harness';
import { changeReplies } from './network';
import { button, expectAlert, openTile } from './steps';

export const tab = (page: Page, name: string) =>
  page.getByRole('tab', { name: new RegExp(`^${name}`) }).click();
/** Only finds form controls, because a tab can have the same name as a field. */
export const field = (page: Page, label: string) =>
  page.locator('input, select, textarea').and(page.getByLabel(label, { exact: true }));
export const value = (page: Page, label: string) => field(page, label).inputValue();
export const chosen = (page: Page, label: string) => field(page, label).locator('option:checked').innerText();
export const cards = (page: Page) => page.locator('.record-card h3').allInnerTexts();

export async function save(page: Page): Promise<void> {
  await button(page, 'Save').click();
  await expectAlert(page, 'Information saved successfully');
}

/** Fills in text fields, lists and checkboxes by their labels. */
export async function fill(page: Page, answers: Record<string, string | boolean>): Promise<void> {
  for (const [label, answer] of Object.entries(answers)) {
    const control = field(page, label);
    if (typeof answer === 'boolean') await control.setChecked(answer);
    else if ((await control.getAttribute('data-type')) === 'ddl') await control.selectOption(answer);
    else if (await control.evaluate((input) => (input as HTMLInputElement).readOnly)) {
      // On phones, dates are selected in a popup.
      await control.click();
      await field(page, 'Date').fill(answer.split('/').reverse().join('-'));
      await button(page, 'Set').click();
    } else await control.fill(answer);
  }
}

/** HR has to confirm what this means for the candidate. */
export async function saveSalary(page: Page, amount: string, effect: string): Promise<void> {
  await page.getByLabel('Enter CTC Amount').fill(amount);
  await button(page, 'Generate & Submit').click();
  await page.locator('.subject_h', { hasText: effect }).waitFor();
  await button(page, 'Yes').click();
}

/** Values by section, tab and field. The tab's name is empty if there is only one. */
export type Kit = Record<string, Record<string, Record<string, string | boolean>>>;

/** Opens each section from the overview, and checks that it is "Done" afterwards. */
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

/** Changes the configuration of the given fields. */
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

export async function openSections(page: Page): Promise<void> {
  await page.locator('.my_profile_btn_h').click();
  await page.locator('.navigate_form_h').first().waitFor();
}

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
