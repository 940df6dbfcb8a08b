// The countries' states and cities, for all addresses.
import { type CallOptions, classic } from '../service/wire/frames';
import { currentJob, recruitmentCall } from '../service/wire/recruitment';
import { type Choice, choicesOf, type Lookup } from './choices';

export type PlaceId = string | number | undefined;

/**
 * No id becomes an empty string, while 0 stays "0", because `??` replaces only null and undefined.
 */
const text = (id: PlaceId): string => String(id ?? '');

/**
 * Resolves to undefined if the call brings no reply, which callers can tell from an empty list.
 */
export async function statesOf(country: PlaceId, call: CallOptions = {}): Promise<Choice[] | undefined> {
  const reply = await classic('GetState', { CountryID: text(country) }, call);
  return reply && choicesOf(reply.DataList, 'StateID', 'Description');
}

/** The service lists some cities twice. */
export async function citiesOf(
  country: PlaceId,
  state: PlaceId,
  call: CallOptions = {},
): Promise<Choice[] | undefined> {
  const reply = await classic('GetCities', { CountryID: text(country), StateID: text(state) }, call);
  return reply && distinct(choicesOf(reply.DataList, 'CityID', 'Description'));
}

/** `country` is the name of the field that holds the country. */
export const states = (country: string): Lookup => ({
  dependsOn: [country],
  // `load` gets the answers in the order of `dependsOn`, after the call options.
  load: (call, id) => statesOf(id, call),
});

export const cities = (country: string, state: string): Lookup => ({
  dependsOn: [country, state],
  // Country comes before state here and in `dependsOn`; swapping only one of them would send each
  // id under the other's name.
  load: (call, countryId, stateId) => citiesOf(countryId, stateId, call),
});

/**
 * Keyed by value, a repeated choice keeps the place of its first entry but the content of its
 * last: values 7, 9, 7 give two choices, the third entry and then the second.
 */
const distinct = (choices: readonly Choice[]): Choice[] => [
  ...new Map(choices.map((choice) => [choice.value, choice])).values(),
];

export async function applicantStates(
  country: PlaceId,
  call: CallOptions = {},
): Promise<Choice[] | undefined> {
  // The job is read at every call, so the request carries the subscription of the job that is
  // current at that moment.
  const { subscriptionName } = currentJob();
  const request = { subscriptionName, countryId: text(country) };
  const reply = await recruitmentCall('GetStatem', request, call);
  // This service answers in `data` with names in camel case, unlike the `DataList` and `StateID`
  // of `statesOf`; the resulting choices have the same form.
  return reply && choicesOf(reply.data, 'stateId', 'description');
}

export async function applicantCities(
  country: PlaceId,
  state: PlaceId,
  call: CallOptions = {},
): Promise<Choice[] | undefined> {
  const { subscriptionName } = currentJob();
  const request = { subscriptionName, countryId: text(country), stateId: text(state) };
  const reply = await recruitmentCall('GetCitiesm', request, call);
  return reply && distinct(choicesOf(reply.data, 'cityId', 'description'));
}

export const statesForApplicants = (country: string): Lookup => ({
  dependsOn: [country],
  load: (call, id) => applicantStates(id, call),
});

/**
 * Has the same shape as `cities`, so a field can use either; only the service behind it differs.
 */
export const citiesForApplicants = (country: string, state: string): Lookup => ({
  dependsOn: [country, state],
  load: (call, countryId, stateId) => applicantCities(countryId, stateId, call),
});
