// The login screen's choice of language, for deployments that offer one.
import { html, render } from 'lit-html';
import { session } from '../../app/session';
import { chosenLanguage, translateText } from '../../app/translation';
import type { View } from '../../screen/view';
import {
  chooseLanguage,
  getMyLanguagePreference,
  updateLanguageOptions,
} from '../../service/languages/localisation';

/** The usual languages, until the service's own list has replaced them. */
const languages: readonly [value: string, label: string][] = [
  ['english', 'English'],
  ['arabic', 'عربى'],
  ['hindi', 'हिंदी'],
  ['kannada', 'ಕನ್ನಡ್'],
  ['tamil', 'தமிழ்'],
  ['gujarati', 'ગુજરાતી'],
  ['bengali', 'বাঙালি'],
  ['spanish', 'Español'],
  ['hebrew', 'עברית'],
  ['french', 'français'],
  ['portuguese', 'Português'],
  ['german', 'Deutsche'],
  ['marathi', 'मराठी'],
  ['russian', 'русский'],
  ['telugu', 'తెలుగు'],
  ['punjabi', 'ਪੰਜਾਬੀ'],
  ['malay', 'Malay'],
  ['chinese', '中文'],
  ['malayalam', 'മലയാളം'],
  ['japanese', '日本人'],
  ['turkish', 'Türk'],
  ['korean', '한국어'],
];

export function showLanguages(view: View): void {
  const place = view.find('.login_language');
  if (!place) return;
  const known = place.querySelector('select');
  if (known) {
    known.ariaLabel = translateText('Language');
    return;
  }
  const chosen = chosenLanguage();
  const select = html`<select id="SlLang" class="app_language_options_h" aria-label=${translateText('Language')}
    @pointerdown=${checkLanguageMaster} @keydown=${onKey} @change=${SlLangChange}>
    ${languages.map(([value, label]) => html`<option value=${value} ?selected=${value === chosen}>${label}</option>`)}
  </select>`;
  render(select, place);
  updateLanguageOptions();
}

/** Arrow keys choose every language on the way to the one that is meant. */
const walk = 600;
let byKeys = false;
let waiting: ReturnType<typeof setTimeout> | undefined;

function onKey(): void {
  byKeys = true;
}

function checkLanguageMaster(): void {
  byKeys = false;
  if (!session.languageMasterList) void getMyLanguagePreference();
}

function SlLangChange(event: Event): void {
  const { value } = event.target as HTMLSelectElement;
  clearTimeout(waiting);
  waiting = setTimeout(() => void chooseLanguage(value), byKeys ? walk : 0);
}
