/*
 * Defines the tab for education, skills, certificates and languages. Education and certificates
 * share one function, which builds fifteen fields from a prefix and a marker for the one field
 * that is mandatory in only one of them. Each of the two sections then adds a last field of its
 * own.
 */
import type { Field, Tab } from './tab';

/** "TrainQualificationModeID" has the same name in both sections. */
const study = (name: '' | 'Train', required: '*' | ''): Field[] => [
  ['ddl', `${name}QualificationID`, `${name ? 'Certificate' : 'Qualification'}*`],
  ['ddl', `${name}StreamID`, 'Stream'],
  ['ddl', `${name}SpecializationID`, 'Specialization'],
  ['ddl', 'TrainQualificationModeID', `Full or Part Time${required}`],
  ['txt', `${name}InstituteName`, 'School or Institute'],
  ['ddl', `${name}UniversityID`, 'University'],
  ['ddl', `${name}FromMonthID`, 'From Month'],
  ['ddl', `${name}FromYearID`, 'From Year*'],
  ['ddl', `${name}ToMonthID`, 'To Month'],
  ['ddl', `${name}ToYearID`, 'To Year*'],
  ['ddl', `${name}PassMonthID`, 'Month of the Exam'],
  ['ddl', `${name}PassYearID`, 'Year of the Exam'],
  ['ddl', `${name}AddressCountryID`, 'Country'],
  ['ddl', `${name}AddressStateID`, 'State'],
  ['ddl', `${name}AddressCityID`, 'City'],
];

/**
 * With an empty prefix, study() starts with "QualificationID" and the label "Qualification*". With
 * "Train", it starts with "TrainQualificationID" and "Certificate*". From and to years are
 * mandatory in both and for skills, while the months are optional everywhere. The names for skills
 * have no "ID" at the end, as in "FromMonth", so they can't be shared with study().
 */
export const skillsTab: Tab = {
  code: 'SkillsQua',
  title: 'Skills & Qualifications',
  sections: [
    {
      code: 'Qualification',
      title: 'Qualification',
      fields: [...study('', '*'), ['txt', 'Grade', 'Grade']],
    },
    {
      code: 'Skills',
      title: 'Skills',
      fields: [
        ['txt', 'SkillLevelName', 'Skill*'],
        ['ddl', 'SkillsLevel', 'Level'],
        ['ddl', 'FromMonth', 'From Month'],
        ['ddl', 'FromYear', 'From Year*'],
        ['ddl', 'ToMonth', 'To Month'],
        ['ddl', 'ToYear', 'To Year*'],
        ['ddl', 'LastUsedMonth', 'Last Used: Month'],
        ['ddl', 'LastUsedYear', 'Last Used: Year'],
      ],
    },
    {
      code: 'TrainingnCertification',
      title: 'Training & Certification',
      fields: [...study('Train', ''), ['date', 'TrainExpiryDate', 'Valid until']],
    },
    {
      code: 'Languages',
      title: 'Languages',
      fields: [
        ['ddl', 'LanguageDesc', 'Language*'],
        ['chk', 'CanRead', 'Can read it'],
        ['chk', 'CanWrite', 'Can write it'],
        ['chk', 'CanSpeak', 'Can speak it'],
        ['chk', 'MotherTongue', 'Mother tongue'],
      ],
    },
  ],
};
