// Operations of the kit's skills and qualifications. The names are the service's own, including inconsistent
// ones.
import { type Deleted, deleted, type MasterRow, type Outcome, saved } from './kit';
import { classic, companyIdentity, kitBase, reads } from './operation';

export interface SkillsMaster {
  Country?: MasterRow[];
  Qualification?: MasterRow[];
  University?: MasterRow[];
  /** The id is the year. */
  Year?: MasterRow[];
  Month?: MasterRow[];
  CertificationQualification?: MasterRow[];
  QualficationMode?: MasterRow[];
  Language?: MasterRow[];
}

/** Years and months are calendar numbers. "0" means not selected. */
export interface Study {
  QualificationID: string;
  StreamID: string;
  SpecializationID: string;
  UniversityID: string;
  InstituteName: string;
  QualificationModeID: string;
  AddressCountryID: string;
  AddressStateID: string;
  AddressCityID: string;
  FromMonthID: string;
  FromYearID: string;
  ToMonthID: string;
  ToYearID: string;
  PassMonthID: string;
  PassYearID: string;
}

/** The texts that belong to the ids. */
export interface StudyTexts {
  QualificationDesc: string;
  StreamDesc: string;
  SpecializationDesc: string;
  UniversityDesc: string;
  QualificationModeDesc: string;
  AddressCountryDesc: string;
  AddressStateDesc: string;
  AddressCityDesc: string;
  FromMonthDesc: string;
  ToMonthDesc: string;
  PassMonthDesc: string;
}

/** Certificates have the same fields as qualifications, with the prefix "Train". */
export type Trained<Fields> = { [Name in keyof Fields & string as `Train${Name}`]: Fields[Name] };

export interface Qualification extends Study, StudyTexts {
  QualificationDetailID: string;
  Grade?: string;
}

export interface QualificationUpdate extends Study {
  /** "0" adds a qualification. */
  QualificationDetailID: string;
  CandidateQualificationCount: '';
  /** Configured forms only. */
  Grade?: string;
  UploadedDocument: '';
}

export interface Certificate extends Trained<Study & StudyTexts> {
  TrainingCertificateDetailID: string;
  /** dd/mm/yyyy, sometimes followed by a time. */
  TrainExpiryDate: string;
}

export interface CertificateUpdate extends Trained<Study> {
  /** "0" adds a certificate. */
  TrainingCertificateDetailID: string;
  TrainUploadedDocument: '';
  TrainExpiryDate: string;
  UpdatedBy: string;
}

interface SkillFields {
  /** "0" adds a skill. */
  SkillsDetailID: string;
  SkillsName: string;
  SkillsLevel: string;
  LastUsedMonth: string;
  LastUsedYear: string;
  FromMonth: string;
  FromYear: string;
  ToMonth: string;
  ToYear: string;
}

export interface Skill extends SkillFields {
  SkillLevelName: string;
  LastUsedMonthDesc: string;
}

export interface SkillUpdate extends SkillFields {
  CandidateSkillsCount: '0';
}

/** Empty if the form does not have this field. */
type Flag = boolean | '';

interface LanguageFlags {
  CanWrite: Flag;
  CanSpeak: Flag;
  CanRead: Flag;
  MotherTongue: Flag;
}

export interface Language extends LanguageFlags {
  LanguageDetailID: string;
  LanguageDesc: string;
}

/** Languages can only be added, not changed. */
export interface LanguageUpdate extends LanguageFlags {
  CandidateLanguageCountID: '1';
  LanguageID: string;
}

export interface SkillsRecords {
  QUALIFICATION: Qualification;
  TRAINING: Certificate;
  SKILLS: Skill;
  LANGUAGES: Language;
}

export const skillsOperations = {
  GetSkillsMaster: classic<object, SkillsMaster>(reads, kitBase, { identity: companyIdentity }),
  GetCertificationStreamFromQualification: classic<{ QualificationID: string }, MasterRow[]>(reads, kitBase, {
    identity: companyIdentity,
  }),
  GetCertificationSpecializationFromStream: classic<{ StreamID: string }, MasterRow[]>(reads, kitBase, {
    identity: companyIdentity,
  }),

  /** Returns the records of this stage. */
  GetSkillsAndQualificationsDetails: classic<
    { Stage: keyof SkillsRecords },
    SkillsRecords[keyof SkillsRecords][]
  >(reads, kitBase),

  AddEditCandidateQualification: classic<QualificationUpdate, Outcome[]>(saved, kitBase),
  DeleteCandidateQualification: classic<Deleted<'QualificationDetailID'>, Outcome[]>(deleted, kitBase),
  AddUpdateTrainingAndCertificationDetails: classic<CertificateUpdate, Outcome[]>(saved, kitBase),
  DeleteTrainingAndCertificationDetails: classic<
    Deleted<'TrainingCertificateDetailID'> & { TrainQualificationID: 0 },
    Outcome[]
  >(deleted, kitBase),
  AddUpdateSkillsDetails: classic<SkillUpdate, Outcome[]>(saved, kitBase),
  DeleteSkillsDetails: classic<Deleted<'SkillsDetailID'>, Outcome[]>(deleted, kitBase),
  AddUpdateLanguagesDetails: classic<LanguageUpdate, Outcome[]>(saved, kitBase),
  DeleteLanguagesDetails: classic<Deleted<'LanguageDetailID'> & { LanguageID: 0 }, Outcome[]>(
    deleted,
    kitBase,
  ),
};
