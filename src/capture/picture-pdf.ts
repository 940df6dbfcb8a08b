// One document of several photographed pages, in the order in which they are given.
import { readyPicture } from './ready';

/** Millimetres: two pages side by side on each sheet. */
const sheet = { orientation: 'landscape', unit: 'mm', format: 'a3' } as const;
const page = { top: 10, width: 190, height: 277 };
const lefts = [10, 220] as const;

export interface PdfOptions {
  name: string;
  /** Bytes of the whole: many pages become smaller pictures. */
  largest: number;
}

/** Nothing when even small pictures are too much. They must be JPEGs, as `readyPicture` makes them. */
export async function picturesToPdf(
  pictures: readonly File[],
  { name, largest }: PdfOptions,
): Promise<File | undefined> {
  const fitting = await shrinkTo(pictures, largest - room(pictures.length));
  if (!fitting) return undefined;
  const { jsPDF } = await import('jspdf');
  const pdf = new jsPDF(sheet);
  for (const [index, picture] of fitting.entries()) {
    if (index && index % 2 === 0) pdf.addPage(sheet.format, sheet.orientation);
    const bytes = new Uint8Array(await picture.arrayBuffer());
    const { width, height } = boxOf(pdf.getImageProperties(bytes));
    const left = lefts[index % 2 ? 1 : 0] + (page.width - width) / 2;
    pdf.addImage(bytes, 'JPEG', left, page.top, width, height, String(index));
  }
  return new File([pdf.output('arraybuffer')], name, { type: 'application/pdf' });
}

interface Size {
  width: number;
  height: number;
}

/** A photographed page fills its place. What would be hard to read in that shape keeps its own. */
function boxOf({ width, height }: Size): Size {
  const stretch = width / height / (page.width / page.height);
  if (stretch > 0.85 && stretch < 1.15) return page;
  return stretch > 1
    ? { width: page.width, height: page.height / stretch }
    : { width: page.width * stretch, height: page.height };
}

/** What the document holds besides its pictures. */
const room = (count: number) => 8000 + count * 1000;

/** Still legible, each a step smaller than the one before. */
const steps = [
  { longest: 1600, quality: 0.7 },
  { longest: 1200, quality: 0.6 },
  { longest: 900, quality: 0.5 },
];

async function shrinkTo(pictures: readonly File[], largest: number): Promise<readonly File[] | undefined> {
  const fits = (files: readonly File[]) => files.reduce((sum, { size }) => sum + size, 0) <= largest;
  if (fits(pictures)) return pictures;
  for (const step of steps) {
    const smaller: File[] = [];
    for (const picture of pictures) smaller.push((await readyPicture(picture, step)) ?? picture);
    if (fits(smaller)) return smaller;
  }
  return undefined;
}
