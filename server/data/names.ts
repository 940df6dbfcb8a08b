// How people are called: by each other, and among the demonstration's records.
import type { Candidate } from './candidates';

interface Named {
  firstName: string;
  lastName: string;
}

export const fullName = ({ firstName, lastName }: Named): string => `${firstName} ${lastName}`;

/** Ids are a company's own: "DEMO/1001". */
export const keyOf = ({ company, id }: Pick<Candidate, 'company' | 'id'>): string => `${company.code}/${id}`;

const women = new Set(
  (
    'Aditi Amina Ananya Anjali Asha Bhavna Deepa Divya Diya Elena Farah Gita Grace Hanna Ingrid Isha Ishita Jaya Kavya ' +
    'Lakshmi Leela Leena Maya Meera Nandini Neha Nila Nisha Noor Pooja Priya Renata Ritu Riya Sanjana Sara Shreya Swati ' +
    'Tara Teresa Tova Uma Vidya Zoë Łucja Beatriz Fatou Inès Siobhán Yara Leïla Åsa Niamh दिया मीरा सुनीता ليلى مريم نور ' +
    'അഞ്ജലി ലക്ഷ്മി 美咲 陽菜'
  ).split(' '),
);

/** As far as the demonstration knows. */
export const isWoman = (firstName: string): boolean => women.has(firstName.split(' ')[0] ?? '');
