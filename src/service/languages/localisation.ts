// The choice of a language: fetches the available ones, applies a choice and reports it to the service. It is loaded on
// demand; what every start needs is in `language-in-use`.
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
  type LanguageFileOptions,
  renewLanguageFile,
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

/** Shows the stored list first, and fetches a new one if there is none or it is stale. With `loader`, the user waits. */
export async function getMyLanguagePreference(loader = false): Promise<void> {
  const { master, timeStamp } = storedMaster();
  if (master) {
    session.languageMasterList = master;
    updateLanguageOptions();
  }
  // The device's clock may have been ahead when the list was stored.
  if (!master || (timeStamp && Math.abs(Date.now() - timeStamp) > masterAge))
    await fetchLanguageMaster(loader);
}

function storedMaster(): StoredMaster {
  try {
    return JSON.parse(deviceStorage.getItem('app-lang-master') ?? '{}') ?? {};
  } catch {
    return {};
  }
}

async function fetchLanguageMaster(loader: boolean): Promise<void> {
  const reply = await micro(
    'GetPreference',
    { appID: String(constants.appID), ...thisDevice() },
    {
      loader,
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

/** Reports the device's choice to the service. */
export function updateMyLanguagePreference(appLanguageId: string | number): void {
  if (!isOnline()) return;
  void communication.POST({
    url: serviceAddress('liverec_live', '_baseurl', 'common/api/v1/Language/UpdatePreference'),
    data: JSON.stringify({ appLanguageId, ...thisDevice() }),
    beforeSend: setMicroServiceHeader,
  });
}

/** Applies the chosen language after a start, and fills every language select on the screen. */
export function updateLanguageOptions(): void {
  const language = chosenLanguage();
  if (!session.languageText) {
    if (isOnDevice(language)) void createReadLanguageFile({ language, callbackMethod: showInLanguage });
    else if (useStoredLanguageFile()) showInLanguage();
  }
  const rows = session.languageMasterList ?? [];
  if (!rows.length) return;
  const chosen = rows.find(({ ShortName }) => ShortName === language);
  // If the storage is full, it keeps the choice but not the texts.
  const isLost = !session.languageText && language !== 'english';
  if (chosen) void (isLost ? chooseLanguage(language) : renewLanguageFile(fileOf(chosen)));
  for (const select of findAll<HTMLSelectElement>('select.app_language_options_h')) {
    select.replaceChildren(...rows.map(languageOption));
    select.value = language;
  }
}

const fileOf = ({ ShortName, languageFileURL, UpdatedDate }: LanguageRow): LanguageFileOptions => ({
  language: ShortName,
  fileURL: languageFileURL,
  updated: UpdatedDate,
});

function languageOption({ ShortName, Name, languageFileURL, AppLanguageId, UpdatedDate }: LanguageRow) {
  const option = document.createElement('option');
  option.value = ShortName;
  option.text = Name;
  option.dataset.languageUrl = languageFileURL;
  option.dataset.languageAppId = String(AppLanguageId);
  option.dataset.languageUpdatedDateTime = UpdatedDate;
  return option;
}

/** Runs when the user selects a language. It is only applied once its texts have been loaded. */
export async function chooseLanguage(language: string): Promise<void> {
  settings.language = language;
  const prevSelectedLang = session.languageText ? chosenLanguage() : 'english';
  if (!session.languageMasterList) await getMyLanguagePreference(true);
  const row = session.languageMasterList?.find((one) => one.ShortName === language);
  const file: LanguageFileOptions = {
    ...(row ? fileOf(row) : { language }),
    prevSelectedLang,
    callbackMethod: () => {
      deviceStorage.setItem('app-lang', language);
      showInLanguage();
      if (row) updateMyLanguagePreference(row.AppLanguageId);
    },
  };
  if (!isOnDevice(language)) return downloadLanguageFile(file);
  await createReadLanguageFile(file);
  await renewLanguageFile(file);
}

/** Redraws header, menu and page in the new language. */
function showInLanguage(): void {
  const page = sessionVars.currentPage ?? '';
  applyLanguageClasses();
  for (const shown of [App.pages.menu, App.pages.header, App.views[page] ?? App.pages[page]]) shown?.render();
  updates[page]?.();
  selectLanguage(chosenLanguage());
}
