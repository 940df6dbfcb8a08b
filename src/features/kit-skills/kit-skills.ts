// The section of qualifications, skills, certificates and languages.
import { section } from '../../kit/section';
import { certificate } from './certificates';
import { language } from './languages';
import { qualification } from './qualifications';
import { skill } from './skills';

// Each kind stands here twice, once in `kinds` and once in a tab of its own in `fixedTabs`. The
// two lists are written separately, so a kind added to one does not appear in the other.
section({
  code: 'SkillsQua',
  page: 'skillsQualifications',
  hrPage: 'cp_skillsQualifications',
  kinds: [qualification, skill, certificate, language],
  fixedTabs: [
    { caption: 'Qualification', key: 'qualification_tab', kinds: [qualification] },
    { caption: 'Skills', key: 'skills_tab', kinds: [skill] },
    { caption: 'Certificates', key: 'certificates_tab', kinds: [certificate] },
    { caption: 'Languages', key: 'languages_tab', kinds: [language] },
  ],
});
