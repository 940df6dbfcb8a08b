// The demonstration data, in memory. A new store contains the original data.
import type { SavedState } from '../saved-state';
import { type Candidate, seedCandidates } from './candidates';
import type { Company, Employee } from './companies';
import { companies } from './companies';
import { generateCandidates } from './generated-candidates';

export interface Store {
  companies: readonly Company[];
  /** Newest first. */
  readonly candidates: Candidate[];
  /** Sessions and chats from before the last restart. */
  savedState?: SavedState;
}

export function createStore(now: number, savedState?: SavedState): Store {
  const today = new Date(now);
  return { companies, candidates: [...seedCandidates(today), ...generateCandidates(today)], savedState };
}

/** Additional state of a module. It is created when first used, and discarded with the store. */
export function perStore<State>(create: (store: Store) => State): (store: Store) => State {
  const states = new WeakMap<Store, State>();
  return (store) => {
    const known = states.get(store);
    if (known) return known;
    const state = create(store);
    states.set(store, state);
    return state;
  };
}

/** Like `perStore`, with separate state for each candidate. */
export function perCandidate<State>(
  create: (candidate: Candidate, store: Store) => State,
): (store: Store, candidate: Candidate) => State {
  const states = perStore(() => new Map<Candidate, State>());
  return (store, candidate) => {
    const known = states(store);
    if (!known.has(candidate)) known.set(candidate, create(candidate, store));
    return known.get(candidate) as State;
  };
}

/** Looks up a key from a request. Ignores inherited properties such as "constructor". */
export function entryOf<Table extends object, Key extends keyof Table>(
  table: Table,
  key: Key,
): Table[Key] | undefined {
  return Object.hasOwn(table, key) ? table[key] : undefined;
}

/** Users type these codes, so ignore case. */
export function findCompany(store: Store, code: unknown): Company | undefined {
  const wanted = String(code).trim().toUpperCase();
  return store.companies.find((company) => company.code === wanted);
}

export function findCandidate(
  store: Store,
  company: Company | undefined,
  id: unknown,
): Candidate | undefined {
  const wanted = String(id).trim();
  return store.candidates.find((candidate) => candidate.company === company && candidate.id === wanted);
}

export function findEmployee(company: Company | undefined, code: unknown): Employee | undefined {
  const wanted = String(code).trim().toUpperCase();
  return company?.employees.find((employee) => employee.code === wanted);
}
