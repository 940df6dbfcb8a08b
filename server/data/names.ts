// Names and keys of people.
import type { Candidate } from './candidates';

interface Named {
  firstName: string;
  lastName: string;
}

export const fullName = ({ firstName, lastName }: Named): string => `${firstName} ${lastName}`;

/** Ids are only unique within a company, so the key includes its code: "DEMO/1001". */
export const keyOf = ({ company, id }: Pick<Candidate, 'company' | 'id'>): string => `${company.code}/${id}`;

const women = new Set(
  (
    'Aditi Amina Ananya Anjali Asha Bhavna Deepa Divya Diya Elena Farah Gita Grace Hanna Ingrid Isha Ishita Jaya Kavya ' +
    'Lakshmi Leela Leena Maya Meera Nandini Neha Nila Nisha Noor Pooja Priya Renata Ritu Riya Sanjana Sara Shreya Swati ' +
    'Tara Teresa Tova Uma Vidya Zoë Łucja Beatriz Fatou Inès Siobhán Yara Leïla Åsa Niamh दिया मीरा सुनीता ليلى مريم نور ' +
    'അഞ്ജലി ലക്ഷ്മി 美咲 陽菜'
  ).split(' '),
);

/** Only knows the names in the demonstration data. */
export const isWoman = (firstName: string): boolean => women.has(firstName.split(' ')[0] ?? '');
