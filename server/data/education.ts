// Qualifications with their streams and specializations, for everybody's education.
import type { MasterRow } from '../../src/contracts/kit';

const education: Record<string, Record<string, string>> = {
  'High School': { 'General Studies': '' },
  'Higher Secondary': { Arts: '', Commerce: '', Science: 'Biology, Mathematics' },
  Diploma: { Engineering: 'Electrical, Marine, Mechanical', Nursing: 'General Nursing' },
  "Bachelor's Degree": {
    Arts: 'Economics, English, History',
    Commerce: 'Accounting, Banking',
    Engineering: 'Civil, Computer Science, Electrical, Marine',
    Science: 'Chemistry, Mathematics, Physics',
  },
  "Master's Degree": {
    Engineering: 'Coastal Structures, Computer Science, Power Systems',
    Management: 'Finance, Marketing, Operations',
    Science: 'Data Science, Mathematics, Oceanography',
  },
  Doctorate: { Engineering: 'Naval Architecture', Medicine: 'General Medicine, Paediatrics' },
};

// An id repeats the way to its row: stream "402" is the second one of qualification "4".
const number = (names: readonly string[], prefix = ''): MasterRow[] =>
  names.map((Description, index) => ({
    ID: prefix + String(index + 1).padStart(prefix ? 2 : 1, '0'),
    Description,
  }));

const nameOf = (rows: readonly MasterRow[], id: string): string =>
  rows.find(({ ID }) => ID === id)?.Description ?? '';

export const qualifications = number(Object.keys(education));

export function streamsOf(qualificationId: unknown): MasterRow[] {
  const id = String(qualificationId);
  return number(Object.keys(education[nameOf(qualifications, id)] ?? {}), id);
}

export function specializationsOf(streamId: unknown): MasterRow[] {
  const id = String(streamId);
  const qualification = id.slice(0, -2);
  const names = education[nameOf(qualifications, qualification)]?.[nameOf(streamsOf(qualification), id)];
  return names ? number(names.split(', '), id) : [];
}
