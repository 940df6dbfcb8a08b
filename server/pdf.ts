// Creates PDF letters for the demonstration. They use the viewer's own fonts, which have only Latin letters.
import { inLatin } from './data/names';

/**
 * Lays out a letter and writes the PDF file object by object. The paragraphs are wrapped into
 * lines, the lines are cut into pages, and each page becomes two objects. All text passes through
 * one function that leaves only characters of a single byte, because the stream lengths and the
 * offsets are counted in characters.
 */
const pageHeight = 842;
const margin = 72;
const lineLength = 82;

export interface Letter {
  heading: string;
  paragraphs: readonly string[];
}

const lineHeight = 16;
const linesPerPage = 38;

export function letterPdf({ heading, paragraphs }: Letter): Buffer {
  const lines = paragraphs.flatMap((paragraph) => [...paragraph.split('\n').flatMap(wrap), '']);
  const count = Math.ceil(lines.length / linesPerPage);
  const font = (name: string) =>
    `<< /Type /Font /Subtype /Type1 /BaseFont /${name} /Encoding /WinAnsiEncoding >>`;
  const pages = Array.from({ length: count }, (_, index) => {
    const ofPage = lines.slice(index * linesPerPage, (index + 1) * linesPerPage);
    // PDF measures heights from the bottom. The first line is at 702 and the 38th at 702 - 37 * 16
    // = 110, still above the margin. Later pages get an empty heading.
    const text = [
      `BT /F2 20 Tf ${margin} ${pageHeight - 90} Td ${literal(index ? '' : heading)} Tj ET`,
      `BT /F1 11 Tf ${lineHeight} TL ${margin} ${pageHeight - 140} Td`,
      ...ofPage.map((line) => `${literal(line)} Tj T*`),
      'ET',
    ].join('\n');
    // The first four objects are fixed, so the page with index 1 is object 7 and its content
    // object 8.
    return [
      `<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 ${pageHeight}] /Contents ${6 + 2 * index} 0 R ` +
        '/Resources << /Font << /F1 3 0 R /F2 4 0 R >> >> >>',
      `<< /Length ${text.length} >>\nstream\n${text}\nendstream`,
    ];
  });
  const kids = pages.map((_, index) => `${5 + 2 * index} 0 R`).join(' ');
  // An object's number is its position here plus one. The references above depend on this order.
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    `<< /Type /Pages /Kids [${kids}] /Count ${count} >>`,
    font('Helvetica'),
    font('Helvetica-Bold'),
    ...pages.flat(),
  ];
  let file = '%PDF-1.4\n';
  const offsets = objects.map((object, index) => {
    const offset = file.length;
    file += `${index + 1} 0 obj\n${object}\nendobj\n`;
    return offset;
  });
  // Each row must be exactly 20 bytes long, including the space before the line break, because
  // readers calculate where a row is.
  const rows = offsets.map((offset) => `${String(offset).padStart(10, '0')} 00000 n \n`).join('');
  const size = objects.length + 1;
  const table = `xref\n0 ${size}\n0000000000 65535 f \n${rows}`;
  const trailer = `trailer\n<< /Size ${size} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF\n`;
  // The offsets are counted in characters, so each character must be one byte.
  return Buffer.from(file + table + trailer, 'latin1');
}

/** The characters that the encoding has from 0x80 on. */
const punctuation = '€ ‚ƒ„…†‡ˆ‰Š‹Œ Ž  ‘’“”•–—˜™š›œ žŸ';

function encoded(character: string): string {
  // The position in the list gives the byte: ’ is at 18, so it becomes 0x92. The spaces in the
  // list keep the later characters in place.
  const index = punctuation.indexOf(character);
  if (character <= '\xff') return character;
  if (index >= 0) return String.fromCharCode(0x80 + index);
  const plain = character.normalize('NFKD').charAt(0);
  return plain <= '\xff' ? plain : '?';
}

/**
 * Replaces the rupee sign before the encoding, which would turn it into a question mark.
 * Backslashes and parentheses are escaped last, as they would otherwise end or change the PDF
 * string.
 */
function literal(text: string): string {
  const known = inLatin(text)
    .replaceAll('₹', 'Rs. ')
    .replace(/[^\x20-\xff]/gu, encoded);
  return `(${known.replace(/[\\()]/g, '\\$&')})`;
}

/**
 * Fills lines up to 82 characters including the spaces: 40 and 41 characters still fit together,
 * 41 and 41 do not. A longer word is not split but gets its own line.
 */
function wrap(paragraph: string): string[] {
  const lines = [''];
  for (const word of paragraph.split(' ')) {
    const line = lines.at(-1) ?? '';
    if (line && line.length + word.length >= lineLength) lines.push(word);
    else lines[lines.length - 1] = line ? `${line} ${word}` : word;
  }
  return lines;
}
