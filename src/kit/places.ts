// The lists of places that every address chooses from.
import { showAlert } from '../app/notices';
import { sessionVars } from '../app/session';
import { deployment } from '../config/deployment';
import { settings } from '../config/settings';
import { findAll } from '../screen/dom';
import { type CallOptions, classic, micro } from '../service/wire/frames';
import { type Choice, choicesOf, type Lookup } from './choices';
import { emptySelect, fillSelect } from './controls/controls';

type Id = string | number | undefined;

const text = (id: Id): string => String(id ?? '');

async function statesOf(country: Id, call: CallOptions = {}): Promise<Choice[] | undefined> {
  const reply = await classic('GetState', { CountryID: text(country) }, call);
  return reply && choicesOf(reply.DataList, 'StateID', 'Description');
}

/** Some states list a city twice. */
async function citiesOf(country: Id, state: Id, call: CallOptions = {}): Promise<Choice[] | undefined> {
  const reply = await classic('GetCities', { CountryID: text(country), StateID: text(state) }, call);
  return reply && distinct(choicesOf(reply.DataList, 'CityID', 'Description'));
}

/** The states of the country that this field of the form has. */
export const states = (country: string): Lookup => ({
  from: [country],
  ask: (call, id) => statesOf(id, call),
});

export const cities = (country: string, state: string): Lookup => ({
  from: [country, state],
  ask: (call, countryId, stateId) => citiesOf(countryId, stateId, call),
});

const distinct = (choices: readonly Choice[]): Choice[] => [
  ...new Map(choices.map((choice) => [choice.value, choice])).values(),
];

/** Applicants have no session: these go without a token, and tell a failure in their own words. */
const withoutSession: CallOptions = {
  offline: () => showAlert('netErr'),
  failed: () => showAlert('somethingwentwrong'),
};

function applicantCompany(): string {
  const test = settings.production_mode ? '' : deployment.testValues.subscriptionName;
  return sessionVars.mRecruitment?.params.subscriptionName ?? test;
}

async function applicantStates(country: Id, call: CallOptions = {}): Promise<Choice[] | undefined> {
  const request = { subscriptionName: applicantCompany(), countryId: text(country) };
  const reply = await micro('GetStatem', request, { ...withoutSession, ...call });
  return reply && choicesOf(reply.data, 'stateId', 'description');
}

async function applicantCities(
  country: Id,
  state: Id,
  call: CallOptions = {},
): Promise<Choice[] | undefined> {
  const request = { subscriptionName: applicantCompany(), countryId: text(country), stateId: text(state) };
  const reply = await micro('GetCitiesm', request, { ...withoutSession, ...call });
  return reply && distinct(choicesOf(reply.data, 'cityId', 'description'));
}

export const statesForApplicants = (country: string): Lookup => ({
  from: [country],
  ask: (call, id) => applicantStates(id, call),
});

export const citiesForApplicants = (country: string, state: string): Lookup => ({
  from: [country, state],
  ask: (call, countryId, stateId) => applicantCities(countryId, stateId, call),
});

// Selects found by class or id anywhere on the page, for screens that fill in an address by themselves.

export function getStates(
  stateClass: string,
  cityClass: string,
  country?: Id,
  then?: unknown,
): Promise<void> {
  emptyAll(`.${cityClass}`);
  return fillAll(`.${stateClass}`, `${country}`, () => statesOf(country), then);
}

export function getCities(cityClass: string, country?: Id, state?: Id): Promise<void> {
  return fillAll(`.${cityClass}`, `${country}/${state}`, () => citiesOf(country, state), undefined, 'City');
}

export function getStatesMrec(stateId: string, cityId: string, country?: Id, then?: unknown): Promise<void> {
  emptyAll(`#${cityId}`);
  return fillAll(`#${stateId}`, `${country}`, () => applicantStates(country), then);
}

export function getCitiesMrec(cityId: string, country?: Id, state?: Id, then?: unknown): Promise<void> {
  return fillAll(`#${cityId}`, `${country}/${state}`, () => applicantCities(country, state), then);
}

function emptyAll(selector: string, first?: string): HTMLSelectElement[] {
  const selects = findAll<HTMLSelectElement>(selector);
  for (const select of selects) {
    emptySelect(select, first);
    delete select.dataset.place;
  }
  return selects;
}

/** An answer for a place that is no longer the chosen one fills nothing. */
async function fillAll(
  selector: string,
  place: string,
  load: () => Promise<Choice[] | undefined>,
  then?: unknown,
  first?: string,
): Promise<void> {
  for (const select of emptyAll(selector, first)) select.dataset.place = place;
  const choices = await load();
  const waiting = findAll<HTMLSelectElement>(selector).filter(({ dataset }) => dataset.place === place);
  if (!choices?.length || !waiting.length) return;
  for (const select of waiting) fillSelect(select, choices, first);
  // Some callers pass an id in this place.
  if (typeof then === 'function') then();
}
