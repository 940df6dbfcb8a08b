// Text recognition by an outside service, for HR documents and proofs of identity.
import { deployment } from '../../config/deployment';
import { messages } from '../../config/messages';
import { settings } from '../../config/settings';
import { urls } from '../../config/urls';
import type { ChecklistDocEntry } from '../../service/candidate/checklist';
import { candidate } from '../../service/candidate/record';
import { getEmployeeName } from '../../service/session/identity';
import { attemptSilently } from '../../service/wire/attempt';
import { outside } from '../../service/wire/outside';
import type { UploadOptions } from '../../service/wire/upload';

export interface Reading {
  /** The recognised data, which is sent along with the file. */
  data?: object;
  /** Why the document is rejected. */
  fault?: string;
  /** A question that the user has to confirm before the document is sent. */
  question?: string;
}

interface Read {
  data: object;
  isProof: boolean;
  type?: string;
  person?: string;
}

export const isRecognised = ({ CategoryType }: ChecklistDocEntry): boolean =>
  !!candidate().isOCREnabled &&
  settings.isOCREnabled &&
  !!urls.baseUrls.ocr &&
  ['hr', 'kyc'].includes(CategoryType.toLowerCase());

export async function readDocument(
  file: File,
  entry: ChecklistDocEntry,
  { progress, signal }: UploadOptions,
): Promise<Reading> {
  const isProof = entry.CategoryType.toLowerCase() === 'kyc';
  const { ocrCustomerKey: customer_key } = deployment;
  const { reply, failed } = await attemptSilently((silent) => {
    const options = { loader: false, ...silent, progress, signal };
    return isProof
      ? outside('ScanKycDocument', { customer_key, 'image.jpg': file }, options)
      : outside('ScanHrDocument', { customer_key, document: file }, options);
  });
  const read = readReply(reply ?? {});
  const { docScanErr, notScanDocUpload } = messages.subject;
  if (!read) return { question: failed ? docScanErr : notScanDocUpload };
  // Only replies of the requested kind can be compared with the document.
  const isComparable = read.isProof === isProof;
  return settings.isOcrValidationEnabled && isComparable ? check(read, entry) : { data: read.data };
}

type Reply = { result?: Record<string, unknown>; 'image.jpg'?: Record<string, unknown> };

const filled = (record?: Record<string, unknown>) =>
  record && Object.keys(record).length ? record : undefined;
const text = (value: unknown) => (typeof value === 'string' ? value : undefined);

/** HR documents and proofs of identity have different field names. */
function readReply(reply: Reply): Read | undefined {
  const paper = filled(reply.result);
  if (paper)
    return { data: paper, isProof: false, type: text(paper.Type), person: text(paper['Person Name']) };
  const proof = filled(reply['image.jpg']);
  return proof && { data: proof, isProof: true, type: text(proof.DOC_TYPE), person: text(proof.NAME) };
}

const same = (one: string, other: string) => one.toLowerCase() === other.toLowerCase();

function check({ data, type, person }: Read, { DocumentTypeName }: ChecklistDocEntry): Reading {
  const { failDocType, invalidDoc, noNameMatch } = messages.subject;
  if (!type || !DocumentTypeName) return { fault: failDocType };
  if (!same(type, DocumentTypeName)) return { fault: invalidDoc };
  if (person && same(person, getEmployeeName())) return { data };
  return { data, question: noNameMatch };
}
