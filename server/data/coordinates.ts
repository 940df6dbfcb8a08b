// Addresses and emergency contacts of some candidates.
import type { Coordinates } from '../../src/contracts/kit-coordinates';
import type { Candidate } from './candidates';
import { textOf } from './master-rows';
import { keyOf } from './names';
import { citiesOf, statesOf } from './places';

/** The id of a city starts with those of its country and state. */
type Home = readonly [address: string, city: string, pin: string];

/**
 * Derives the whole place from the id of a city, so that an address can't combine a city with the
 * wrong state. For "10302" the country is "1" and the state is "103"; both names are then looked
 * up in the lists for that country and state.
 */
function placeOf(city: string) {
  // This relies on fixed widths: one digit for the country, two more for the state and two more
  // for the city. A country with a two-digit id would be cut in the wrong place.
  const [country, state] = [city.slice(0, 1), city.slice(0, 3)];
  return {
    country,
    state,
    stateName: textOf(statesOf(country), state),
    cityName: textOf(citiesOf(country, state), city),
  };
}

/**
 * The names of the destructured variables are the names of the reply's fields, which is why they
 * start with capitals. The city's name also serves as the district.
 */
function residential([ResidentialAddress, city, ResidentialPinCode]: Home, mobile: string, landline = '') {
  const { country, state, stateName, cityName } = placeOf(city);
  return {
    ResidentialAddress,
    ResidentialCountryId: country,
    ResidentialStateId: state,
    ResidentialStateName: stateName,
    ResidentialCityId: city,
    ResidentialCityName: cityName,
    ResidentialPinCode,
    ResidentialContactNo: landline,
    ResidentialMobileNo: mobile,
    ResidentialDistrict: cityName,
    IsPermanent: true,
  };
}

/**
 * The same steps as `residential`, but with the field names of the postal section and without the
 * flag for a permanent address.
 */
function postal([PostalAddress, city, PostalPinCode]: Home, mobile: string, landline = '') {
  const { country, state, stateName, cityName } = placeOf(city);
  return {
    PostalAddress,
    PostalCountryId: country,
    PostalStateId: state,
    PostalStateName: stateName,
    PostalCityId: city,
    PostalCityName: cityName,
    PostalPinCode,
    PostalContactNo: landline,
    PostalMobileNo: mobile,
    PostalDistrict: cityName,
  };
}

/**
 * `relation` is an id from the list of family relations, such as "1" for Father or "3" for Spouse.
 * `mobile` belongs to the contact person, not to the candidate.
 */
function emergency(
  person: string,
  relation: string,
  mobile: string,
  [address, city, pin]: Home,
  landline = '',
) {
  const { country, state, stateName, cityName } = placeOf(city);
  return {
    EmergencyContactPerson: person,
    EmergencyFamilyRelationId: relation,
    EmergencyMobileNo: mobile,
    EmergencyContactNo: landline,
    EmergencyAddress: address,
    EmergencyCountryID: country,
    EmergencyStateId: state,
    EmergencyStateName: stateName,
    EmergencyCityId: city,
    EmergencyCityName: cityName,
    EmergencyPinCode: pin,
    EmergencyDistrict: cityName,
  };
}

/**
 * The tables of relatives repeat this address and the one in Panaji as their own text. Change them
 * together, or parents will live somewhere else than their emergency contact says.
 */
const kozhikode: Home = ['Nair House, 21 Beach Road', '10302', '673032'];
const kochi: Home = ['Flat 4B, Marine View, Foreshore Road', '10301', '682016'];
const panaji: Home = ['7 Rua de Natal, Fontainhas', '10102', '403001'];

/**
 * Functions instead of finished records, because the candidate's mobile number is only known when
 * a candidate is passed in. Each call therefore also builds new objects.
 */
const byCandidate: Record<string, (mobile: string) => Partial<Coordinates>> = {
  'DEMO/1002': (mobile) => ({
    RESIDENTIAL: residential(['Flat 12, Peacock Terrace, Baner Road', '10403', '411045'], mobile),
    POSTAL: postal(kozhikode, mobile),
    EMERGENCY: emergency('Gopal Nair', '1', '9000041700', kozhikode),
  }),
  'DEMO/1016': (mobile) => ({
    RESIDENTIAL: residential(kochi, mobile),
    POSTAL: postal(kochi, mobile),
    EMERGENCY: emergency('Suresh Iyer', '3', '9000041816', kochi),
  }),
  'FIXED/2001': (mobile) => ({
    RESIDENTIAL: residential(panaji, mobile, '08322456718'),
    POSTAL: postal(panaji, mobile, '08322456718'),
    EMERGENCY: emergency('Mohan Pillai', '1', '9000042001', panaji, '08322456718'),
  }),
};

export function coordinatesOf(candidate: Candidate): Partial<Coordinates> {
  const { lastName, mobile, kitComplete } = candidate;
  const own = byCandidate[keyOf(candidate)]?.(mobile);
  // Own records win even if the kit is incomplete. Without them, an incomplete kit gives an empty
  // object, so no section has an address yet.
  if (own || !kitComplete) return own ?? {};
  // Somebody with a finished kit must have addresses, so everyone else gets the flat in Kochi and
  // a mother with the same last name as emergency contact.
  return {
    RESIDENTIAL: residential(kochi, mobile),
    POSTAL: postal(kochi, mobile),
    EMERGENCY: emergency(`Savita ${lastName}`, '2', '9000049000', kochi),
  };
}
