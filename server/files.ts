// Uploaded files, stored in memory by owner and name. Names are only used as keys, never as paths.
import { extname } from 'node:path';
import { type Call, Refusal } from './call';
import type { Candidate } from './data/candidates';
import { perCandidate, type Store } from './data/store';
import type { StoredFile } from './documents';

const types: Record<string, string> = {
  pdf: 'application/pdf',
  txt: 'text/plain; charset=utf-8',
  jpg: 'image/jpeg',
  jpeg: 'image/jpeg',
  png: 'image/png',
  doc: 'application/msword',
  docx: 'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  xls: 'application/vnd.ms-excel',
  xlsx: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
  xlsm: 'application/vnd.ms-excel.sheet.macroEnabled.12',
  xltx: 'application/vnd.openxmlformats-officedocument.spreadsheetml.template',
  webm: 'video/webm',
  mp4: 'video/mp4',
};

const filesOf = perCandidate(() => new Map<string, StoredFile>());

export interface Limits {
  /** File extensions. The default is every known type. */
  accepts?: readonly string[];
  /** In bytes. */
  largest?: number;
}

const megabyte = 2 ** 20;

/** Returns the name of the stored file. Clients depend on these error texts. */
export async function storeFile(
  { store }: Pick<Call, 'store'>,
  owner: Candidate,
  file: File | undefined,
  { accepts = Object.keys(types), largest = 10 * megabyte }: Limits = {},
): Promise<string> {
  if (!file?.size || file.size > largest) throw new Refusal('File Uploaded Failed');
  const extension = extname(file.name).slice(1).toLowerCase();
  const type = accepts.includes(extension) && types[extension];
  if (!type) throw new Refusal('Invalid file type');
  const own = filesOf(store, owner);
  const name = freeName(file.name, own);
  own.set(name, { name, type, content: Buffer.from(await file.arrayBuffer()) });
  return name;
}

/** A file of the demonstration data. The default type depends on the file name. */
export type SeedFile = Omit<StoredFile, 'type'> & Partial<StoredFile>;

export function seedFile(store: Store, owner: Candidate, file: SeedFile): string {
  const own = filesOf(store, owner);
  const name = freeName(file.name, own);
  own.set(name, { type: types[extname(name).slice(1)] ?? '', ...file, name });
  return name;
}

export function findFile(store: Store, owner: Candidate, name: string): StoredFile | undefined {
  return filesOf(store, owner).get(name);
}

export function removeFile(store: Store, owner: Candidate, name: string): void {
  filesOf(store, owner).delete(name);
}

/** Replaces commas, which separate names in lists. Adds a number if the name is taken. */
function freeName(given: string, taken: ReadonlyMap<string, unknown>): string {
  const clean = (given.split(/[/\\]/).at(-1) ?? '')
    .replace(/(?:(?![\u200c\u200d])[\p{C},"<>:|?*])+/gu, '_')
    .trim();
  const extension = extname(clean);
  const stem = clean.slice(0, clean.length - extension.length).slice(0, 120) || 'file';
  for (let count = 1; ; count++) {
    const name = `${stem}${count > 1 ? `_${count}` : ''}${extension}`;
    if (!taken.has(name)) return name;
  }
}
