// Makes what people pick ready to be sent. A picture is whatever the browser can decode, whatever its name or type
// says, and leaves as a new JPEG: upright, smaller, and without the place where it was taken.
import { messages } from '../config/messages';

export interface PictureOptions {
  /** Pixels of the longer side, at most. */
  longest?: number;
  /** From 0 to 1. */
  quality?: number;
}

/** Legible for a page of small print. */
const usual = { longest: 2400, quality: 0.8 };

/** Nothing when this is no picture that the browser can read. */
export async function readyPicture(file: File, options: PictureOptions = {}): Promise<File | undefined> {
  const address = URL.createObjectURL(file);
  try {
    const jpeg = await draw(await load(address), options, file);
    return jpeg ? new File([jpeg], `${stemOf(file.name)}.jpg`, { type: 'image/jpeg' }) : undefined;
  } catch {
    return undefined;
  } finally {
    URL.revokeObjectURL(address);
  }
}

/** The same for a picture on any host: a page may show it, though it may fetch from its own servers only. */
export async function pictureAt(address: string, options: PictureOptions = {}): Promise<Blob | undefined> {
  try {
    return (await draw(await load(address), options)) ?? undefined;
  } catch {
    return undefined;
  }
}

async function draw(picture: HTMLImageElement, options: PictureOptions, file?: File): Promise<Blob | null> {
  const { longest, quality } = { ...usual, ...options };
  const { naturalWidth, naturalHeight } = picture;
  const scale = Math.min(1, longest / Math.max(naturalWidth, naturalHeight));
  const width = Math.max(1, Math.round(naturalWidth * scale));
  const height = Math.max(1, Math.round(naturalHeight * scale));
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const pen = canvas.getContext('2d');
  if (!pen) return null;
  pen.fillStyle = '#ffffff';
  pen.fillRect(0, 0, width, height);
  pen.drawImage(file ? await shrink(file, picture, width, height) : picture, 0, 0, width, height);
  return new Promise((resolve) => canvas.toBlob(resolve, 'image/jpeg', quality));
}

/** Reads the measures only; the pixels are decoded when they are drawn. */
function load(address: string): Promise<HTMLImageElement> {
  return new Promise((resolve, reject) => {
    const picture = new Image();
    picture.onload = () => (picture.naturalWidth ? resolve(picture) : reject(new Error('No picture')));
    picture.onerror = reject;
    picture.crossOrigin = 'anonymous';
    picture.src = address;
  });
}

/** A phone's photograph has more pixels than some phones can draw: it is scaled while it is decoded. */
async function shrink(file: File, picture: HTMLImageElement, width: number, height: number) {
  try {
    const options = { resizeWidth: width, resizeHeight: height, resizeQuality: 'high' } as const;
    return await createImageBitmap(file, options);
  } catch {
    return picture;
  }
}

export interface FileRules extends PictureOptions {
  /** Extensions of what is accepted besides pictures. */
  accepts: readonly string[];
  /** False where pictures are refused. */
  pictures?: boolean;
  /** What is said of a file that is not accepted. */
  refusal?: string;
  /** In bytes. */
  largest?: number;
  /** What is said of a larger one. */
  tooLarge?: string;
}

export type Ready = { file: File; fault?: undefined } | { file?: undefined; fault: string };

const megabyte = 2 ** 20;

/** A picture becomes a JPEG, another file goes as it is if its name says that it is accepted. */
export async function readyFile(file: File, rules: FileRules): Promise<Ready> {
  const { accepts, largest = 10 * megabyte, refusal = messages.subject.validFile } = rules;
  const { tooLarge = messages.subject.fileSize } = rules;
  if (!file.size) return { fault: 'This file is empty' };
  const extension = extensionOf(file.name);
  const named = accepts.includes(extension) && !pictures.includes(extension);
  const picture = named || rules.pictures === false ? undefined : await readyPicture(file, rules);
  const ready = named ? new File([file], safeName(file.name), { type: file.type }) : picture;
  if (!ready) return { fault: refusal };
  return ready.size > largest ? { fault: tooLarge } : { file: ready };
}

const pictures = ['jpg', 'jpeg', 'png', 'gif', 'webp', 'heic', 'heif', 'bmp'];

export const extensionOf = (name: string): string => /\.([^.]+)$/.exec(name)?.[1]?.toLowerCase() ?? '';

const stemOf = (name: string): string => safeName(name).replace(/\.[^.]*$/, '') || 'picture';

/** Stored names travel in lists that are split at commas, and some servers keep them on a disk. */
function safeName(name: string): string {
  return name.replace(/[\p{C},"<>:|?*/\\]+/gu, '_').trim();
}
