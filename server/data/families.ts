// Relatives, medical insurance and nominations of some candidates.
import type { FamilyMember, MedicalInsurance, NominationGroup } from '../../src/contracts/kit-family';
import type { Candidate } from './candidates';
import { keyOf } from './names';

/** Plans that need a nominee. The fixed forms use their short names. */
export const plans: readonly { id: string; group: NominationGroup; short: string; name: string }[] = [
  { id: '1', group: 'PROVIDENT_FUND', short: 'PROVIDENT FUND', name: 'Provident Fund' },
  { id: '2', group: 'ESIC', short: 'ESIC', name: 'ESIC' },
  { id: '3', group: 'INSURANCE', short: 'INSURANCE', name: 'Insurance' },
  { id: '4', group: 'MEDICAL', short: 'MEDICAL', name: 'Medical' },
  { id: '5', group: 'GRATUITY', short: 'GRATUITY', name: 'Gratuity' },
  { id: '6', group: 'TOLVANPLAN', short: 'TOLVANPLAN', name: 'Tolvan Family Plan' },
];

/** Contains only ids of places, relations and qualifications. Their names are added to replies. */
export type StoredMember = Omit<
  FamilyMember,
  'Age' | 'FamilyRelation' | 'Qualification' | 'Stream' | 'Specialization' | 'Nationality' | 'State' | 'City'
>;

/**
 * Links a plan to a person by ids. In the data below, the shares of one candidate's nominations
 * for the same plan add up to 100, such as 60 for the father and 40 for the mother.
 */
export interface StoredNomination {
  id: string;
  /**
   * An id from `plans`, so "1" is the Provident Fund and "5" is Gratuity.
   */
  planId: string;
  /** "0" if the nominee is not a relative. `guardian` then contains their name. */
  memberId: string;
  /**
   * For a nominee who is a child, this is the adult responsible: Suresh Iyer for Kiran, who is 6.
   * It is empty for adult relatives.
   */
  guardian: string;
  share: number;
  /** Derived from the age if not specified. */
  minor?: boolean;
}

/**
 * Nominations point to `members` by FamilyId, so a member can't be removed without its
 * nominations.
 */
interface Family {
  members: StoredMember[];
  insurances: MedicalInsurance[];
  nominations: StoredNomination[];
}

/**
 * These ids are positions in the FamilyRelation list of family-master.ts. Brother is sixth there
 * and not used here, which explains the gap before Sister.
 */
const relations = { Father: '1', Mother: '2', Spouse: '3', Son: '4', Daughter: '5', Sister: '7' };

/** The day and month of birth, and the age in the year of joining. */
type Born = readonly [day: string, age: number];

/**
 * The entries must stay functions. They use `nominee` and receive a `Home`, both defined further
 * down, and this works because the bodies run only when `familyOf` is called. As plain values they
 * would fail while the module loads.
 */
const byCandidate: Record<string, (home: Home) => Family> = {
  'DEMO/1002': (home) => ({
    members: [
      home.member('801', 'Gopal Nair', 'Father', ['18/06', 63], {
        Occupation: 'Retired teacher',
        ContactNo: '9000041700',
        QualificationID: '5',
        StreamID: '503',
        SpecializationId: '50302',
        BloodGroupID: '3',
      }),
      home.member('802', 'Latha Nair', 'Mother', ['02/11', 58], {
        Occupation: 'Runs a bakery',
        ContactNo: '9000041701',
        IsDependant: true,
        BloodGroupID: '7',
      }),
      home.member('803', 'Anu Nair', 'Sister', ['09/04', 15], { IsDependant: true }),
    ],
    insurances: [home.insurance('841', 'Coastal Care Family', 'CCF-204-7718', 'Family floater')],
    nominations: [
      nominee('861', '1', '801', 60),
      nominee('862', '1', '802', 40),
      nominee('863', '3', '802', 100),
    ],
  }),
  'DEMO/1016': (home) => ({
    members: [
      home.member('804', 'Suresh Iyer', 'Spouse', ['27/01', 37], {
        Occupation: 'Boat builder',
        ContactNo: '9000041816',
      }),
      home.member('805', 'Kiran Iyer', 'Son', ['14/08', 6], { IsDependant: true, BloodGroupID: '1' }),
    ],
    insurances: [home.insurance('842', 'Harbour Health Gold', 'HHG-88120', 'Family floater')],
    nominations: [
      nominee('864', '1', '804', 70),
      nominee('865', '1', '805', 30, 'Suresh Iyer'),
      nominee('866', '5', '804', 100),
    ],
  }),
  'FIXED/2001': (home) => ({
    members: [
      home.member('806', 'Mohan Pillai', 'Father', ['30/09', 66], {
        Occupation: 'Retired postmaster',
        ContactNo: '9000042001',
        IsDependant: true,
      }),
      home.member('807', 'Rahul Menon', 'Spouse', ['11/12', 36], {
        Occupation: 'Cook',
        ContactNo: '9000042002',
      }),
      home.member('808', 'Tara Menon', 'Daughter', ['05/03', 7], { IsDependant: true }),
    ],
    insurances: [home.insurance('843', 'Shoreline Family Cover', 'SFC 55-301', 'Family')],
    nominations: [
      nominee('867', '1', '807', 60),
      nominee('868', '1', '808', 40, 'Rahul Menon'),
      nominee('869', '2', '806', 100),
    ],
  }),
};

/**
 * `minor` is left out on purpose of the result, so it follows from the member's age.
 */
const nominee = (
  id: string,
  planId: string,
  memberId: string,
  share: number,
  guardian = '',
): StoredNomination => ({
  id,
  planId,
  memberId,
  guardian,
  share,
});

/** Creates records with the family's address, and with dates relative to the year of joining. */
class Home {
  /**
   * `year` is the year of joining. Ages and expiry dates count from it, so relatives keep their
   * age however far the joining date moves.
   */
  constructor(
    private readonly address: string,
    private readonly city: string,
    private readonly year: number,
  ) {}

  /**
   * `more` is spread last and replaces any default, including the address and the gender. Without
   * it, a father, spouse or son gets gender "2", which is Male in the shared list, and other
   * relations get "1". A wife would therefore need her own GenderId in `more`.
   */
  member(
    FamilyId: string,
    name: string,
    relation: keyof typeof relations,
    [day, age]: Born,
    more: Partial<StoredMember> = {},
  ): StoredMember {
    // Only the first two words count. A single word leaves the last name empty, and a third would
    // be lost.
    const [FirstName = '', LastName = ''] = name.split(' ');
    // With a joining year of 2025, a father born on 18/06 and aged 63 gets 18/06/1962. An id of
    // "0" stands for a detail that isn't given.
    return {
      FamilyId,
      FirstName,
      MiddleName: '',
      LastName,
      FamilyRelationId: relations[relation],
      DateofBirth: `${day}/${this.year - age} 00:00:00`,
      QualificationID: '0',
      StreamID: '0',
      SpecializationId: '0',
      Occupation: '',
      ContactNo: '',
      IsDependant: false,
      Address: this.address,
      CountryId: this.city.slice(0, 1),
      StateId: this.city.slice(0, 3),
      CityId: this.city,
      BloodGroupID: '0',
      GenderId: ['Father', 'Spouse', 'Son'].includes(relation) ? '2' : '1',
      ...more,
    };
  }

  /**
   * The membership number is built from the id, so "841" gives M8410417. The policy ends on 31
   * March two years after the year of joining: 2025 gives 31/03/2027.
   */
  insurance(
    MedicalInsuranceId: string,
    MedicalInsurance: string,
    MedicalPolicy: string,
    MedicalPolicyCategory: string,
  ): MedicalInsurance {
    return {
      MedicalInsuranceId,
      MedicalInsurance,
      MedicalPolicy,
      MedicalPolicyCategory,
      MedicalMembership: `M${MedicalInsuranceId}0417`,
      MedicalPolicyExpiryDate: `31/03/${this.year + 2} 00:00:00`,
    };
  }
}

/**
 * Only homes that differ from the default in `familyOf` are listed. DEMO/1016 is missing because
 * that candidate lives at the default address.
 */
const homes: Record<string, readonly [address: string, city: string]> = {
  'DEMO/1002': ['Nair House, 21 Beach Road', '10302'],
  'FIXED/2001': ['7 Rua de Natal, Fontainhas', '10102'],
};

export function familyOf(candidate: Candidate): Family {
  const { lastName, joining, kitComplete } = candidate;
  const key = keyOf(candidate);
  // The spread fills the first two parameters with address and city, so the order in the tuple
  // must match the constructor.
  const home = new Home(
    ...(homes[key] ?? ['Flat 4B, Marine View, Foreshore Road', '10301']),
    joining.getFullYear(),
  );
  const own = byCandidate[key]?.(home);
  // As with the addresses, own records come first, and an incomplete kit without them gives three
  // empty lists.
  if (own || !kitComplete) return own ?? { members: [], insurances: [], nominations: [] };
  // Every other finished kit has a mother who receives the whole Provident Fund. Ids 809 and 870
  // repeat for all these candidates, so look up relatives and nominations within one candidate
  // only.
  return {
    members: [home.member('809', `Asha ${lastName}`, 'Mother', ['21/05', 57])],
    insurances: [],
    nominations: [nominee('870', '1', '809', 100)],
  };
}
