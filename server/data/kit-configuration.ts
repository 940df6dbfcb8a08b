// The configuration of the joining kit. The sections and fields of each tab are in `kit-tabs/`.
import type { KitConfiguration, KitField, KitTab } from '../../src/contracts/kit';
import { aboutMeTab } from './kit-tabs/about-me';
import { bankDetailsTab } from './kit-tabs/bank-details';
import { coordinatesTab } from './kit-tabs/coordinates';
import { employmentHistoryTab } from './kit-tabs/employment-history';
import { familyTab } from './kit-tabs/family';
import { identityProofsTab } from './kit-tabs/identity-proofs';
import { skillsTab } from './kit-tabs/skills';
import type { Field, Section, Tab } from './kit-tabs/tab';

/**
 * The order matters: kitConfiguration() derives the ids from it, so moving a tab changes its
 * TabID, its SortOrder and the ids of its sections. A tab without sections still gets a row of its
 * own, but no field rows.
 */
const tabs: readonly Tab[] = [
  aboutMeTab,
  coordinatesTab,
  identityProofsTab,
  skillsTab,
  familyTab,
  employmentHistoryTab,
  bankDetailsTab,
  // Only HR has screens for them.
  { code: 'compensation_benefits', title: 'Compensation & Benefits', sections: [] },
  { code: 'appointment_letter', title: 'Appointment Letter', sections: [] },
  { code: 'generate_emp_code', title: 'Generate Employee Code', sections: [] },
];

/**
 * Spread first into the rows of both lists, so that later properties can replace these values.
 */
const common = { Tooltip: '', ViewFlag: true, DeleteFlag: false };

/**
 * Turns the nested tabs into two flat lists that are linked by TabID. A section id is the tab's id
 * followed by the section's position: the third section of the second tab is "23".
 */
export function kitConfiguration(): KitConfiguration {
  const rows = tabs.map((tab, index) => ({ ...tab, TabID: String(index + 1) }));
  return {
    TabsConfigurationList: rows.map(
      ({ TabID, code, title }): KitTab => ({
        ...common,
        TabID,
        FieldCode: code,
        FieldName: title,
        SortOrder: TabID,
      }),
    ),
    FieldsConfigurationList: rows.flatMap(({ TabID, sections }) =>
      sections.flatMap((section, index) => sectionRows(TabID, `${TabID}${index + 1}`, section)),
    ),
  };
}

/**
 * Puts a header row before the fields of a section. The header has the index 0, so the fields are
 * sorted from "1" on. Its name is empty, which makes FieldCode fall back to the code of the
 * section while RecFieldName stays empty.
 */
function sectionRows(TabID: string, SectionID: string, section: Section): KitField[] {
  const header: Field = ['sec', '', section.title];
  // The label "Bank*" becomes the name "Bank" with MandatoryFlag set. A "date" control is sent as
  // "txt" and can only be told from other text fields by IsDateControl. The overrides in
  // "different" must stay last to win over the defaults.
  return [header, ...section.fields].map(([control, name, label, different], index) => ({
    ...common,
    TabID,
    SectionID,
    Control: control === 'date' ? 'txt' : control,
    FieldCode: name || section.code,
    RecFieldName: name,
    FieldName: label.replace(/\*$/, ''),
    EditFlag: true,
    MandatoryFlag: label.endsWith('*'),
    SortOrder: String(index),
    IsDateControl: control === 'date',
    MinTimeStamp: '',
    MaxTimeStamp: '',
    IsLockedField: false,
    ...different,
  }));
}
