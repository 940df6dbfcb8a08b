// The demonstration's records, in memory: a new store is a fresh start.
import type { Kept } from '../kept';
import { type Candidate, seedCandidates } from './candidates';
import type { Company, Employee } from './companies';
import { companies } from './companies';
import { crowd } from './crowd';

export interface Store {
  companies: readonly Company[];
  /** Who was found last comes first. */
  readonly candidates: Candidate[];
  /** What an earlier process has left, and this one leaves to the next. */
  kept?: Kept;
}

export function createStore(now: number, kept?: Kept): Store {
  const today = new Date(now);
  return { companies, candidates: [...seedCandidates(today), ...crowd(today)], kept };
}

/** What one subject keeps beside the records: made at first use, gone with the store. */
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

/** The same for each candidate. */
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

/** A table's own entry: a key from outside may name what every object has, such as "constructor". */
export function entryOf<Table extends object, Key extends keyof Table>(
  table: Table,
  key: Key,
): Table[Key] | undefined {
  return Object.hasOwn(table, key) ? table[key] : undefined;
}

/** Codes are typed by people: the letter case does not matter. */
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
