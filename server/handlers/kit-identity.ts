// Identity documents of the candidates. The numbers in locked fields are masked in replies. To reveal one, the user has
// to enter it.
import {
  type DocumentType,
  documentIds,
  type Esic,
  type IdentityDocument,
  type identityOperations,
  type LockedTable,
  type Visa,
} from '../../src/contracts/kit-identity';
import type { Call, Handlers } from '../call';
import { commonMaster } from '../data/common-master';
import { identityProofs, locations } from '../data/identity-proofs';
import { identityProofsTab } from '../data/kit-tabs/identity-proofs';
import { dayFirst, recordsOf, refused } from './kit-records';

/**
 * One set of records for each document type, as each type has its own id field. Handlers pick the
 * set by the type in the request, and a type without one is refused.
 */
const documents = new Map(
  (Object.keys(documentIds) as DocumentType[]).map((type) => [
    type,
    recordsOf<IdentityDocument>(
      documentIds[type],
      (owner) => identityProofs(owner)[type] ?? [],
      'This document is not on file',
    ),
  ]),
);
const insurances = recordsOf<Esic>(
  'ESICDetailId',
  (owner) => identityProofs(owner).ESIC ?? [],
  'These details are not on file',
);
/**
 * Visas are kept apart from the other documents, since their numbers are not masked.
 */
const visas = recordsOf<Visa>(
  'VisaID',
  (owner) => identityProofs(owner).VISA ?? [],
  'This visa is not on file',
);

/** The configuration sections with fields that can be locked. */
const lockable: Partial<Record<DocumentType | LockedTable, string>> = {
  PASSPORT: 'Passport',
  PANCARD: 'PanCard',
  UAN: 'Uan',
  VOTERSID: 'VotersID',
  RATIONCARD: 'RationCard',
  ESICDETAILS: 'ESICDetails',
};

/**
 * Tells whether the company's form locks a number in this table.
 */
function isLocked({ session }: Call, table: DocumentType | LockedTable): boolean {
  // Types that are missing from `lockable`, such as OTHERS, look for an undefined code and so find
  // no section to lock.
  const section = identityProofsTab.sections.find(({ code }) => code === lockable[table]);
  // Needs the company's dynamic form as well as a locked field in the section. The options are the
  // fourth element of a field and may be absent.
  return session.company.dynamicForm && !!section?.fields.some((field) => field[3]?.IsLockedField);
}

/**
 * Replaces each character that has four more after it, so the last four stay readable: "AB1234567"
 * becomes "XXXXX4567".
 */
const mask = (number: string): string => number.replace(/\w(?=\w{4})/g, 'X');

/**
 * Masks only what is sent. Callers put the result in a copy of the row, so the stored number stays
 * complete.
 */
const masked = (call: Call, table: DocumentType | LockedTable, number: string): string =>
  isLocked(call, table) ? mask(number) : number;

/** Would be stored in place of the number. */
const isMask = (sent: string): boolean => /^X{2,}\w{4}$/.test(sent);
const maskSent = refused('The number is masked');

/**
 * Makes numbers comparable however they are typed: "ab 12-34" and "AB1234" are equal. Missing
 * input becomes "".
 */
const normalise = (text: unknown): string =>
  String(text ?? '')
    .replace(/[\s-]/g, '')
    .toUpperCase();

export function hasIdentityProof(call: Call): boolean {
  // Visas do not count as proof of identity, while ESIC details do.
  return [...documents.values(), insurances].some((kind) => kind.rows(call).length > 0);
}

const unknownType = refused('Unknown document type');

export const identityHandlers = {
  // Builds one list per document type, even if it is empty, and adds the ESIC details and visas
  // under their own keys.
  GetCandidateIndentityProofsDetails(_request, call) {
    const lists = [...documents].map(([type, kind]) => [
      type,
      kind.rows(call).map((row) => ({ ...row, Number: masked(call, type, row.Number) })),
    ]);
    const ESIC = insurances
      .rows(call)
      .map((row) => ({ ...row, CSINo: masked(call, 'ESICDETAILS', row.CSINo) }));
    return { DataList: { ...Object.fromEntries(lists), ESIC, VISA: visas.rows(call) } };
  },

  AddUpdateCandidateOtherIndentityDetails(request, call) {
    const { TransType, IdentityProofId, PlaceofIssue, CoverName, TypeOfDocument } = request;
    const kind = documents.get(TransType);
    if (!kind) return unknownType;
    // A form that was loaded with a masked number sends the mask back if the user did not retype
    // it. Saving that would lose the real number.
    if (isMask(request.Number)) return maskSent;
    // The name of the id field depends on the type, and save needs it to tell a new document from
    // an existing one.
    return kind.save(call, {
      [documentIds[TransType]]: IdentityProofId,
      Number: request.Number,
      DateofIssue: dayFirst(request.DateofIssue),
      DateofExpiry: dayFirst(request.DateofExpiry),
      PlaceofIssue,
      CoverName,
      TypeOfDocument,
    });
  },

  AddUpdateCandidateESICDetails({ ESICDetailId, CityLocationID, SubCode, RegistrationNo, CSINo }, call) {
    if (isMask(CSINo)) return maskSent;
    // The name is stored with the id. A location that is not in the list gets an empty name, but
    // does not prevent saving.
    const place = locations.find((row) => row.CityLocationID === CityLocationID);
    return insurances.save(call, {
      ESICDetailId,
      CityLocationID,
      CityLocationName: place?.Description ?? '',
      SubCode,
      RegistrationNo,
      CSINo,
    });
  },

  AddUpdateCandidateVisaDetails(request, call) {
    const { VisaID, AddressCountryID, VisaTypeId, VisaNumber, Profession, SponsorName } = request;
    // VisaID means two things: in the master list it identifies the type of visa, in the
    // candidate's records the visa itself. That is why VisaTypeId is compared here.
    const type = commonMaster.Visa?.find((row) => row.VisaID === VisaTypeId);
    return visas.save(call, {
      VisaID,
      AddressCountryID,
      VisaType: VisaTypeId,
      VisaTypeDesc: type?.VisaType ?? '',
      VisaNumber,
      Profession,
      SponsorName,
      DateofIssue: dayFirst(request.DateofIssue),
      DateofExpiry: dayFirst(request.DateofExpiry),
    });
  },

  DeleteCandidateVisaDetails: ({ VisaID }, call) => visas.remove(call, VisaID),

  // Deletes from the OTHERS records only. The remaining document types can be updated, but not
  // deleted here.
  DeleteCandidateOtherIndentityDetails: ({ IdentityProofId }, call) =>
    documents.get('OTHERS')?.remove(call, IdentityProofId) ?? unknownType,

  GetCityLocation: () => ({ DataList: locations }),

  /** All wrong inputs get the same reply, so that it reveals nothing about the stored number. */
  GetLockedFieldValue({ ID, TableName, InputValue }, unverifiedCall) {
    // The records must be read with the call for the requested candidate, not with the one passed
    // in.
    const call = unverifiedCall.forCandidate(ID);
    // ESIC details keep their number in CSINo and are not in the map, so they are read separately.
    // An unknown table gives undefined, which ends in the same reply as a wrong number.
    const numbers =
      TableName === 'ESICDETAILS'
        ? insurances.rows(call).map((row) => row.CSINo)
        : documents
            .get(TableName)
            ?.rows(call)
            .map((row) => row.Number);
    // Returns the number as it is stored, not as the user typed it.
    const known = numbers?.find((number) => normalise(number) === normalise(InputValue));
    return known ? { Code: 1, Value: known } : { Code: 0 };
  },
} satisfies Handlers<typeof identityOperations>;
