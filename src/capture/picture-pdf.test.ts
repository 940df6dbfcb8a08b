// @vitest-environment node
import { expect, test, vi } from 'vitest';
import { picturesToPdf } from './picture-pdf';
import type { PictureOptions } from './prepare';

// Only browsers can resize pictures. Here, the file size stands for the length of the longer side.
vi.mock('./prepare', () => ({
  preparePicture: async (_file: File, { maxSide = 0 }: PictureOptions) => jpeg(7, maxSide),
}));

/** Just enough of a JPEG to read its dimensions. Tests tell the pages apart by their width. */
function jpeg(width: number, size = 41, height = 9): File {
  const start = [
    0xff,
    0xd8,
    0xff,
    0xe0,
    0,
    16,
    ...new TextEncoder().encode('JFIF'),
    ...Array<number>(10).fill(0),
  ];
  const frame = [0xff, 0xc0, 0, 17, 8, 0, height, 0, width, 3, 1, 0x22, 0, 2, 0x11, 1, 3, 0x11, 1];
  // The header takes 39 bytes, and `set` throws if the array is shorter. The rest stays zero and
  // only adds to the file size.
  const bytes = new Uint8Array(size);
  bytes.set([...start, ...frame]);
  return new File([bytes], 'page.jpg');
}

const make = async (pictures: File[], maxSize = 1e6) => {
  const pdf = await picturesToPdf(pictures, { name: 'resume.pdf', maxSize });
  // Turns each byte into one character, so that binary picture data cannot disturb the searches in
  // the text.
  return pdf && new TextDecoder('latin1').decode(await pdf.arrayBuffer());
};

test('two pages per sheet, in the original order', async () => {
  const text = (await make([jpeg(31), jpeg(12), jpeg(23)])) ?? '';
  expect([...text.matchAll(/\/Width (\d+)/g)].map(([, width]) => width)).toEqual(['31', '12', '23']);
  // Each piece holds at most one sheet's drawing commands. Dividing by 2.8346 converts points to
  // millimetres.
  const sheets = text
    .split('endstream')
    .map((drawing) =>
      [...drawing.matchAll(/ ([\d.]+) [\d.]+ cm\s+\/I(\d+) Do/g)].map(
        ([, left, picture]) => `${picture} at ${Math.round(Number(left) / 2.8346)}`,
      ),
    );
  expect(sheets.filter(({ length }) => length)).toEqual([['0 at 10', '1 at 220'], ['2 at 10']]);
});

// Expected are left edge, width and height in millimetres. For 50 by 100, the shape is 0.73 of a
// page's, so the width is 190 × 0.73, about 139, and centring moves the left edge from 10 to 36.
test.each([
  ['a photographed page fills its place', 75, 100, [10, 190, 277]],
  ['a broad picture keeps its shape', 200, 100, [10, 190, 95]],
  ['so does a narrow one', 50, 100, [36, 139, 277]],
])('%s', async (_, width, height, expected) => {
  const text = await make([jpeg(width, 41, height)]);
  const [, across, down, left] = /([\d.]+) 0 0 ([\d.]+) ([\d.]+) [\d.]+ cm\s+\/I0 Do/.exec(text ?? '') ?? [];
  expect([left, across, down].map((points) => Math.round(Number(points) / 2.8346))).toEqual(expected);
});

test('reduces the pictures if the file is too large, but keeps them legible', async () => {
  const large = [jpeg(31, 5000), jpeg(12, 5000)];
  // Two pages reserve 10,000 bytes, which leaves 2,500. The first step gives 2 × 1600, too much;
  // the second gives 2 × 1200 and fits. With 11,000, only 1,000 remain, and even 2 × 900 is too
  // large.
  const text = await make(large, 12_500);
  expect(text?.match(/\/Length 1200\b/g)).toHaveLength(2);
  expect(await make(large, 11_000)).toBeUndefined();
});
