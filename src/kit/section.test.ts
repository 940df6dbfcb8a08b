/*
 * Checks which tabs a section makes of the loaded configuration, and that a failed load can be
 * repeated. The two sections are registered once for all tests, while the service, the stored
 * configuration and the mock start afresh before each test. The screens draw nothing of their own:
 * they report their code and the number of their rows to the mock.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { app } from '../app/app';
import { sessionVars } from '../app/session';
import type { KitConfiguration, KitField } from '../contracts/kit';
import { View } from '../screen/view';
import { json, startService } from '../service/wire/fixture';
import { type CustomScreen, section } from './section';

const opened = vi.fn();
const screen = (code: string): CustomScreen => ({
  code,
  name: code,
  open: (_mode, rows) => {
    opened(code, rows.length);
    return new View();
  },
});
section({ code: 'One', page: 'one', kinds: [screen('Bank')], fixedTabs: [] });
section({ code: 'Two', page: 'two', kinds: [screen('Visa'), screen('Others')], fixedTabs: [] });

const row = (TabID: string, SectionID: string, FieldCode: string, Control = 'sec') =>
  ({ TabID, SectionID, FieldCode, FieldName: FieldCode, Control, ViewFlag: true }) as KitField;

/**
 * The lists below contain null entries and null names, so these tests also fail if the code cannot
 * cope with them.
 */
const nothing = null as never;
const configuration: KitConfiguration = {
  TabsConfigurationList: [
    nothing,
    { TabID: '0', FieldCode: nothing, FieldName: nothing, ViewFlag: true },
    { TabID: '1', FieldCode: 'One', FieldName: 'One', ViewFlag: true },
    { TabID: '2', FieldCode: 'Two', FieldName: 'Two', ViewFlag: true },
  ],
  FieldsConfigurationList: [
    nothing,
    row('1', '11', 'The company calls it so'),
    row('1', '11', 'Name', 'txt'),
    row('1', '12', 'More'),
    row('2', '21', 'Unknown'),
    row('2', '22', 'Others'),
  ],
};

/**
 * Read at each request, so a test can change the outcome while a page is open.
 */
let fails: boolean;
const settle = () => new Promise((resolve) => setTimeout(resolve, 5));

async function open(page: string): Promise<View> {
  const Page = app.kitScreens.configured[page];
  if (!Page) throw new Error(`There is no ${page}`);
  const view = new Page().render();
  await settle();
  return view;
}

beforeEach(() => {
  fails = false;
  startService(() => json(fails ? { Message: 'Not now' } : { DataList: configuration }));
  // Otherwise the configuration loaded by one test would spare the next one its request.
  delete sessionVars.myProfileData;
  opened.mockClear();
});

const tabs = (view: View) => view.findAll('.change_tab_h').map(({ dataset }) => dataset.for);

// Section 11 has two rows, its header and 'Name', hence the 2. 'More' gets no tab, as the only
// kind is taken, and of page two only 'Others' matches a code.
test('the only kind of a section gets its first form; unknown sections have no tab', async () => {
  expect(tabs(await open('one'))).toEqual(['The company calls it so']);
  expect(opened).toHaveBeenLastCalledWith('Bank', 2);
  expect(tabs(await open('two'))).toEqual(['Others']);
});

test('loading the configuration can be retried', async () => {
  fails = true;
  const view = await open('one');
  expect(opened).not.toHaveBeenCalled();
  fails = false;
  view.find('button')?.click();
  await settle();
  expect(opened).toHaveBeenCalledTimes(1);
});
