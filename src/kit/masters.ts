// The master lists that several sections use.
import { classic } from '../service/wire/frames';
import { listsOf } from './choices';

export const commonMaster = listsOf((call) => classic('GetCommonMaster', {}, call));
export const familyMaster = listsOf((call) => classic('GetFamilyMaster', {}, call));

export const countries = commonMaster('Country', 'CountryID', 'Description');
