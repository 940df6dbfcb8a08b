// A company may ask some details in a second language too. Its file names them in that language.
import { downloadLanguageFile } from '../../service/languages/language-files';
import { languageCode } from '../../service/languages/language-in-use';
import { currentJob, jobSettings, recruitmentCall } from '../../service/wire/recruitment';

let language = '';
export const secondLanguageCode = (): string | undefined => languageCode(language);

let loading: { company: string; done: Promise<void> } | undefined;

/** Asked for as soon as the application opens, so that the details need not wait for it. */
export function loadSecondLanguage(): Promise<void> {
  const { subscriptionName: company } = currentJob();
  if (!jobSettings().isMultilingual) return Promise.resolve();
  if (loading?.company !== company) loading = { company, done: fetchFile(company) };
  return loading.done;
}

/** Without the file the labels are the English ones, until the details are opened again. */
async function fetchFile(subscriptionName: string): Promise<void> {
  const reply = await recruitmentCall('GetSecondaryLanguage', { subscriptionName }, { loader: false });
  const { languageFileURL: fileURL, shortName = '' } = reply?.data ?? {};
  let isHere = false;
  const callbackMethod = () => {
    isHere = true;
  };
  const file = { fileURL, language: shortName, fileName: `languageFile${shortName}`, callbackMethod };
  if (fileURL) await downloadLanguageFile(file, true);
  language = isHere ? shortName : '';
  if (!isHere) loading = undefined;
}
