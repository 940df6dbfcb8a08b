// Loads the language file for companies that ask for some details in a second language.
import { session } from '../../app/session';
import { downloadLanguageFile } from '../../service/languages/language-files';
import { languageCode } from '../../service/languages/language-in-use';
import { currentJob, jobSettings, recruitmentCall } from '../../service/wire/recruitment';

let language = '';
export const secondLanguageCode = (): string | undefined => languageCode(language);

let currentLoad: { company: string; done: Promise<unknown> } | undefined;

/** How long the details wait for the file. Without it, the labels are in English. */
const patience = 5000;

/** Called as soon as the application opens, so that the file is ready for the details. */
export function loadSecondLanguage(): Promise<unknown> {
  const { subscriptionName: company } = currentJob();
  if (!jobSettings().isMultilingual) return Promise.resolve();
  if (currentLoad?.company !== company) {
    const timeout = new Promise((resolve) => setTimeout(resolve, patience));
    currentLoad = { company, done: Promise.race([fetchFile(company), timeout]) };
  }
  return currentLoad.done;
}

/** If the file cannot be loaded, the next visit to the details tries again. */
async function fetchFile(subscriptionName: string): Promise<void> {
  // Another company's job may have been open before.
  session.secondarylanguageText = undefined;
  const reply = await recruitmentCall('GetSecondaryLanguage', { subscriptionName }, { loader: false });
  const { languageFileURL: fileURL, shortName = '' } = reply?.data ?? {};
  let isLoaded = false;
  const callbackMethod = () => {
    isLoaded = true;
  };
  const file = { fileURL, language: shortName, fileName: `languageFile${shortName}`, callbackMethod };
  if (fileURL) await downloadLanguageFile(file, true);
  language = isLoaded ? shortName : '';
  if (!isLoaded) currentLoad = undefined;
}
