// Options that several sections of the joining kit share.
import type { CommonMaster } from '../../src/contracts/kit';
import { countries } from './places';

/** Ids count from 1. */
const list = <Row>(names: string, row: (id: string, name: string) => Row): Row[] =>
  names.split(', ').map((name, index) => row(String(index + 1), name));

/**
 * Ids come from the position of a name, so inserting or reordering a name renumbers those after
 * it, while a new name at the end leaves the others alone. In Gender, Female is 1 and Male is 2,
 * and the relatives in families.ts store exactly these ids. A name can't contain a comma followed
 * by a space, because `list` splits there. Country is the exception: it keeps the ids from places.
 */
export const commonMaster: CommonMaster = {
  Country: countries.map(({ ID, Description }) => ({ CountryID: ID, Description })),
  Nationality: list('Indian, Emirati, Portuguese', (NationalityID, NationalityName) => ({
    NationalityID,
    NationalityName,
  })),
  Religion: list(
    'Buddhism, Christianity, Hinduism, Islam, Jainism, Judaism, Sikhism, Other, None',
    (ReligionID, ReligionName) => ({ ReligionID, ReligionName }),
  ),
  Category: list('General, OBC, SC, ST', (CategoryID, CategoryName) => ({ CategoryID, CategoryName })),
  Gender: list('Female, Male, Other', (GenderId, GenderName) => ({ GenderId, GenderName })),
  Salutation: list('Ms., Mr., Mrs., Dr.', (SalutationID, SalutationName) => ({
    SalutationID,
    SalutationName,
  })),
  MaritalStatus: list('Single, Married, Divorced, Widowed', (MaritalStatusID, MaritalStatusName) => ({
    MaritalStatusID,
    MaritalStatusName,
  })),
  // The fixed forms depend on these ids.
  Visa: list('Work Permit, Residential Visit, Employment, Business', (VisaID, VisaType) => ({
    VisaID,
    VisaType,
  })),
};
