// Names and keys of people.
import type { Candidate } from './candidates';

interface Named {
  firstName: string;
  lastName: string;
}

export const fullName = ({ firstName, lastName }: Named): string => `${firstName} ${lastName}`;

/** Ids are only unique within a company, so the key includes its code: "DEMO/1001". */
export const keyOf = ({ company, id }: Pick<Candidate, 'company' | 'id'>): string => `${company.code}/${id}`;

/** The demonstration's names in other scripts, each followed by its spelling in a passport. */
const passportNames = Object.fromEntries(
  (
    'आरव Aarav,दिया Diya,विवेक Vivek,मीरा Meera,रोहन Rohan,सुनीता Sunita,शर्मा Sharma,वर्मा Varma,जोशी Joshi,' +
    'कुलकर्णी Kulkarni,देशपांडे Deshpande,ليلى Layla,يوسف Yousef,مريم Maryam,خالد Khaled,نور Noor,سامي Sami,' +
    'الحداد Al-Haddad,منصور Mansour,النجار Al-Najjar,حسن Hassan,الخطيب Al-Khatib,അഞ്ജലി Anjali,വിഷ്ണു Vishnu,' +
    'ലക്ഷ്മി Lakshmi,അരുൺ Arun,നായർ Nair,മേനോൻ Menon,പിള്ള Pillai,നമ്പ്യാർ Nambiar,美咲 Misaki,翔太 Shota,陽菜 Hina,' +
    '蓮 Ren,佐藤 Sato,鈴木 Suzuki,高橋 Takahashi,田中 Tanaka'
  )
    .split(',')
    .map((pair) => pair.split(' ')),
);

/** For letters, whose fonts have only Latin letters. */
export const inLatin = (text: string): string =>
  text.replace(/[\p{L}\p{M}]+/gu, (word) => passportNames[word] ?? word);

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
