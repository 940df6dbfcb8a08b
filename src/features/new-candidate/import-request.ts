// Builds the service's import request for one new candidate, and reads its reply.
import type { ImportCandidateReply, ImportCandidateRequest } from '../../contracts/new-candidates';
import { toIsoDate } from '../../kit/dates';
import { firstJsonRow } from '../../lib/texts';
import type { KycRecord } from './kyc-record';

/** The form's answers. They include a PAN instead of the Aadhaar number if the e-KYC returned one. */
export interface NewCandidate {
  RequisitionID: string;
  /** As shown in the list of titles. */
  Salutation: string;
  FirstName: string;
  LastName: string;
  MiddleName: string;
  /** The registration has no such field. */
  FatherName?: string;
  EmailId: string;
  AadharId?: string;
  PanNo?: string;
  MobileNo: string;
  DateOfBirth: string;
  Address: string;
}

export type Login = Pick<ImportCandidateRequest, 'ClientId' | 'UserId' | 'AuthToken' | 'Password'>;

export const tidy = (text = ''): string => text.trim().replace(/\s+/g, ' ');

/** The service knows only "Mr." and "Mrs.", from which it derives the gender. */
const forWomen = /\bM(r?s|iss|x)\b/i;
const forMen = /\bMr\b/i;

/** Titles for either gender, such as "Dr.", are offered once for women and once for men. */
export const titlesForBoth = (titles: readonly { SalutationName: string }[] = []) =>
  titles.flatMap((title) => {
    const { SalutationName: name } = title;
    if (!name) return [];
    if (forWomen.test(name) || forMen.test(name)) return [title];
    return ['Ms.', 'Mr.'].map((known) => ({ SalutationName: `${name} (${known})` }));
  });

export function buildImportRequest(
  login: Login,
  candidate: NewCandidate,
  kyc?: KycRecord,
): ImportCandidateRequest {
  const isWoman = forWomen.test(candidate.Salutation);
  return {
    ClientId: login.ClientId,
    UserId: login.UserId,
    AuthToken: login.AuthToken,
    Password: login.Password,
    ReferenceCode: candidate.RequisitionID,
    Note: '',
    TotalCount: '1',
    CandidateData: [
      {
        SrNo: '1',
        CandidateCode: '1',
        PersonnelData: [
          {
            Salutation: isWoman ? 'Mrs.' : 'Mr.',
            Gender: isWoman ? 'Female' : 'Male',
            FirstName: tidy(candidate.FirstName),
            MiddleName: tidy(candidate.MiddleName),
            LastName: tidy(candidate.LastName),
            ...(candidate.FatherName !== undefined && { FatherName: tidy(candidate.FatherName) }),
            MobileNo: candidate.MobileNo,
            DateOfBirth: toIsoDate(candidate.DateOfBirth),
            MaritalStatus: '',
            PanNo: candidate.PanNo ?? '',
            PresentAddress1: '',
            PresentCity: '',
            PermanentAddress1: candidate.Address.trim(),
            ...(kyc?.city && { PermanentCity: kyc.city }),
            EmailId: candidate.EmailId,
            ResumeSummary: '',
            ResumeSummaryFileType: '',
            CoverLetterSummary: null,
            CoverLetterSummaryFileType: null,
            SourcingDetails: kyc ? 'Aadhaar' : 'VelkHR',
            SourcingType: 'Do not make duplicate entry',
            Handicapped: 'False',
            HandicappedDetails: '',
            BloodGroup: '',
            CTC: '',
            PrefferedLocation: '',
            AadharId: candidate.AadharId ?? '',
          },
        ],
        Qualifications: [{ Qdetails: [noQualification] }],
        EmploymentHistory: [{ Experienced: '', EHDetails: [noEmployment] }],
      },
    ],
  };
}

const noQualification = {
  Category: null,
  Stream: '',
  Specialization: null,
  SchoolCollegeName: '',
  YearOfPassing: null,
  Marks: null,
  Grade: null,
  HighestQualification: 'false',
  FullOrPartTime: 'false',
};

const noEmployment = {
  Organization: '',
  FromPeriod: null,
  ToPeriod: null,
  Designation: '',
  RoleResponsibility: null,
  ReasonForSeparation: null,
};

export interface Imported {
  /** The service's ID for the new candidate. */
  code?: string;
  text: string;
}

export function readImportReply({ JobData = '', Message = '' }: ImportCandidateReply): Imported {
  const row = firstJsonRow<JobRow>(JobData);
  return { code: row.candidatecode ? String(row.candidatecode) : undefined, text: row.Message || Message };
}

interface JobRow {
  candidatecode?: string | number;
  Message?: string;
}
