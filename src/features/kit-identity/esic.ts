// Employees' State Insurance (ESIC).
import { translateText } from '../../app/translation';
import type { Esic, EsicUpdate } from '../../contracts/kit-identity';
import { lettersFirst } from '../../kit/checks';
import { masterList } from '../../kit/choices';
import type { Fields } from '../../kit/field';
import type { Kind } from '../../kit/kind';
import { listIn } from '../../kit/replies';
import { classic } from '../../service/wire/frames';
import { lockable } from './lock';
import { csiNumber } from './number-checks';
import { loadProofs } from './proofs';

/**
 * Lets a row of the table below say `mandatory` without a value.
 */
const mandatory = true;

/**
 * The request is passed as a function, so `masterList` decides when it is sent. A location is sent
 * by its CityLocationID.
 */
const locations = masterList((call) => classic('GetCityLocation', {}, call), 'CityLocationID', 'Description');

// biome-ignore format: a table, one row a field
const fields: Fields<EsicUpdate, Esic> = [
  { send: 'CityLocationID', text: 'CityLocationName', hook: 'esic_location_h', label: 'Location', choices: locations },
  { send: 'SubCode', hook: 'esic_subcode_h', label: 'Sub Code', content: 'code', mandatory },
  { send: 'RegistrationNo', hook: 'esic_reg_no_h', label: 'Registration Number', content: 'code', mandatory },
  { send: 'CSINo', hook: 'esic_csi_h', label: 'CSI No.', kind: 'number', hint: 'The number on the insurance card', mandatory, ...lockable('esic', 'ESICDETAILS', 'CSINo') },
  { send: 'CreatedBy', value: 'SiteAdmin' },
];

/**
 * ESIC has its own contract, so the kind is written out in full instead of coming from
 * `documentKind`. Its rows still come from the reply that all identity proofs share, under the key
 * ESIC. Configured forms use other hooks for the form, save and cancel, and test `lettersFirst`
 * before the number. There is no `remove`, so this kind offers no way to delete a record.
 */
export const esic: Kind<EsicUpdate, Esic> = {
  code: 'ESICDetails',
  name: 'ESICDetails',
  title: 'ESIC',
  id: { send: 'ESICDetailId' },
  hooks: {
    list: 'esic_listing_h',
    form: 'esic_form_data_h',
    add: 'add_esic_h',
    edit: 'edit_esic_h',
    save: 'esic_save_candidate_h',
    cancel: 'esic_cancel_h',
  },
  fields,
  list: {
    emptyText: 'Nothing on file yet.',
    // With the place Kochi the heading is "Location: Kochi", of which just the label is
    // translated. A missing or empty place gives the plain title.
    heading: ({ CityLocationName: place }) =>
      place ? `${translateText('Location:')} ${place}` : translateText('ESIC'),
    lines: (row) => [
      ['Sub Code:', row.SubCode],
      ['Registration Number:', row.RegistrationNo],
      ['CSI Number:', row.CSINo],
    ],
    opensFormWhenEmpty: true,
  },
  checks: [csiNumber],
  load: listIn(loadProofs, 'ESIC'),
  // New and changed records take the same call, and each update carries the constant CreatedBy
  // from the table of fields.
  save: (update, call) => classic('AddUpdateCandidateESICDetails', update, call),
  modes: {
    configured: {
      hooks: {
        form: 'ids_form_data_h',
        save: 'save_from_data_h save_form_h',
        cancel: 'cancel_form_data_h',
      },
      checks: [lettersFirst, csiNumber],
    },
  },
};
