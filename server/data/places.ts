// Countries, states and cities for all address forms.
import type { MasterRow } from '../../src/contracts/kit';
import { numbered, textOf } from './master-rows';

/**
 * The order determines the ids: India is "1", Kerala "103" and Kochi "10301". New names belong at
 * the end of their list, or the ids after them change. Cities must be separated by a comma and one
 * space.
 */
const places: Record<string, Record<string, string>> = {
  India: {
    Goa: 'Margao, Panaji',
    Karnataka: 'Bengaluru, Mysuru',
    Kerala: 'Kochi, Kozhikode, Thiruvananthapuram',
    Maharashtra: 'Mumbai, Nagpur, Pune',
  },
  'United Arab Emirates': { 'Abu Dhabi': 'Abu Dhabi, Al Ain', Dubai: 'Dubai' },
  Portugal: { Lisboa: 'Cascais, Lisboa', Porto: 'Matosinhos, Porto' },
  Singapore: {},
};

export const countries = numbered(Object.keys(places));

/**
 * An unknown country gives an empty list, as does one without states, such as Singapore.
 */
export function statesOf(countryId: unknown): MasterRow[] {
  return numbered(Object.keys(places[textOf(countries, countryId)] ?? {}), String(countryId));
}

/**
 * Looks for the state only within the given country, so a state id of another country gives an
 * empty list.
 */
export function citiesOf(countryId: unknown, stateId: unknown): MasterRow[] {
  const cities = places[textOf(countries, countryId)]?.[textOf(statesOf(countryId), stateId)];
  return numbered(cities?.split(', ') ?? [], String(stateId));
}
