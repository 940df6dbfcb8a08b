// Opens My Profile once the company's configuration of the joining kit is known.
import { showAlert } from '../app/notices';
import { showLoader } from '../app/popups';
import { navigate } from '../app/router';
import { callOperation } from '../app/template-loader';
import { settings } from '../config/settings';

export async function openMyProfile(): Promise<void> {
  const open = () => navigate('myprofile');
  if (!settings.isDynamicProfileEnabled) return open();
  const loader = showLoader();
  const isLoaded = await callOperation('loadMyProfileConfig', open);
  loader.close();
  if (!isLoaded) showAlert('somethingwentwrong');
}
