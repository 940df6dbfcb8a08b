// Fills the selects of an address anywhere on the page, by class or id, for screens that do not use the kit's forms.
import type { Choice } from '../kit/choices';
import { emptySelect, fillSelect } from '../kit/controls/controls';
import { applicantCities, applicantStates, citiesOf, type PlaceId, statesOf } from '../kit/places';
import { findAll } from '../screen/dom';

export function getStates(
  stateClass: string,
  cityClass: string,
  country?: PlaceId,
  then?: unknown,
): Promise<void> {
  // The cities belong to the state chosen before. Emptying them also removes their mark, so a
  // reply for them that is still on its way is dropped.
  emptyAll(`.${cityClass}`);
  return fillAll(`.${stateClass}`, `${country}`, () => statesOf(country), then);
}

export function getCities(cityClass: string, country?: PlaceId, state?: PlaceId): Promise<void> {
  // The key holds both parts, so a reply for the same state value in another country does not
  // match.
  return fillAll(`.${cityClass}`, `${country}/${state}`, () => citiesOf(country, state), undefined, 'City');
}

export function getStatesMrec(
  stateId: string,
  cityId: string,
  country?: PlaceId,
  then?: unknown,
): Promise<void> {
  emptyAll(`#${cityId}`);
  return fillAll(`#${stateId}`, `${country}`, () => applicantStates(country), then);
}

export function getCitiesMrec(
  cityId: string,
  country?: PlaceId,
  state?: PlaceId,
  then?: unknown,
): Promise<void> {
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

/** Ignores replies for a place that is no longer selected. */
async function fillAll(
  selector: string,
  place: string,
  load: () => Promise<Choice[] | undefined>,
  then?: unknown,
  first?: string,
): Promise<void> {
  // Marks the selects before loading. If country 1 and then 2 is chosen, the mark is 2 when the
  // reply for 1 arrives, so that reply finds no select to fill.
  for (const select of emptyAll(selector, first)) select.dataset.place = place;
  const choices = await load();
  // Searches again, because the page may have changed during the load.
  const waiting = findAll<HTMLSelectElement>(selector).filter(({ dataset }) => dataset.place === place);
  // `then` is not called either if there are no choices or the reply is outdated.
  if (!choices?.length || !waiting.length) return;
  for (const select of waiting) fillSelect(select, choices, first);
  // Some callers pass an id here.
  if (typeof then === 'function') then();
}
