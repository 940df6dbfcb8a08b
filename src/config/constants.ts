// Constants that several screens share.
import { deployment } from './deployment';

export const constants = {
  /** The id of this application in the service. */
  appID: 2,

  camera: {
    destinationType: { DATA_URL: 0, FILE_URI: 1, NATIVE_URI: 2 },
    encodingType: { JPEG: 0, PNG: 1 },
    mediaType: { PICTURE: 0, VIDEO: 1, ALLMEDIA: 2 },
    sourceType: { PHOTOLIBRARY: 0, CAMERA: 1, SAVEDPHOTOALBUM: 2 },
    popoverArrowDirection: { ARROW_UP: 1, ARROW_DOWN: 2, ARROW_LEFT: 4, ARROW_RIGHT: 8, ARROW_ANY: 15 },
    direction: { BACK: 0, FRONT: 1 },
  },

  ToastMessageStyling: {
    opacity: 0.7,
    backgroundColor: '#000000',
    textColor: '#FFFFFF',
    textSize: 17.5,
    cornerRadius: 16,
    horizontalPadding: 20,
    verticalPadding: 16,
  },

  google_analytics: { ACCOUNT_KEY: deployment.analyticsAccountId },
  employee_role: { EMPLOYEE: 0, MANAGER: 1, ADMIN: 2 },

  months: options('Jan Feb Mar Apr May Jun Jul Aug Sep Oct Nov Dec'.split(' ')),
  qualificationMode: options(['Full time', 'Part time']),
  skillLevel: options(['Beginner', 'Intermediate', 'Expert']),

  /** Icon classes of the joining kit's tabs, by field code. */
  myProfileIcons: {
    AboutMe: 'about_me',
    Coordinate: 'my_coordintaes',
    IdProof: 'identity_proofs',
    SkillsQua: 'skills_qualification',
    Family: 'family',
    EmpHistory: 'employment_history',
    BankDetail: 'back_detail',
  } as Record<string, string>,

  /** Seconds before the user can request another one-time password. */
  resendOtpCountdownTimer: 60,

  /** The CSS class of the body for each language. English has none. */
  languageArray: [
    { language: 'marathi', class: 'marathi_ml' },
    { language: 'german', class: 'ger_ml' },
    { language: 'portuguese', class: 'por_ml' },
    { language: 'french', class: 'fr_ml' },
    { language: 'hebrew', class: 'hebrew_ml' },
    { language: 'spanish', class: 'spanish_ml' },
    { language: 'bengali', class: 'bengali_ml' },
    { language: 'gujarati', class: 'guj_ml' },
    { language: 'tamil', class: 'tamil_ml' },
    { language: 'kannada', class: 'kannada_ml' },
    { language: 'hindi', class: 'hindi_ml' },
    { language: 'arabic', class: 'ar_ml' },
    { language: 'russian', class: 'russian_ml' },
    { language: 'telugu', class: 'telugu_ml' },
    { language: 'punjabi', class: 'punjabi_ml' },
    { language: 'malay', class: 'malay_ml' },
    { language: 'malayalam', class: 'malayalam_ml' },
    { language: 'japanese', class: 'japanese_ml' },
  ],
};

/** Select options with ids from "1". The services expect strings. */
function options(texts: string[]): { id: string; val: string }[] {
  return texts.map((val, index) => ({ id: String(index + 1), val }));
}
