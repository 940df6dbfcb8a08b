// Text recognition: what an outside service reads from papers that HR needs and from proofs of identity.
import { type PopupOptions, showSecondPopup } from '../../app/popups';
import { deployment } from '../../config/deployment';
import { messages, type SubjectKey, type TitleKey } from '../../config/messages';
import { settings } from '../../config/settings';
import { urls } from '../../config/urls';
import type { ChecklistDocEntry } from '../../service/candidate/checklist';
import { candidate } from '../../service/candidate/record';
import { getEmployeeName } from '../../service/session/identity';
import { outside } from '../../service/wire/outside';

export interface Reading {
  /** What was read; it travels on with the file. */
  data?: object;
  /** Why this document is not taken. */
  fault?: string;
}

interface Read {
  data: object;
  type?: string;
  person?: string;
}

/** "stop" when the user would rather not send the document. */
export async function readDocument(file: File, entry: ChecklistDocEntry): Promise<Reading | 'stop'> {
  const category = entry.CategoryType.toLowerCase();
  const isOn = candidate().isOCREnabled && settings.isOCREnabled && !!urls.baseUrls.ocr;
  if (!isOn || (category !== 'hr' && category !== 'kyc')) return {};
  let failed = false;
  const options = {
    loader: false,
    offline: () => {
      failed = true;
    },
    failed: () => {
      failed = true;
    },
  };
  const { ocrCustomerKey: customer_key } = deployment;
  const reply =
    category === 'hr'
      ? await outside('ScanHrDocument', { customer_key, document: file }, options)
      : await outside('ScanKycDocument', { customer_key, 'image.jpg': file }, options);
  const read = readReply(reply ?? {});
  if (!read) {
    const goOn = failed ? ask('docScanErr', 'ohSnapTitle') : ask('notScanDocUpload', 'alert');
    return (await goOn) ? {} : 'stop';
  }
  return settings.isOcrValidationEnabled ? check(read, entry) : { data: read.data };
}

type Reply = { result?: Record<string, unknown>; 'image.jpg'?: Record<string, unknown> };

const filled = (record?: Record<string, unknown>) =>
  record && Object.keys(record).length ? record : undefined;
const text = (value: unknown) => (typeof value === 'string' ? value : undefined);

/** The fields have other names for papers and for proofs of identity. */
function readReply(reply: Reply): Read | undefined {
  const paper = filled(reply.result);
  if (paper) return { data: paper, type: text(paper.Type), person: text(paper['Person Name']) };
  const proof = filled(reply['image.jpg']);
  return proof && { data: proof, type: text(proof.DOC_TYPE), person: text(proof.NAME) };
}

const same = (one: string, other: string) => one.toLowerCase() === other.toLowerCase();

async function check(
  { data, type, person }: Read,
  { DocumentTypeName }: ChecklistDocEntry,
): Promise<Reading | 'stop'> {
  const { failDocType, invalidDoc } = messages.subject;
  if (!type || !DocumentTypeName) return { fault: failDocType };
  if (!same(type, DocumentTypeName)) return { fault: invalidDoc };
  if (person && same(person, getEmployeeName())) return { data };
  return (await ask('noNameMatch', 'ohSnapTitle')) ? { data } : 'stop';
}

/** Leaving the question in any other way than by "Yes" is a no. */
function ask(subject: SubjectKey, title: TitleKey): Promise<boolean> {
  return new Promise((resolve) => {
    const options: PopupOptions = {
      title: messages.title[title],
      message: messages.subject[subject],
      callBack: () => resolve(true),
    };
    // "Yes" closes first and answers then.
    showSecondPopup('confirm', options).view.onceClosed(() => setTimeout(() => resolve(false)));
  });
}
