// Generates thousands of candidates to test HR's lists with a realistic amount of data. They are the same at every
// start.
import { addDays } from '../../src/lib/dates';
import { type Candidate, candidateDefaults, documentsFirst } from './candidates';
import { companies } from './companies';

/**
 * Given and family names come from the same group, so one person's name doesn't mix scripts.
 * Spaces separate the names, so none may contain one. `origins` refers to these groups by
 * position: fourteen of twenty people come from the first.
 */
const names: readonly { given: string; family: string }[] = [
  {
    given:
      'Aarav Aditi Akash Ananya Aryan Bhavna Deepa Dev Divya Gaurav Gita Hari Ishaan Jaya Karan Kavya Kiran Lakshmi ' +
      'Manish Meera Mohan Nandini Neha Nikhil Pooja Pranav Priya Rahul Ravi Riya Sahil Sanjana Shreya Sunil Swati ' +
      'Tara Uma Varun Vidya Yash',
    family:
      'Agarwal Banerjee Bhat Chandra Chopra Das Deshmukh Dutta Ghosh Gowda Hegde Jadhav Jain Joshi Kapoor Kulkarni ' +
      'Kumar Mehta Mishra Mukherjee Nambiar Pandey Patel Pillai Prabhu Rajan Reddy Saxena Sen Sharma Singh Sinha ' +
      'Srinivasan Subramaniam Thakur Tiwari Varma Vaidya Varghese Yadav',
  },
  {
    given: 'Zoë Søren Łucja Beatriz Emeka Fatou Jürgen Inès Mateo Siobhán Tomáš Yara Kofi Leïla Åsa Niamh',
    family:
      "O'Brien Müller Nguyễn Kovács García Nowak Mensah Sørensen Dvořák Okonkwo Ferreira Lefèvre Ibsen Ramos",
  },
  { given: 'आरव दिया विवेक मीरा रोहन सुनीता', family: 'शर्मा वर्मा जोशी कुलकर्णी देशपांडे' },
  { given: 'ليلى يوسف مريم خالد نور سامي', family: 'الحداد منصور النجار حسن الخطيب' },
  { given: 'അഞ്ജലി വിഷ്ണു ലക്ഷ്മി അരുൺ', family: 'നായർ മേനോൻ പിള്ള നമ്പ്യാർ' },
  { given: '美咲 翔太 陽菜 蓮', family: '佐藤 鈴木 高橋 田中' },
];

/** The group of names for each of twenty consecutive candidates. */
const origins = [0, 0, 1, 0, 0, 0, 2, 0, 0, 1, 0, 0, 3, 0, 0, 4, 0, 0, 0, 5];

/**
 * Split at commas without a space, since a space after the comma would become part of the entry.
 * Companies that aren't listed get no generated people.
 */
const groups: Record<string, { people: number; designations: string; places: string }> = {
  DEMO: {
    people: 5200,
    designations:
      'Ferry Captain,Host on board,Deck Officer,Marine Electrician,Service Technician,Software Engineer,Data Analyst,' +
      'Ticket Office Lead,Battery Engineer,Harbour Planner,Ship’s Cook,Accountant',
    places: 'Kochi,Mumbai,Pune,Bengaluru,Chennai,Kolkata',
  },
  FIXED: { people: 60, designations: 'Bookseller,Barista,Shop Manager,Baker', places: 'Goa,Kochi,Chennai' },
};

/**
 * The empty entry is intended, so that some candidates have no known source.
 */
const sources = ['Job Portal', 'Referral', 'Walk-In', 'Career Site', ''];

/** Possible combinations of stage and offer status. Frequent ones are repeated. */
const stages: readonly (Partial<Candidate> & Pick<Candidate, 'stageId'>)[] = [
  documentsFirst,
  { ...documentsFirst, stageId: 60 },
  { stageId: 110, offerStatus: 'Accepted' },
  { ...documentsFirst, stageId: 60 },
  { ...documentsFirst, stageId: 70 },
  { stageId: 90 },
  { stageId: 100, offerStatus: 'Accepted' },
  { stageId: 110, offerStatus: 'Accepted' },
  { stageId: 90, offerStatus: 'ConfirmLater' },
  { stageId: 109, offerStatus: 'Rejected' },
  { stageId: 119, offerStatus: 'Accepted' },
  { stageId: 120, offerStatus: 'Accepted' },
  { stageId: 130, offerStatus: 'Accepted' },
  { stageId: 140, offerStatus: 'Accepted' },
];

/** A pseudo-random entry, which is the same at every start. */
function pick<Entry>(list: readonly Entry[], person: number, salt: number): Entry {
  // `salt` differs for each field, so designation, stage and city vary independently. `Math.imul`
  // keeps the product within 32 bits, and the unsigned shift makes it non-negative and drops the
  // weakly mixed low bits. Person 0 with salt 3 gives 10627086, and the remainder by 12 is 6: Data
  // Analyst at DEMO.
  const mixed = Math.imul(person + salt * 7919, 2654435761) >>> 8;
  // The list can't be empty, or the result would be undefined despite its type. Adding an entry to
  // a list changes the picks of many people.
  return list[mixed % list.length] as Entry;
}

/**
 * `now` affects only the dates of sourcing and joining. Everything else depends on the index and
 * the company.
 */
export function generateCandidates(now: Date): Candidate[] {
  return companies.flatMap((company) => {
    const { people = 0, designations = '', places = '' } = groups[company.code] ?? {};
    const positions = designations.split(',');
    const cities = places.split(',');
    // Ids start at 11000 in every company, so they are unique only together with its code. The
    // order of the spreads matters: the stage must follow the defaults to replace them, and the
    // fields that depend on the stage come after it. At stage 60 or below, one kit in three is
    // incomplete.
    return Array.from({ length: people }, (_, index): Candidate => {
      const designation = pick(positions, index, 3);
      // Stage and offer status are picked as one entry, so they can't contradict each other.
      const stage = pick(stages, index, 4);
      // Nine people arrive per day, the latest 21 days ago. Person 5199 was sourced 598 days ago.
      // Joining is 70 days after sourcing, so people from index 450 on have already joined by
      // date.
      const sourced = addDays(now, -21 - Math.floor(index / 9));
      // With the defaults first, this would take four times as long.
      return {
        company,
        id: String(11000 + index),
        designation,
        jobRole: designation,
        location: pick(cities, index, 5),
        mobile: index % 50 === 7 ? '' : String(9100000000 + ((index * 15973) % 89999999)),
        joining: addDays(sourced, 70),
        sourced,
        born: addDays(new Date(1972, 0, 1), (index * 383) % 11000),
        resumeSource: pick(sources, index, 6),
        ...nameOf(index),
        ...candidateDefaults,
        ...stage,
        kitComplete: stage.stageId > 60 || index % 3 > 0,
        employeeCode: stage.stageId === 140 ? `${company.code[0]}${11000 + index}` : '',
        // Real numbers never start with 1.
        aadhaar: stage.stageId > 110 && index % 3 ? String(100_000_000_000 + index * 7_654_321) : '',
      };
    });
  });
}

/**
 * Depends on the index alone, so the first sixty people of DEMO and FIXED have the same names and
 * addresses.
 */
function nameOf(index: number): Pick<Candidate, 'firstName' | 'lastName' | 'email'> {
  const { given = '', family = '' } = names[origins[index % origins.length] ?? 0] ?? {};
  const firstName = pick(given.split(' '), index, 1);
  const lastName = pick(family.split(' '), index, 2);
  // NFD separates accents from their letters, and the pattern then removes everything but ASCII
  // word characters and dots. "Zoë" becomes "Zoe", but "ø" has no such parts and disappears:
  // "Søren" becomes "Sren".
  const latin = `${firstName}.${lastName}`.normalize('NFD').replace(/[^\w.]/g, '');
  // A name in another script leaves little more than the dot, so it gets a neutral mailbox.
  const mailbox = latin.length > 4 ? latin.toLowerCase() : 'joiner';
  // The index keeps addresses distinct within a company when names repeat.
  return { firstName, lastName, email: `${mailbox}${index}@mail.example` };
}
