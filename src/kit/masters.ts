// What the forms of several sections choose from: the service sends these lists together.
import { classic } from '../service/wire/frames';
import { listed } from './choices';
import type { Kind } from './kind';

export const commonMaster: NonNullable<Kind['masters']>[number] = (call) =>
  classic('GetCommonMaster', {}, call);

/** Of the common master. */
export const countries = listed('Country', 'CountryID', 'Description');
