// Options for education and training: qualifications, streams and specializations.
import type { MasterRow } from '../../src/contracts/kit';
import { numbered, textOf } from './master-rows';

/** Specializations by stream and qualification. */
type Catalogue = Record<string, Record<string, string>>;

/**
 * The order of the keys determines the ids. Master's Degree is the fifth, its Science stream is
 * 503, and Mathematics in that stream is 50302; the father in families.ts stores exactly these
 * three. Add new entries at the end of their level. An empty text means a stream without
 * specializations.
 */
const education: Catalogue = {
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

/**
 * Numbered separately from `education`, so id "1" is a Safety Certificate here and High School
 * there.
 */
const trainings: Catalogue = {
  'Safety Certificate': {
    'First Aid': 'Adults, Children',
    'Safety at Sea': 'Crowd Management, Fire Fighting, Survival Craft',
  },
  'Professional Certificate': {
    Management: 'Agile Delivery, Project Planning',
    Software: 'Cloud Operations, Testing, Web Development',
    Trade: 'Payroll, Stock Keeping',
  },
  Licence: { Navigation: 'Deck Officer, Ferry Captain', Workshop: 'Electrician, Welder' },
  'Language Certificate': { English: '', Portuguese: '' },
};

function listsOf(catalogue: Catalogue) {
  const qualifications = numbered(Object.keys(catalogue));
  const streamsOf = (qualificationId: unknown): MasterRow[] => {
    const id = String(qualificationId);
    // A qualification that isn't in the catalogue gives an empty list instead of an error.
    return numbered(Object.keys(catalogue[textOf(qualifications, id)] ?? {}), id);
  };
  const specializationsOf = (streamId: unknown): MasterRow[] => {
    const id = String(streamId);
    // The id of a stream is that of its qualification plus two digits: "503" leads back to "5".
    const qualification = id.slice(0, -2);
    const names = catalogue[textOf(qualifications, qualification)]?.[textOf(streamsOf(qualification), id)];
    // Splitting an empty text would give one blank option, so a stream without specializations
    // returns no rows.
    return names ? numbered(names.split(', '), id) : [];
  };
  return { qualifications, streamsOf, specializationsOf };
}

export const { qualifications, streamsOf, specializationsOf } = listsOf(education);
/**
 * Stays one object, because its three members have the same names as the exports for education.
 */
export const training = listsOf(trainings);
