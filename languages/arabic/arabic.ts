// The Arabic language file: English texts as the screens write them, and what they become.
import { arabicAboutMe } from './about-me';
import { arabicApplicants } from './applicants';
import { arabicApplication } from './application';
import { arabicChat } from './chat';
import { arabicChoices } from './choices';
import { arabicCoordinates } from './coordinates';
import { arabicEmployer } from './employer';
import { arabicFamily } from './family';
import { arabicHome } from './home';
import { arabicHr } from './hr';
import { arabicIdentity } from './identity';
import { arabicKit } from './kit';
import { arabicLogin } from './login';
import { arabicNewCandidates } from './new-candidates';
import { arabicNotices } from './notices';
import { arabicOffer } from './offer';
import { arabicShell } from './shell';
import { arabicSkills } from './skills';
import { arabicSpokenLanguages } from './spoken-languages';

/**
 * Joins the section tables into one flat lookup from English text to Arabic. The spreads run in
 * order, so if two sections hold the same key, the later one silently wins, and moving a line can
 * change a translation. Keys are compared exactly: 'Joining date' from home and 'Joining Date'
 * from hr stay two entries. The entries are copied once, when the module loads.
 */
export const arabic: Record<string, string> = {
  ...arabicSpokenLanguages,
  ...arabicChoices,
  ...arabicAboutMe,
  ...arabicApplicants,
  ...arabicApplication,
  ...arabicCoordinates,
  ...arabicIdentity,
  ...arabicFamily,
  ...arabicSkills,
  ...arabicHr,
  ...arabicEmployer,
  ...arabicNewCandidates,
  ...arabicOffer,
  ...arabicNotices,
  ...arabicLogin,
  ...arabicHome,
  ...arabicShell,
  ...arabicKit,
  ...arabicChat,
};
