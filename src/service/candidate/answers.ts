// The services write the candidate's record under names of their own. Here it gets the one form that screens read.
import type { ApplicantRow } from '../../contracts/home';
import type { ApplicantInfo } from '../../contracts/session';

export const offerStatuses = ['', 'Accepted', 'Rejected', 'Discussed', 'ConfirmLater'] as const;

/** All others differ by their first letter only. */
const renamed: Partial<Record<string, keyof ApplicantInfo>> = {
  FirstName: 'candidateFirstName',
  LastName: 'candidateLastName',
  JoiningDate: 'dateOfJoining',
  ProfilePic: 'applicantPhoto',
  StageID: 'stageId',
} satisfies Partial<Record<keyof ApplicantRow, keyof ApplicantInfo>>;

/** An empty value leaves the earlier one in place. */
const keptWhenEmpty: ReadonlySet<string> = new Set<keyof ApplicantInfo>([
  'candidateFirstName',
  'candidateLastName',
  'designation',
  'dateOfJoining',
  'isSalaryBreakupVisible',
  'isUploadAvailable',
  'stageId',
  'mServiceJWT',
]);

/** What a complete record means by leaving these out. */
const defaults: ApplicantInfo = {
  applicationStageStatus: '',
  offerStatus: '',
  isTraining: false,
  isStagingFlag: false,
  isOCREnabled: false,
  isGlobalClient: false,
  isDynamicForm: false,
};

export function readRecord(record: ApplicantInfo): ApplicantInfo {
  return Object.keys(record).length ? readFields({ ...defaults, ...record }) : {};
}

export function readFields(answer: object): ApplicantInfo {
  const fields = Object.entries(answer).map(([name, value]) => {
    const field = renamed[name] ?? name.charAt(0).toLowerCase() + name.slice(1);
    return [field, readValue(field, value)] as const;
  });
  return Object.fromEntries(
    fields.filter(([field, value]) => value || value === false || !keptWhenEmpty.has(field)),
  );
}

function readValue(field: string, value: unknown): unknown {
  if (field !== 'offerStatus') return value === '' ? undefined : value;
  const text = String(value).toLowerCase();
  return offerStatuses.find((status) => status.toLowerCase() === text) ?? '';
}
