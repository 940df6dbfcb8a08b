// Combines photographed pages into a PDF.
import { preparePicture } from './prepare';

/** In millimetres: two pages next to each other on a sheet. */
const sheet = { orientation: 'landscape', unit: 'mm', format: 'a3' } as const;
const page = { top: 10, width: 190, height: 277 };
const lefts = [10, 220] as const;

export interface PdfOptions {
  name: string;
  /** Maximum file size in bytes. If necessary, the pictures are reduced. */
  maxSize: number;
}

/**
 * Undefined if the file would be too large even with small pictures. The pictures must be JPEGs from
 * `preparePicture`.
 */
export async function picturesToPdf(
  pictures: readonly File[],
  { name, maxSize }: PdfOptions,
): Promise<File | undefined> {
  const fitting = await shrinkTo(pictures, maxSize - overhead(pictures.length));
  if (!fitting) return undefined;
  const { jsPDF } = await import('jspdf');
  const pdf = new jsPDF(sheet);
  for (const [index, picture] of fitting.entries()) {
    if (index && index % 2 === 0) pdf.addPage(sheet.format, sheet.orientation);
    const bytes = new Uint8Array(await picture.arrayBuffer());
    const { width, height } = fitPage(pdf.getImageProperties(bytes));
    const left = lefts[index % 2 ? 1 : 0] + (page.width - width) / 2;
    pdf.addImage(bytes, 'JPEG', left, page.top, width, height, String(index));
  }
  return new File([pdf.output('arraybuffer')], name, { type: 'application/pdf' });
}

interface Size {
  width: number;
  height: number;
}

/** Pictures with roughly the shape of a page are stretched to fill it. Others keep their proportions. */
function fitPage({ width, height }: Size): Size {
  const stretch = width / height / (page.width / page.height);
  if (stretch > 0.85 && stretch < 1.15) return page;
  return stretch > 1
    ? { width: page.width, height: page.height / stretch }
    : { width: page.width * stretch, height: page.height };
}

/** The size of the PDF without the pictures, in bytes. */
const overhead = (count: number) => 8000 + count * 1000;

/** Each step is smaller, but still legible. */
const steps = [
  { maxSide: 1600, quality: 0.7 },
  { maxSide: 1200, quality: 0.6 },
  { maxSide: 900, quality: 0.5 },
];

async function shrinkTo(pictures: readonly File[], maxSize: number): Promise<readonly File[] | undefined> {
  const fits = (files: readonly File[]) => files.reduce((sum, { size }) => sum + size, 0) <= maxSize;
  if (fits(pictures)) return pictures;
  for (const step of steps) {
    const smaller: File[] = [];
    for (const picture of pictures) smaller.push((await preparePicture(picture, step)) ?? picture);
    if (fits(smaller)) return smaller;
  }
  return undefined;
}
