// Documents that the demonstration candidates have submitted. Photos are SVG drawings with a ".jpg" name, which works
// because browsers use the content type.
import { escapeMarkup } from '../../src/lib/texts';
import type { SeedFile } from '../files';
import { letterPdf } from '../pdf';
import { portrait } from '../portraits';
import type { Candidate } from './candidates';
import { fullName } from './names';

/**
 * Returns complete SVG markup as a string. `photograph` turns it into the bytes of a file, and
 * `portrait` fits this type too.
 */
type Draw = (candidate: Candidate) => string;

/**
 * Names go straight into SVG markup, so characters such as `&` and `<` must be escaped first.
 * `letter` passes the plain name because it writes no markup.
 */
const nameOf = (candidate: Candidate): string => escapeMarkup(fullName(candidate));

/**
 * Inserts `words` as they are, so callers must escape anything that is not fixed text. `y` is the
 * baseline, not the top of the letters.
 */
const text = (x: number, y: number, size: number, words: string): string =>
  `<text x="${x}" y="${y}" font-size="${size}">${words}</text>`;

/**
 * `content` uses the units of the view box, while the image is shown at twice that size: a card of
 * 430 by 270 units measures 860 by 540 pixels. The background comes first because later SVG
 * elements are painted over earlier ones.
 */
const sheet = (width: number, height: number, colour: string, content: string): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width * 2}" height="${height * 2}" ` +
  `font-family="sans-serif" fill="#2b3a44"><rect width="${width}" height="${height}" fill="${colour}"/>${content}</svg>`;

/**
 * Nests the portrait as an inner `<svg>` with its own position and size. `replace` with a string
 * changes only the first match, which must be the portrait's outer tag.
 */
const face = (candidate: Candidate, x: number, y: number, size: number): string =>
  portrait(candidate).replace('<svg', `<svg x="${x}" y="${y}" width="${size}" height="${size}"`);

const cardFront: Draw = (candidate) =>
  sheet(
    430,
    270,
    '#e8efe2',
    face(candidate, 24, 74, 120) +
      text(24, 44, 22, 'Identity card') +
      text(168, 100, 20, nameOf(candidate)) +
      text(168, 132, 14, `Born ${candidate.born.toLocaleDateString('en-GB')}`) +
      text(168, 186, 14, 'No.') +
      text(200, 186, 20, `SPECIMEN ${candidate.id}`) +
      text(24, 244, 11, 'Only valid in this demonstration'),
  );

/**
 * The location is escaped here because `text` does not do it. The path draws three ruled lines
 * below the address, the last one shorter.
 */
const cardBack: Draw = (candidate) =>
  sheet(
    430,
    270,
    '#e8efe2',
    text(24, 60, 14, 'Address') +
      text(24, 88, 18, `12 Lighthouse Road, ${escapeMarkup(candidate.location)}`) +
      '<path d="M24 150h382M24 170h382M24 190h250" stroke="#9fb08f" stroke-width="3"/>' +
      text(24, 244, 11, `SPECIMEN ${candidate.id}`),
  );

/**
 * Each digit of the string is one row, 42 units below the previous one, with its text 8 units
 * above its rule. Row 1 has its rule at 212 and reads "01/04" and "35.00"; row 8 has it at 506,
 * still within the height of 560, and reads "08/04" and "280.00".
 */
const passbook: Draw = (candidate) =>
  sheet(
    420,
    560,
    '#fbf7ec',
    text(32, 60, 24, 'Savings account') +
      text(32, 110, 18, nameOf(candidate)) +
      text(32, 140, 16, `Account SPECIMEN ${candidate.id}`) +
      [...'12345678']
        .map(
          (row) =>
            `<path d="M32 ${170 + Number(row) * 42}h356" stroke="#cfc4a3"/>` +
            text(32, 162 + Number(row) * 42, 12, `0${row}/04   Ferry ticket   ${Number(row) * 35}.00`),
        )
        .join(''),
  );

/**
 * Sets no type, so `seedFile` derives it from the ".pdf" extension.
 */
const letter = (heading: string) => (candidate: Candidate) => ({
  name: `${heading}.pdf`,
  content: letterPdf({
    heading,
    paragraphs: [fullName(candidate), `This is a sample document, submitted to ${candidate.company.name}.`],
  }),
});

/**
 * The explicit type is needed: `seedFile` would otherwise take `image/jpeg` from the ".jpg" name,
 * and browsers could not show the SVG.
 */
const photograph = (name: string, draw: Draw) => (candidate: Candidate) => ({
  name: `${name}.jpg`,
  type: 'image/svg+xml',
  content: Buffer.from(draw(candidate)),
});

/**
 * The keys must equal the document names passed to `sampleFiles`. A document can have several
 * files, such as the two sides of the identity card.
 */
const samples: Record<string, readonly ((candidate: Candidate) => SeedFile)[]> = {
  'Passport size photograph': [photograph('Photograph', portrait)],
  'Proof of identity': [
    photograph('Identity card front', cardFront),
    photograph('Identity card back', cardBack),
  ],
  'Bank account proof': [photograph('Passbook', passbook)],
};

/**
 * A document without an entry above gets one PDF letter with the document's name as its heading
 * and file name.
 */
export const sampleFiles = (candidate: Candidate, document: string): SeedFile[] =>
  (samples[document] ?? [letter(document)]).map((make) => make(candidate));
