// How people are called: by each other, and among the demonstration's records.
import type { Candidate } from './candidates';

interface Named {
  firstName: string;
  lastName: string;
}

export const fullName = ({ firstName, lastName }: Named): string => `${firstName} ${lastName}`;

/** Ids are a company's own: "DEMO/1001". */
export const keyOf = ({ company, id }: Pick<Candidate, 'company' | 'id'>): string => `${company.code}/${id}`;
