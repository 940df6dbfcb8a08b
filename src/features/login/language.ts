// The login screen's language menu, for deployments that offer several languages.
import { html, render } from 'lit-html';
import { session } from '../../app/session';
import { chosenLanguage, translateText } from '../../app/translation';
import type { View } from '../../screen/view';
import {
  chooseLanguage,
  getMyLanguagePreference,
  updateLanguageOptions,
} from '../../service/languages/localisation';

/** Shown until the service's list of languages is loaded. */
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

/**
 * Safe to call on every render. A view without a place for the menu is left alone, and a menu that
 * is already there only gets its label translated again, which keeps its options and the current
 * choice.
 */
export function showLanguages(view: View): void {
  const place = view.find('.login_language');
  if (!place) return;
  const existing = place.querySelector('select');
  if (existing) {
    existing.ariaLabel = translateText('Language');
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

/** Arrow keys select each language on the way to the wanted one, so loading waits for a pause. */
const keyboardDelay = 600;
/**
 * Tells which input device was used last: a key press on the menu sets it and a pointer press
 * clears it. A change event does not carry this itself.
 */
let isKeyboardUsed = false;
let changeTimer: ReturnType<typeof setTimeout> | undefined;

function onKey(): void {
  isKeyboardUsed = true;
}

/**
 * Runs when the menu is pressed, before a choice is made, and requests the list only while the
 * session has none.
 */
function checkLanguageMaster(): void {
  isKeyboardUsed = false;
  if (!session.languageMasterList) void getMyLanguagePreference();
}

/**
 * Each change cancels the one still waiting. Three arrow presses less than 600 ms apart therefore
 * load only the third language, while a choice made by pointer is applied with a delay of 0.
 */
function SlLangChange(event: Event): void {
  const { value } = event.target as HTMLSelectElement;
  clearTimeout(changeTimer);
  changeTimer = setTimeout(() => void chooseLanguage(value), isKeyboardUsed ? keyboardDelay : 0);
}
