// Hijri dates by the calendar of Saudi Arabia, which dates its identity cards.

const weekdays = ['Ahad', 'Ithnin', 'Thulatha', 'Arbaa', 'Khams', 'Jumuah', 'Sabt'];
const months = [
  'Muharram',
  'Safar',
  "Rabi'ul Awwal",
  "Rabi'ul Akhir",
  'Jumadal Ula',
  'Jumadal Akhira',
  'Rajab',
  "Sha'ban",
  'Ramadan',
  'Shawwal',
  "Dhul Qa'ada",
  'Dhul Hijja',
];

const calendar = new Intl.DateTimeFormat('en-u-ca-islamic-umalqura-nu-latn', {
  day: 'numeric',
  month: 'numeric',
  year: 'numeric',
});

/** Months are numbered from 1. */
export function hijriDay(date: Date): { day: number; month: number; year: number } {
  const parts = calendar.formatToParts(date);
  const read = (type: Intl.DateTimeFormatPartTypes) =>
    Number(parts.find((part) => part.type === type)?.value);
  return { day: read('day'), month: read('month'), year: read('year') };
}

/** For example "Sabt, 24 Ramadan 1420 AH". */
export function writeIslamicDate(date: Date): string {
  const { day, month, year } = hijriDay(date);
  return `${weekdays[date.getDay()]}, ${day} ${months[month - 1]} ${year} AH`;
}
