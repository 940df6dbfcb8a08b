// Yearly salaries and their components.
import type { SalaryComponent } from '../../src/contracts/offer';
import type { Candidate } from './candidates';
import { perStore, type Store } from './store';

/** Each component's share of the salary. */
export const payHeads: readonly [string, number][] = [
  ['Basic', 0.4],
  ['House Rent Allowance', 0.2],
  ['Travel Allowance', 0.08],
  ['Special Allowance', 0.2],
  ['Provident Fund', 0.072],
  ['Gratuity', 0.048],
];

/** Uses the Indian number format. */
export const amount = (value: number) => value.toLocaleString('en-IN', { maximumFractionDigits: 0 });

const agreed = perStore(() => new Map<Candidate, number>());

export function setSalary(store: Store, candidate: Candidate, yearly: number): void {
  agreed(store).set(candidate, yearly);
}

/** Empty until HR has set the salary. The demonstration's own offers have one already. */
export function salaryOf(store: Store, candidate: Candidate): SalaryComponent[] {
  const initial = candidate.stageId < 100 ? 0 : 720_000 + (Number(candidate.id) % 8) * 60_000;
  const yearly = agreed(store).get(candidate) ?? initial;
  if (!yearly) return [];
  return [
    ...payHeads.map(([Name, share]) => ({ Name, Amount: amount(yearly * share) })),
    // A component without an amount.
    { Name: 'Relocation', Amount: '0.00' },
    { Name: 'Total', Amount: amount(yearly) },
  ];
}
