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

export function salaryOf(store: Store, candidate: Candidate): SalaryComponent[] {
  const yearly = agreed(store).get(candidate) ?? 720_000 + (Number(candidate.id) % 8) * 60_000;
  return [
    ...payHeads.map(([Name, share]) => ({ Name, Amount: amount(yearly * share) })),
    // A component without an amount.
    { Name: 'Relocation', Amount: '0.00' },
    { Name: 'Total', Amount: amount(yearly) },
  ];
}
