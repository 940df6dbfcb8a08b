// The candidate's record as the services write it: under names of their own, with flags and numbers now and then as texts,
// and null for what is empty.
import type { ApplicantRow } from '../../contracts/home';
import type { ApplicantInfo } from '../../contracts/session';
import { isYes } from '../../lib/flags';

export const offerStatuses = ['', 'Accepted', 'Rejected', 'Discussed', 'ConfirmLater'] as const;

/** The others differ from the record's own names by their first letter only. */
const renamed: Partial<Record<string, keyof ApplicantInfo>> = {
  FirstName: 'candidateFirstName',
  LastName: 'candidateLastName',
  JoiningDate: 'dateOfJoining',
  ProfilePic: 'applicantPhoto',
  StageID: 'stageId',
} satisfies Partial<Record<keyof ApplicantRow, keyof ApplicantInfo>>;

/** An answer that leaves these empty says nothing about them. */
const lasting: ReadonlySet<string> = new Set<keyof ApplicantInfo>([
  'candidateFirstName',
  'candidateLastName',
  'designation',
  'dateOfJoining',
  'isSalaryBreakupVisible',
  'isUploadAvailable',
  'stageId',
  'mServiceJWT',
]);

/** What a whole record does not mention is not so. */
export const unlessSaid: ApplicantInfo = {
  applicationStageStatus: '',
  offerStatus: '',
  isTraining: false,
  isStagingFlag: false,
  isOCREnabled: false,
  isGlobalClient: false,
  isDynamicForm: false,
};

export function inOrder(answer: object): ApplicantInfo {
  const fields = Object.entries(answer).map(([name, value]) => {
    const field = renamed[name] ?? name.charAt(0).toLowerCase() + name.slice(1);
    return [field, read(field, value)] as const;
  });
  return Object.fromEntries(
    fields.filter(([field, value]) => value || value === false || !lasting.has(field)),
  );
}

function read(field: string, value: unknown): unknown {
  const text = String(value ?? '').toLowerCase();
  if (field === 'offerStatus') return offerStatuses.find((status) => status.toLowerCase() === text) ?? '';
  if (text === '') return undefined;
  if (/^(is|show|requested)[A-Z]/.test(field)) return isYes(value);
  return /^stageId$|Timestamp$/.test(field) ? Number(value) : value;
}
