// Prepares files for upload. Pictures of any format that the browser can decode become JPEGs, which are
// rotated upright, scaled down and free of metadata such as the location.
import { messages } from '../config/messages';

export interface PictureOptions {
  /** Maximum length of the longer side, in pixels. */
  maxSide?: number;
  /** From 0 to 1. */
  quality?: number;
}

/** Enough to read small print. */
const defaults = { maxSide: 2400, quality: 0.8 };

/** Undefined if the browser cannot decode the picture. */
export async function preparePicture(file: File, options: PictureOptions = {}): Promise<File | undefined> {
  const address = URL.createObjectURL(file);
  try {
    const jpeg = await draw(await load(address), options, file);
    return jpeg ? new File([jpeg], `${baseName(file.name)}.jpg`, { type: 'image/jpeg' }) : undefined;
  } catch {
    return undefined;
  } finally {
    URL.revokeObjectURL(address);
  }
}

/**
 * Like `preparePicture`, for a picture on any host. Uses an image element, because the page's security policy
 * does not allow `fetch` from other hosts.
 */
export async function loadPicture(address: string, options: PictureOptions = {}): Promise<Blob | undefined> {
  try {
    return (await draw(await load(address), options)) ?? undefined;
  } catch {
    return undefined;
  }
}

async function draw(picture: HTMLImageElement, options: PictureOptions, file?: File): Promise<Blob | null> {
  const { maxSide, quality } = { ...defaults, ...options };
  const { naturalWidth, naturalHeight } = picture;
  const scale = Math.min(1, maxSide / Math.max(naturalWidth, naturalHeight));
  const width = Math.max(1, Math.round(naturalWidth * scale));
  const height = Math.max(1, Math.round(naturalHeight * scale));
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const context = canvas.getContext('2d');
  if (!context) return null;
  context.fillStyle = '#ffffff';
  context.fillRect(0, 0, width, height);
  context.drawImage(file ? await shrink(file, picture, width, height) : picture, 0, 0, width, height);
  return new Promise((resolve) => canvas.toBlob(resolve, 'image/jpeg', quality));
}

/** Only reads the dimensions. The pixels are decoded later. */
function load(address: string): Promise<HTMLImageElement> {
  return new Promise((resolve, reject) => {
    const picture = new Image();
    picture.onload = () => (picture.naturalWidth ? resolve(picture) : reject(new Error('No picture')));
    picture.onerror = reject;
    picture.crossOrigin = 'anonymous';
    picture.src = address;
  });
}

/** Scales the picture while decoding it, because some phones cannot draw photos in full size. */
async function shrink(file: File, picture: HTMLImageElement, width: number, height: number) {
  try {
    const options = { resizeWidth: width, resizeHeight: height, resizeQuality: 'high' } as const;
    return await createImageBitmap(file, options);
  } catch {
    return picture;
  }
}

export interface FileRules extends PictureOptions {
  /** Allowed extensions, in addition to pictures. */
  accepts: readonly string[];
  /** False rejects pictures. */
  pictures?: boolean;
  /** The error message for other types. */
  typeError?: string;
  /** In bytes. */
  maxSize?: number;
  /** The error message for larger files. */
  sizeError?: string;
}

export type PreparedFile = { file: File; fault?: undefined } | { file?: undefined; fault: string };

const megabyte = 2 ** 20;

/** Converts pictures to JPEG. Other files are returned unchanged if their extension is allowed. */
export async function prepareFile(file: File, rules: FileRules): Promise<PreparedFile> {
  const { accepts, maxSize = 10 * megabyte, typeError = messages.subject.validFile } = rules;
  const { sizeError = messages.subject.fileSize } = rules;
  if (!file.size) return { fault: 'This file is empty' };
  const name = withExtension(file);
  const extension = extensionOf(name);
  const isAllowed = accepts.includes(extension) && !pictures.includes(extension);
  const picture = isAllowed || rules.pictures === false ? undefined : await preparePicture(file, rules);
  const ready = isAllowed ? new File([file], safeName(name), { type: file.type }) : picture;
  if (!ready) return { fault: typeError };
  return ready.size > maxSize ? { fault: sizeError } : { file: ready };
}

const office = 'application/vnd.openxmlformats-officedocument.';
const extensions: Partial<Record<string, string>> = {
  'application/pdf': 'pdf',
  'text/plain': 'txt',
  'application/msword': 'doc',
  [`${office}wordprocessingml.document`]: 'docx',
  'application/vnd.ms-excel': 'xls',
  'application/vnd.ms-excel.sheet.macroenabled.12': 'xlsm',
  [`${office}spreadsheetml.sheet`]: 'xlsx',
  [`${office}spreadsheetml.template`]: 'xltx',
};

/** Messengers save files without one, for instance as "DOC-20270101-WA0004.", and phones cannot rename them. */
function withExtension({ name, type }: File): string {
  const extension = extensions[type];
  return extension && !extensionOf(name) ? `${name.replace(/\.$/, '')}.${extension}` : name;
}

const pictures = ['jpg', 'jpeg', 'png', 'gif', 'webp', 'heic', 'heif', 'bmp'];

/** Empty for names like "Payslip 03.2026" and "Letter of Dr. Meier". */
export const extensionOf = (name: string): string =>
  /\.([^.\s]*[a-z][^.\s]*)\s*$/i.exec(name)?.[1]?.toLowerCase() ?? '';

const baseName = (name: string): string => safeName(name).replace(/\.[^.]*$/, '') || 'picture';

/**
 * Some requests contain lists of names separated by commas, and some servers use the names in their file
 * system. Joiners are invisible, but part of words in some scripts.
 */
function safeName(name: string): string {
  return name.replace(/(?:(?![\u200c\u200d])[\p{C},"<>:|?*/\\])+/gu, '_').trim();
}
