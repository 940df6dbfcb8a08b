// The user's language: the list to choose from, the device's choice at the service, and what a choice changes.
// Loaded on demand; `language-in-use` is the part that every start needs.
import { App } from '../../app/app';
import { isOnline, showAlert } from '../../app/notices';
import { updates } from '../../app/pages';
import { session, sessionVars } from '../../app/session';
import { chosenLanguage } from '../../app/translation';
import { constants } from '../../config/constants';
import { settings } from '../../config/settings';
import { serviceAddress } from '../../config/urls';
import type { LanguageRow } from '../../contracts/language';
import { device } from '../../device/device';
import { deviceStorage } from '../../device/storage';
import { findAll } from '../../screen/dom';
import { communication, setMicroServiceHeader } from '../wire/communication';
import { micro } from '../wire/frames';
import {
  createReadLanguageFile,
  downloadLanguageFile,
  isOnDevice,
  keepLanguage,
  type LanguageFileOptions,
  selectLanguage,
} from './language-files';
import { applyLanguageClasses, useStoredLanguageFile } from './language-in-use';

const masterAge = 3 * 24 * 60 * 60 * 1000;

interface StoredMaster {
  master?: LanguageRow[];
  timeStamp?: number;
}

function thisDevice() {
  const { uuid, platform, manufacturer } = device.information ?? {};
  return {
    deviceID: uuid || 'none',
    deviceOS: platform || 'android',
    deviceManufacturer: manufacturer || 'none',
  };
}

/** Shows the stored list at once, and asks the service where there is none or an old one. */
export async function getMyLanguagePreference(): Promise<void> {
  const { master, timeStamp } = storedMaster();
  if (master) {
    session.languageMasterList = master;
    updateLanguageOptions();
  }
  if (!master || (timeStamp && Date.now() - timeStamp > masterAge)) await fetchLanguageMaster();
}

function storedMaster(): StoredMaster {
  try {
    return JSON.parse(deviceStorage.getItem('app-lang-master') ?? '{}') ?? {};
  } catch {
    return {};
  }
}

async function fetchLanguageMaster(): Promise<void> {
  const reply = await micro(
    'GetPreference',
    { appID: String(constants.appID), ...thisDevice() },
    {
      loader: false,
      offline: () => showAlert('networkError', {}, 'ohSnapTitle'),
      failed: (error) => console.error('ERROR: LANGUAGE MASTER: ', error.status),
    },
  );
  if (!reply) return;
  const { languageMasters = [], myPreference = [] } = reply.data ?? {};
  const preference = myPreference[0];
  if (preference) {
    session.userPreferenceLanguage = preference;
    deviceStorage.setItem('app-lang-pref', JSON.stringify(preference));
  }
  if (!languageMasters.length) return;
  session.languageMasterList = languageMasters;
  deviceStorage.setItem(
    'app-lang-master',
    JSON.stringify({ master: languageMasters, timeStamp: Date.now() }),
  );
  updateLanguageOptions();
}

/** Tells the service the device's choice; nothing depends on the answer. */
export function updateMyLanguagePreference(appLanguageId: string | number): void {
  if (!isOnline()) return;
  void communication.POST({
    url: serviceAddress('liverec_live', '_baseurl', 'common/api/v1/Language/UpdatePreference'),
    data: JSON.stringify({ appLanguageId, ...thisDevice() }),
    beforeSend: setMicroServiceHeader,
  });
}

/** Takes up the chosen language after a start, and fills every language select of the screen. */
export function updateLanguageOptions(): void {
  const language = chosenLanguage();
  if (!session.languageText) {
    if (isOnDevice(language)) void createReadLanguageFile({ language, callbackMethod: showInLanguage });
    else if (useStoredLanguageFile()) showInLanguage();
  }
  const rows = session.languageMasterList ?? [];
  if (!rows.length) return;
  for (const select of findAll<HTMLSelectElement>('select.app_language_options_h')) {
    select.replaceChildren(...rows.map(languageOption));
    select.value = language;
  }
}

function languageOption({ ShortName, Name, languageFileURL, AppLanguageId, UpdatedDate }: LanguageRow) {
  const option = document.createElement('option');
  option.value = ShortName;
  option.text = Name;
  option.dataset.languageUrl = languageFileURL;
  option.dataset.languageAppId = String(AppLanguageId);
  option.dataset.languageUpdatedDateTime = UpdatedDate;
  return option;
}

/** What a change of the login screen's select does: the choice holds once its texts are there. */
export async function chooseLanguage(language: string): Promise<void> {
  settings.language = language;
  const prevSelectedLang = chosenLanguage();
  if (!session.languageMasterList) await getMyLanguagePreference();
  const row = session.languageMasterList?.find((one) => one.ShortName === language);
  if (!row) return keepLanguage(prevSelectedLang);
  const file: LanguageFileOptions = {
    language,
    prevSelectedLang,
    fileURL: row.languageFileURL,
    callbackMethod: () => {
      deviceStorage.setItem('app-lang', language);
      showInLanguage();
      updateMyLanguagePreference(row.AppLanguageId);
    },
  };
  if (isOnDevice(language)) await createReadLanguageFile(file);
  else await downloadLanguageFile(file);
}

/** Draws everything that shows anew, in the language whose texts have just been loaded. Typed texts stay. */
function showInLanguage(): void {
  const page = sessionVars.currentPage ?? '';
  applyLanguageClasses();
  for (const shown of [App.pages.menu, App.pages.header, App.views[page] ?? App.pages[page]]) shown?.render();
  updates[page]?.();
  selectLanguage(chosenLanguage());
}
