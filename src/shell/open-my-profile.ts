// The way to My Profile: the kit draws its sections from the company's configuration, which is read afresh first.
import { showAlert } from '../app/notices';
import { showLoader } from '../app/popups';
import { navigate } from '../app/router';
import { operate } from '../app/template-loader';
import { settings } from '../config/settings';

export async function openMyProfile(): Promise<void> {
  const open = () => navigate('myprofile');
  if (!settings.isDynamicProfileEnabled) return open();
  const loader = showLoader();
  const found = await operate('loadMyProfileConfig', open);
  loader.close();
  if (!found) showAlert('somethingwentwrong');
}
