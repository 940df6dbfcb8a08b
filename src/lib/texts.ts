// Helpers that check and convert strings.

/** Converts digits of any script to 0-9. Each script has its ten digits in a row. */
export function toAsciiDigits(text: string): string {
  return text.replace(/(?![0-9])\p{Nd}/gu, (digit) => {
    const code = digit.codePointAt(0) ?? 0;
    let before = 0;
    while (/\p{Nd}/u.test(String.fromCodePoint(code - before - 1))) before++;
    return String(before % 10);
  });
}

/** For codes, dates and e-mail addresses: copied ones often contain spaces and invisible characters at their ends. */
export const trimCopied = (text: string): string =>
  toAsciiDigits(text)
    .replace(/\p{Cf}/gu, '')
    .trim();

/** For names. Joiners are invisible as well, but part of words in some scripts. */
export const withoutMarks = (text: string): string => text.replace(/(?![\u200c\u200d])\p{Cf}/gu, '');

/** Also removes the spaces between groups of digits. */
export const normaliseCode = (text: string): string => trimCopied(text).replace(/\s/g, '');

/** Finds the code in a pasted message such as "G-12345" or "Your code is 12345". */
export function extractCode(text: string, length: number): string {
  const numbers = toAsciiDigits(text).match(/\d+/g) ?? [];
  return numbers.find((number) => number.length === length) ?? normaliseCode(text);
}

/** Replies within replies have null for missing values, too. */
export const parseWithoutNulls = (text: string) => JSON.parse(text, (_, value) => value ?? undefined);

/** Some replies contain lists as JSON text. Returns an empty row if there is none. */
export function firstJsonRow<Row extends object>(text: string): Partial<Row> {
  try {
    return Object(parseWithoutNulls(text)[0]);
  } catch {
    return {};
  }
}

/** Use it before opening a URL: other schemes can run scripts or access the device. */
export function isWebAddress(text: string): boolean {
  try {
    return ['http:', 'https:'].includes(new URL(text).protocol);
  } catch {
    return false;
  }
}

/** Letters that people replace when they type a name, because their keyboard lacks them or has a similar one. */
const similarLetters: Record<string, string> = {
  ł: 'l',
  ø: 'o',
  đ: 'd',
  ð: 'd',
  þ: 'th',
  ß: 'ss',
  æ: 'ae',
  œ: 'oe',
  ı: 'i',
  ς: 'σ',
  ى: 'ي',
  ی: 'ي',
  ک: 'ك',
  ة: 'ه',
};
const similarLetter = new RegExp(`[${Object.keys(similarLetters).join('')}]`, 'g');

/**
 * Ignores case, accents, Arabic vowel and hamza marks, apostrophes, full stops, invisible characters and the script of
 * digits.
 */
export function toSearchText(text = ''): string {
  // Shortcut for ASCII, because lists have thousands of texts.
  if (/^[ -~]*$/.test(text)) return text.toLowerCase().replace(/['`.]/g, '');
  const plain = text
    .normalize('NFKD')
    .toLowerCase()
    .replace(/[\u0300-\u036f\u0640\u064b-\u0655\u0670'`´‘’ʻʼ.\p{Cf}]/gu, '')
    .replace(/\p{Pd}/gu, '-');
  return toAsciiDigits(plain.replace(similarLetter, (letter) => similarLetters[letter] ?? letter));
}

/** "5220" becomes "5,220". */
export const groupThousands = (digits: string): string => digits.replace(/\B(?=(\d{3})+$)/g, ',');

/**
 * Replaces the space before a final punctuation mark with a narrow no-break space, so that the mark stays on
 * the line.
 */
export function withNarrowSpace(text: string): string {
  return text.replace(/ (?=[:!?]$)/, '\u202f');
}

/** Escapes text for use in HTML. */
export function escapeMarkup(text: string): string {
  return text.replace(/[&<>"']/g, (letter) => `&#${letter.charCodeAt(0)};`);
}
