// Open positions with a public page and QR code.
import type { JobDescription } from '../../src/contracts/login';

/**
 * Adds to the public job description what is needed to find a position and to state the experience
 * it requires.
 */
export interface Requisition extends JobDescription {
  /**
   * The code of the company, such as "DEMO", not its name.
   */
  company: string;
  /**
   * Also the key of the position's quiz in `quiz.ts`, so the two must be changed together.
   */
  id: string;
  /** Required experience in years. */
  experience: readonly [from: number, to: number];
}

/**
 * Defaults for the switches of a position. They are spread first in each entry, so an entry only
 * lists those it turns on. After the entry's own values, the spread would turn them off again.
 */
const plain = {
  isGlobalClient: false,
  isMultilingual: false,
  isHijriCalender: false,
  isVideoInterviewApplicable: false,
  isVideoInterviewMandatory: false,
};

/**
 * The job description is HTML, whereas the responsibilities are plain text with one item per line,
 * separated by "\n". The range of experience may start at 0, as for the hosts, who need none.
 * Their position is also the only one with a video interview, which is offered but not mandatory.
 * Both ferry positions are multilingual, and the bookseller keeps all defaults.
 */
export const requisitions: readonly Requisition[] = [
  {
    ...plain,
    company: 'DEMO',
    id: '2101',
    jobTitle: 'Ferry Captain',
    employementType: 'Full time',
    requisitionTitle: 'Captain for the new harbour line',
    jobDescription:
      '<p>You bring three hundred people across the harbour every hour, quietly and on time, with a crew of four ' +
      'and the best view in the city.</p>',
    rulesAndResponsibility:
      'Sail the harbour line in two shifts\nLead and train the crew\nKeep ship and passengers safe',
    department: 'Fleet',
    gender: 'Any',
    location: 'Kochi',
    designation: 'Captain',
    experience: [5, 12],
    isMultilingual: true,
  },
  {
    ...plain,
    company: 'DEMO',
    id: '2102',
    jobTitle: 'Host on board',
    employementType: 'Part time',
    requisitionTitle: 'Hosts for the evening ferries',
    jobDescription: '<p>You welcome guests on board, in their own language where you can.</p>',
    rulesAndResponsibility: 'Welcome and seat guests\nHelp those who need a hand',
    department: 'Guest Service',
    gender: 'Any',
    location: 'Mumbai',
    designation: 'Host',
    experience: [0, 3],
    isMultilingual: true,
    isVideoInterviewApplicable: true,
  },
  {
    ...plain,
    company: 'FIXED',
    id: '3101',
    jobTitle: 'Bookseller',
    employementType: 'Full time',
    requisitionTitle: 'Bookseller with a taste for coffee',
    jobDescription: '<p>You know which book somebody needs today, and how they like their coffee.</p>',
    rulesAndResponsibility: 'Advise readers\nChoose the books of the month',
    department: 'Shops',
    gender: 'Any',
    location: 'Goa',
    designation: 'Bookseller',
    experience: [1, 5],
  },
];
