// Demonstration candidates, one for each state of an application.
import { addDays } from '../../src/lib/dates';
import { type Company, companies } from './companies';

export type OfferStatus = '' | 'Accepted' | 'Rejected' | 'Discussed' | 'ConfirmLater';

export interface Candidate {
  company: Company;
  id: string;
  /** Printed with the demonstration logins. Empty for generated candidates. */
  loginDescription: string;
  firstName: string;
  lastName: string;
  designation: string;
  jobRole: string;
  location: string;
  email: string;
  mobile: string;
  born: Date;
  /** When HR added the candidate. */
  sourced: Date;
  resumeSource: string;
  joining: Date;
  offerStatus: OfferStatus;
  stageId: number;
  stageName: 'Sourcing' | 'OnBoarding';
  stageStatus: '' | 'sourcing' | 'onboarding' | 'checklistpostonboarding';
  /** Documents are requested in stages, before and after the offer. */
  staged: boolean;
  /** The acceptance is tied to a training batch. */
  training: boolean;
  /** "NA" if the programme has no calendar. */
  trainingClassification: string;
  /** The line of business, which distinguishes some programmes. */
  vertical: string;
  /** Trainees can reject the offer only if their company allows it. */
  traineeMayReject: boolean;
  statusScreen: boolean;
  /** Sees the status of the application after the login. */
  applicationPage: boolean;
  /** The offer is accepted by signature. */
  acceptanceFlow: boolean;
  /** The acceptance also includes a video, and the face is compared with the photo. */
  acceptanceVideo: boolean;
  /** HR has deactivated this login. */
  deactivated: boolean;
  /** Unknown until a trainee has said so. */
  resigned?: boolean;
  /** Every section of the joining kit is filled in. */
  kitComplete: boolean;
  /** The deadline for the offer, in milliseconds. */
  offerExpires?: number;
  extensionRequested: boolean;
  /** The Aadhaar number, if it was verified. */
  aadhaar: string;
  /** Empty until HR has confirmed that the candidate joins. */
  employeeCode: string;
}

export const candidateDefaults = {
  offerStatus: '',
  stageId: 100,
  stageName: 'OnBoarding',
  stageStatus: '',
  staged: false,
  training: false,
  trainingClassification: 'NA',
  vertical: '',
  traineeMayReject: false,
  statusScreen: false,
  applicationPage: false,
  acceptanceFlow: false,
  acceptanceVideo: false,
  deactivated: false,
  kitComplete: false,
  extensionRequested: false,
  aadhaar: '',
  employeeCode: '',
  loginDescription: '',
} satisfies Partial<Candidate>;

type Details = Partial<Omit<Candidate, 'joining' | 'offerExpires'>> & {
  /** Days from today. */
  joinsIn?: number;
  /** Milliseconds from now. */
  expiresIn?: number;
};

const hour = 3_600_000;
const day = 24 * hour;

const accepted: Details = { offerStatus: 'Accepted', stageId: 110 };
const training: Details = { training: true, trainingClassification: 'Seamanship', vertical: 'Deck' };
/** Until HR makes an offer, candidates land on their documents instead of home. */
export const documentsFirst = {
  staged: true,
  stageId: 50,
  stageName: 'Sourcing',
  stageStatus: 'sourcing',
} satisfies Details;

// Company, id, name, designation, location, the description of the login, and differences from the defaults.
const rows: [string, string, string, string, string, string, Details?][] = [
  ['DEMO', '1001', 'Maya Fernandes', 'Product Designer', 'Kochi', 'offer pending'],
  ['DEMO', '1002', 'Arjun Nair', 'Software Engineer', 'Pune', 'offer accepted', { ...accepted, joinsIn: 12 }],
  [
    'DEMO',
    '1003',
    'Sara Thomas',
    'Battery Engineer',
    'Kochi',
    'joining date not confirmed',
    { offerStatus: 'ConfirmLater' },
  ],
  ['DEMO', '1004', 'Rohan Desai', 'Data Analyst', 'Pune', 'offer rejected', { offerStatus: 'Rejected' }],
  [
    'DEMO',
    '1005',
    'Amina Yusuf',
    'Naval Architect',
    'Kochi',
    'staged: documents first',
    { ...documentsFirst, kitComplete: true },
  ],
  ['TARV', '1006', 'Kabir Shah', 'Deck Officer', 'Mumbai', 'training: offer pending', training],
  [
    'TARV',
    '1007',
    'Elena Costa',
    'Deck Officer',
    'Mumbai',
    'training, staged: documents first',
    { ...training, staged: true, stageStatus: 'onboarding' },
  ],
  [
    'TARV',
    '1008',
    'Vikram Rao',
    'Deck Officer',
    'Kochi',
    'training: accepted, joining date not confirmed',
    { ...training, offerStatus: 'ConfirmLater' },
  ],
  [
    'DEMO',
    '1009',
    'Noor Haddad',
    'Route Planner',
    'Kochi',
    'offer expires in five hours',
    { expiresIn: 5 * hour },
  ],
  [
    'DEMO',
    '1010',
    'Grace Okafor',
    'Marketing Lead',
    'Bengaluru',
    'offer expired, extension can be requested',
    { expiresIn: -2 * day },
  ],
  [
    'DEMO',
    '1011',
    'Isha Gupta',
    'Electrician',
    'Kochi',
    'offer expired, extension awaiting approval',
    { expiresIn: -2 * day, extensionRequested: true },
  ],
  [
    'DEMO',
    '1012',
    'Lucas Alvarez',
    'Interior Designer',
    'Pune',
    'staged: welcome page, then documents',
    { ...documentsFirst, statusScreen: true },
  ],
  [
    'DEMO',
    '1013',
    'Diya Menon',
    'Service Technician',
    'Kochi',
    'application in progress, no offer yet',
    { staged: true, applicationPage: true, stageId: 80, stageName: 'Sourcing' },
  ],
  [
    'DEMO',
    '1014',
    'Hanna Lindqvist',
    'Sound Engineer',
    'Bengaluru',
    'offer pending, to accept by signature and video',
    { acceptanceFlow: true, acceptanceVideo: true },
  ],
  ['DEMO', '1015', 'Farah Khan', 'Buyer', 'Mumbai', 'login deactivated by HR', { deactivated: true }],
  [
    'DEMO',
    '1016',
    'Leela Iyer',
    'Harbour Planner',
    'Kochi',
    'joining kit complete, ready to print',
    { ...accepted, kitComplete: true, joinsIn: 5 },
  ],
  [
    'DEMO',
    '1017',
    'Teresa Silva',
    'Event Planner',
    'Pune',
    'offer expired, too late for an extension',
    { expiresIn: -9 * day },
  ],
  [
    'DEMO',
    '1018',
    'Ravi Kumar',
    'Ticket Inspector',
    'Kochi',
    'offer accepted, joining kit empty',
    { ...accepted, joinsIn: 30 },
  ],
  [
    'DEMO',
    '1020',
    'Nila Varghese',
    'Ferry Captain',
    'Kochi',
    'staged: joining kit complete, HR can prepare an offer',
    { ...documentsFirst, stageId: 60, kitComplete: true },
  ],
  [
    'DEMO',
    '1021',
    'Omar Sheikh',
    'Marine Electrician',
    'Mumbai',
    'about to join: HR can print the joining kit',
    { ...accepted, stageId: 140, kitComplete: true, joinsIn: 3, employeeCode: 'D4000' },
  ],
  [
    'DEMO',
    '1024',
    'Meera Joseph',
    'Harbour Pilot',
    'Kochi',
    'offer pending, to accept by signature only',
    { acceptanceFlow: true },
  ],
  [
    'TARV',
    '1025',
    'Tova Berg',
    'Deck Officer',
    'Mumbai',
    'training: accepted, can change the date in "Joining Details"',
    { ...training, ...accepted, resigned: true, joinsIn: 40 },
  ],
  [
    'TARV',
    '1026',
    'Ritu Sen',
    'Purser',
    'Kochi',
    'training without a calendar: joining date not confirmed',
    { ...training, trainingClassification: 'NA', offerStatus: 'ConfirmLater' },
  ],
  ['FIXED', '2001', 'Anjali Pillai', 'Shop Manager', 'Goa', 'offer accepted', { ...accepted, joinsIn: 9 }],
  [
    'FIXED',
    '2002',
    'Neel Kamat',
    'Bookseller',
    'Goa',
    'offer accepted, joining kit empty',
    { ...accepted, joinsIn: 25 },
  ],
  [
    'TARV',
    '1027',
    'Imran Qureshi',
    'Deck Officer',
    'Kochi',
    'training: offer pending, can be rejected too',
    { ...training, traineeMayReject: true },
  ],
];

export function seedCandidates(now: Date): Candidate[] {
  const today = new Date(now.getFullYear(), now.getMonth(), now.getDate());
  return rows.flatMap(([code, id, name, designation, location, loginDescription, details = {}], index) => {
    const company = companies.find((known) => known.code === code);
    if (!company) return [];
    const { joinsIn = 21 + index, expiresIn, ...differences } = details;
    const [firstName = '', lastName = ''] = name.split(' ');
    return {
      ...candidateDefaults,
      company,
      id,
      loginDescription,
      firstName,
      lastName,
      designation,
      jobRole: designation,
      location,
      email: `${firstName}.${lastName}@mail.example`.toLowerCase(),
      mobile: `90000${id}0`,
      born: new Date(1990 + (index % 9), index % 12, 3 + index),
      sourced: addDays(today, -index),
      resumeSource: '',
      joining: addDays(today, joinsIn),
      offerExpires: expiresIn === undefined ? undefined : now.getTime() + expiresIn,
      ...differences,
    };
  });
}
