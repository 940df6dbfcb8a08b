// Countries with their states and cities, for every address in the application.

export interface Place {
  id: string;
  name: string;
}

const places: Record<string, Record<string, string>> = {
  India: {
    Goa: 'Margao, Panaji',
    Karnataka: 'Bengaluru, Mysuru',
    Kerala: 'Kochi, Kozhikode, Thiruvananthapuram',
    Maharashtra: 'Mumbai, Nagpur, Pune',
  },
  'United Arab Emirates': { 'Abu Dhabi': 'Abu Dhabi, Al Ain', Dubai: 'Dubai' },
  Portugal: { Lisboa: 'Cascais, Lisboa', Porto: 'Matosinhos, Porto' },
};

// An id repeats the way to its place: state "102" is the second one of country "1".
const number = (names: readonly string[], prefix = ''): Place[] =>
  names.map((name, index) => ({ id: prefix + String(index + 1).padStart(prefix ? 2 : 1, '0'), name }));

export const countries = number(Object.keys(places));

export function statesOf(countryId: unknown): Place[] {
  return number(Object.keys(places[nameIn(countries, countryId) ?? ''] ?? {}), String(countryId));
}

export function citiesOf(countryId: unknown, stateId: unknown): Place[] {
  const cities = places[nameIn(countries, countryId) ?? '']?.[nameIn(statesOf(countryId), stateId) ?? ''];
  return number(cities?.split(', ') ?? [], String(stateId));
}

export const nameIn = (list: readonly Place[], id: unknown): string | undefined =>
  list.find((place) => place.id === String(id))?.name;
