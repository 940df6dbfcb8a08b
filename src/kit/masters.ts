// The lists that the service sends together, for the forms of several sections.
import { classic } from '../service/wire/frames';
import { listsOf } from './choices';

export const common = listsOf((call) => classic('GetCommonMaster', {}, call));
export const ofFamily = listsOf((call) => classic('GetFamilyMaster', {}, call));

export const countries = common('Country', 'CountryID', 'Description');
