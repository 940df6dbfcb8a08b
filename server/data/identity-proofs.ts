// Identity documents of some candidates. All numbers are invented.
import type { Esic, IdentityDocument, IdentityProofs } from '../../src/contracts/kit-identity';
import type { Candidate } from './candidates';
import { fullName, keyOf } from './names';

/**
 * Ids come from the position in the list, so Kochi gets "2". A name inserted before others
 * renumbers those after it, and esic() follows because it looks up its id by name.
 */
export const locations = ['Bengaluru', 'Kochi', 'Mumbai', 'Panaji', 'Pune'].map((Description, index) => ({
  CityLocationID: String(index + 1),
  Description,
}));

/** Dates of issue and expiry, relative to the year of joining. */
type Period = (from: string, yearsAgo: number, to: string, years: number) => IdentityDocument;

/**
 * Keys have the form that keyOf() returns. The values are functions because the dates depend on
 * the year of joining and the cover names on the candidate. This also delays the calls of visa(),
 * a constant that is declared further down and could not be used while this object is being
 * created. In each entry, the spread of period() comes first, so that the Number after it replaces
 * the empty one.
 */
const byCandidate: Record<string, (period: Period, name: string) => IdentityProofs> = {
  'DEMO/1002': (period, name) => ({
    PASSPORT: [
      {
        ...period('14/03', 4, '13/03', 10),
        PassportDetailId: '501',
        Number: 'T4186093',
        PlaceofIssue: 'Pune',
      },
    ],
    PANCARD: [{ PancardDetailId: '511', Number: 'ARNPN0468K', CoverName: name }],
    VISA: [
      {
        ...visa(period('05/02', 1, '04/02', 3)),
        VisaID: '581',
        AddressCountryID: '2',
        VisaType: '3',
        VisaTypeDesc: 'Employment',
        VisaNumber: '20718345',
        Profession: 'Software Engineer',
        SponsorName: 'Dune Systems',
      },
    ],
  }),

  'DEMO/1016': (period, name) => ({
    PASSPORT: [
      {
        ...period('22/08', 6, '21/08', 10),
        PassportDetailId: '502',
        Number: 'R7302518',
        PlaceofIssue: 'Kochi',
      },
    ],
    PANCARD: [{ PancardDetailId: '512', Number: 'LLYPI0915C', CoverName: name }],
    AADHARCARD: [{ AadharcardDetailId: '521', Number: '100482617359', CoverName: name }],
    VOTERSID: [{ VotersDetailId: '531', Number: 'KXL0174826', PlaceofIssue: 'Ernakulam' }],
    RATIONCARD: [
      {
        ...period('02/01', 7, '01/01', 10),
        RationcardDetailId: '541',
        Number: '1738040526',
        PlaceofIssue: 'Kochi',
      },
    ],
    DRIVERSLICENSE: [
      {
        ...period('19/06', 5, '18/06', 20),
        DriverslicenseDetailId: '551',
        Number: 'KL0720190004417',
        PlaceofIssue: 'Kochi',
      },
    ],
    UAN: [{ UANDetailId: '561', Number: '100938274615', CoverName: name }],
    ESIC: [esic('571', 'Kochi')],
    OTHERS: [
      {
        ...period('11/05', 3, '10/05', 5),
        OtherDetailId: '591',
        TypeOfDocument: "Seafarer's book",
        Number: 'MUM 204817',
      },
    ],
  }),

  'FIXED/2001': (period, name) => ({
    PASSPORT: [
      {
        ...period('09/11', 8, '08/11', 10),
        PassportDetailId: '503',
        Number: 'P2950417',
        PlaceofIssue: 'Panaji',
      },
    ],
    PANCARD: [{ PancardDetailId: '513', Number: 'ANJPP0273M', CoverName: name }],
    AADHARCARD: [{ AadharcardDetailId: '522', Number: '100759302846', CoverName: name }],
    OTHERS: [
      {
        ...period('17/04', 2, '', 0),
        OtherDetailId: '592',
        TypeOfDocument: 'First aid certificate',
        Number: 'FA-1182',
      },
    ],
  }),
};

/**
 * Keeps just the two dates of a period. The empty Number is dropped, since a visa has its number
 * in VisaNumber.
 */
const visa = ({ DateofIssue = '', DateofExpiry = '' }: IdentityDocument) => ({
  DateofIssue,
  DateofExpiry,
});

/**
 * Looks up the location id by the exact name: "Kochi" gives "2". The three numbers at the end are
 * fixed, so two calls differ only in the detail id and the location.
 */
function esic(ESICDetailId: string, CityLocationName: string): Esic {
  // Without the empty object, an unknown name would throw here. With it, the id is an empty string
  // and the name is kept as passed.
  const { CityLocationID = '' } = locations.find(({ Description }) => Description === CityLocationName) ?? {};
  return {
    ESICDetailId,
    CityLocationID,
    CityLocationName,
    SubCode: '54001',
    RegistrationNo: '54000172360001099',
    CSINo: '5417203386',
  };
}

/**
 * Entries in byCandidate take precedence, then a generated PAN card for those with a complete kit,
 * then nothing. The result is built anew on each call, so changing it does not affect later calls.
 */
export function identityProofs(candidate: Candidate): IdentityProofs {
  const { id, joining, kitComplete } = candidate;
  const name = fullName(candidate);
  // For a joining date in 2027, period('14/03', 4, '13/03', 10) runs from 14/03/2023 to
  // 13/03/2033: the second number counts from the year of issue, not from that of joining. An
  // empty "to" stays empty, for documents that don't expire.
  const period: Period = (from, yearsAgo, to, years) => {
    const year = joining.getFullYear() - yearsAgo;
    return {
      Number: '',
      DateofIssue: `${from}/${year} 00:00:00`,
      DateofExpiry: to && `${to}/${year + years} 00:00:00`,
    };
  };
  const own = byCandidate[keyOf(candidate)]?.(period, name);
  // Proofs from the table are returned even if the kit is incomplete. Other candidates with an
  // incomplete kit get an empty object, not undefined.
  if (own || !kitComplete) return own ?? {};
  // The last four characters of the id keep the numbers apart: "1016" would give CRWPD1016M. The
  // detail id is the same for all who get this card.
  return { PANCARD: [{ PancardDetailId: '514', Number: `CRWPD${id.slice(-4)}M`, CoverName: name }] };
}
