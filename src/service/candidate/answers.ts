// Converts the services' different candidate records into the one form that screens read.
import type { ApplicantRow } from '../../contracts/home';
import type { ApplicantInfo } from '../../contracts/session';

export const offerStatuses = ['', 'Accepted', 'Rejected', 'Discussed', 'ConfirmLater'] as const;

/** The other fields differ only in the case of their first letter. */
const renamed: Partial<Record<string, keyof ApplicantInfo>> = {
  FirstName: 'candidateFirstName',
  LastName: 'candidateLastName',
  JoiningDate: 'dateOfJoining',
  ProfilePic: 'applicantPhoto',
  StageID: 'stageId',
} satisfies Partial<Record<keyof ApplicantRow, keyof ApplicantInfo>>;

/** For these fields, an empty value does not overwrite the last one. */
const ignoredWhenEmpty: ReadonlySet<string> = new Set<keyof ApplicantInfo>([
  'candidateFirstName',
  'candidateLastName',
  'designation',
  'dateOfJoining',
  'jobRole',
  'location',
  'applicantPhoto',
  'companyLogo',
  'welcomeMessage',
  'isSalaryBreakupVisible',
  'isUploadAvailable',
  'stageId',
  'mServiceJWT',
]);

/** The values of fields that a complete record leaves out. */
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
    fields.filter(([field, value]) => value || value === false || !ignoredWhenEmpty.has(field)),
  );
}

function readValue(field: string, value: unknown): unknown {
  if (field !== 'offerStatus') return value === '' ? undefined : value;
  const text = String(value).toLowerCase();
  return offerStatuses.find((status) => status.toLowerCase() === text) ?? '';
}
