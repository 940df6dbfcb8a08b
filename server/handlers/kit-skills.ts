// Qualifications, certificates, skills and languages of the candidates.
import type {
  SkillsRecords,
  Study,
  StudyTexts,
  skillsOperations,
  Trained,
} from '../../src/contracts/kit-skills';
import { type Call, type Handlers, Refusal } from '../call';
import type { Candidate } from '../data/candidates';
import { qualifications, specializationsOf, streamsOf, training } from '../data/education';
import { textOf } from '../data/master-rows';
import { citiesOf, statesOf } from '../data/places';
import { backgroundOf } from '../data/skills';
import { skillLevels, skillsMaster, yearsUntil } from '../data/skills-master';
import { entryOf } from '../data/store';
import { dayFirst, recordsOf, refused, valuesOf } from './kit-records';

/** The ids are unique across all candidates. */
const withIds = <Row extends object>({ id }: Candidate, rows: readonly Row[]) =>
  rows.map((row, index) => ({ ...row, id: `${id}${index + 1}` }));

/**
 * The four kinds of records share the plain field name "id", and the readers and handlers below
 * translate it to the names in the contract. Candidate 12 starts with the ids "121", "122" and so
 * on, while added rows are numbered from 901.
 */
const studies = recordsOf('id', (owner) => withIds(owner, backgroundOf(owner).qualifications));
const certificates = recordsOf('id', (owner) => withIds(owner, backgroundOf(owner).certificates));
const skills = recordsOf('id', (owner) => withIds(owner, backgroundOf(owner).skills));
const languages = recordsOf('id', (owner) => withIds(owner, backgroundOf(owner).languages));

const monthOf = (id: string) => textOf(skillsMaster.Month, id);

/**
 * Finds the texts for all ids of a qualification or certificate. Certificates pass their own lists
 * of qualifications, streams and specializations; the other lists are the same for both.
 */
const descriptionsOf = (
  study: Study,
  lists = { qualifications, streamsOf, specializationsOf },
): StudyTexts => ({
  QualificationDesc: textOf(lists.qualifications, study.QualificationID),
  StreamDesc: textOf(lists.streamsOf(study.QualificationID), study.StreamID),
  SpecializationDesc: textOf(lists.specializationsOf(study.StreamID), study.SpecializationID),
  UniversityDesc: textOf(skillsMaster.University, study.UniversityID),
  QualificationModeDesc: textOf(skillsMaster.QualficationMode, study.QualificationModeID),
  AddressCountryDesc: textOf(skillsMaster.Country, study.AddressCountryID),
  AddressStateDesc: textOf(statesOf(study.AddressCountryID), study.AddressStateID),
  AddressCityDesc: textOf(citiesOf(study.AddressCountryID, study.AddressStateID), study.AddressCityID),
  FromMonthDesc: monthOf(study.FromMonthID),
  ToMonthDesc: monthOf(study.ToMonthID),
  PassMonthDesc: monthOf(study.PassMonthID),
});

/**
 * Certificates are stored with the same field names as qualifications, so both can use
 * descriptionsOf. The contract has a prefix on them, which is added when reading: StreamID becomes
 * TrainStreamID.
 */
const withTrainPrefix = <Fields extends object>(fields: Fields) =>
  Object.fromEntries(
    Object.entries(fields).map(([name, value]) => [`Train${name}`, value]),
  ) as Trained<Fields>;

/**
 * The reverse, used when saving. Only the first "Train" in a name is removed, so every field
 * passed in should carry the prefix.
 */
const withoutTrainPrefix = (fields: Trained<Study>) =>
  Object.fromEntries(
    Object.entries(fields).map(([name, value]) => [name.replace('Train', ''), value]),
  ) as unknown as Study;

/**
 * The readers for each stage. They build the replies from the stored rows and add the texts at
 * that moment, so the records themselves hold only ids.
 */
const records: { [Stage in keyof SkillsRecords]: (call: Call) => SkillsRecords[Stage][] } = {
  QUALIFICATION: (call) =>
    studies
      .rows(call)
      .map(({ id, ...study }) => ({ QualificationDetailID: id, ...study, ...descriptionsOf(study) })),
  // The id and expiry date are taken out first, as they have their own names in the reply and must
  // not go through the prefixing. Certificates without an expiry date get "".
  TRAINING: (call) =>
    certificates.rows(call).map(({ id, expiry = '', ...study }) => ({
      TrainingCertificateDetailID: id,
      TrainExpiryDate: expiry,
      ...withTrainPrefix({ ...study, ...descriptionsOf(study, training) }),
    })),
  SKILLS: (call) =>
    skills.rows(call).map(({ id, ...skill }) => ({
      SkillsDetailID: id,
      ...skill,
      SkillLevelName: textOf(skillLevels, skill.SkillsLevel),
      LastUsedMonthDesc: monthOf(skill.LastUsedMonth),
    })),
  // The reply has the name of the language in place of its id.
  LANGUAGES: (call) =>
    languages.rows(call).map(({ id, LanguageID, ...flags }) => ({
      LanguageDetailID: id,
      LanguageDesc: textOf(skillsMaster.Language, LanguageID),
      ...flags,
    })),
};

/**
 * Uses the same readers as the replies, so a section counts as filled exactly when its list would
 * not be empty.
 */
export const hasRecords = (call: Call, stage: keyof SkillsRecords): boolean =>
  records[stage](call).length > 0;

export const skillsHandlers = {
  // The years depend on the time of the call, so they are added to each reply instead of being
  // part of the fixed lists.
  GetSkillsMaster: (_request, { now }) => ({ DataList: { ...skillsMaster, Year: yearsUntil(now) } }),
  GetCertificationStreamFromQualification: ({ QualificationID }) => ({
    DataList: training.streamsOf(QualificationID),
  }),
  GetCertificationSpecializationFromStream: ({ StreamID }) => ({
    DataList: training.specializationsOf(StreamID),
  }),
  GetSkillsAndQualificationsDetails({ Stage }, call) {
    // The stage comes from the request and may not have a reader. This is answered with a refusal
    // instead of failing on the call below.
    const read = entryOf(records, Stage);
    if (!read) throw new Refusal('Unknown record type');
    return { DataList: read(call) };
  },

  AddEditCandidateQualification(request, call) {
    const values = valuesOf(request);
    // The count and the uploaded document are not part of the record. The id is renamed because
    // the records are identified by "id".
    const { QualificationDetailID: id, CandidateQualificationCount, UploadedDocument, ...study } = values;
    return studies.save(call, { id, ...study });
  },
  DeleteCandidateQualification: ({ QualificationDetailID }, call) =>
    studies.remove(call, QualificationDetailID),

  AddUpdateTrainingAndCertificationDetails(request, call) {
    const { TrainingCertificateDetailID: id, ...values } = valuesOf(request);
    const { TrainUploadedDocument, TrainExpiryDate, ...study } = values;
    // TrainExpiryDate is handled separately, since it is stored as "expiry" and converted to
    // dd/mm/yyyy. An invalid date throws here, before anything is saved.
    const record = { id, ...withoutTrainPrefix(study), expiry: dayFirst(TrainExpiryDate) };
    return certificates.save(call, record);
  },
  DeleteTrainingAndCertificationDetails: ({ TrainingCertificateDetailID }, call) =>
    certificates.remove(call, TrainingCertificateDetailID),

  AddUpdateSkillsDetails(request, call) {
    const { SkillsDetailID: id, CandidateSkillsCount, ...skill } = valuesOf(request);
    // A name of only spaces is refused as well, although a valid name is stored as it was sent.
    if (!skill.SkillsName.trim()) return refused('Please enter the name of the skill');
    return skills.save(call, { id, ...skill });
  },
  DeleteSkillsDetails: ({ SkillsDetailID }, call) => skills.remove(call, SkillsDetailID),

  AddUpdateLanguagesDetails(request, call) {
    const { LanguageID, CanRead, CanWrite, CanSpeak, MotherTongue } = request;
    // An id without a name in the list is refused, which covers both an empty selection and an
    // unknown language.
    if (!textOf(skillsMaster.Language, LanguageID)) return refused('Please select a language');
    // The id "0" means that each request adds a row. Languages are changed by deleting and adding
    // them again.
    return languages.save(call, { id: '0', LanguageID, CanRead, CanWrite, CanSpeak, MotherTongue });
  },
  DeleteLanguagesDetails: ({ LanguageDetailID }, call) => languages.remove(call, LanguageDetailID),
} satisfies Handlers<typeof skillsOperations>;
