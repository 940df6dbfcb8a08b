// Login with a company code and a four-digit quick PIN, which is tied to this device.
import { showAlert } from '../../app/notices';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { currentUser } from '../../app/user';
import type { PinDevice } from '../../contracts/login';
import { device } from '../../device/device';
import { installationId } from '../../device/installation';
import { inputValue } from '../../screen/dom';
import type { View } from '../../screen/view';
import { getDeviceInformation } from '../../service/wire/analytics';
import { micro } from '../../service/wire/frames';
import { isRefusal } from '../../service/wire/http';
import { setServerUrl } from '../../service/wire/servers';
import { fieldValue, markEmptyFields } from './fields';
import { type PinEntry, pressedKey, showDots } from './pin-entry';
import { beginCandidateSession, getApplicantInfoMser } from './session-set-up';

declare module '../../app/session' {
  interface SessionVars {
    /** Whether a quick PIN is being set for the first time or reset. */
    qpConfig?: { mode?: 'set' | 'reset' };
    /** The company code, passed on to the screen where a quick PIN is chosen. */
    subsCode?: string;
  }
}

/** Company code and PIN do not identify the applicant, so the device ID has to be unique. */
export function pinDevice(): PinDevice {
  const { manufacturer, platform } = getDeviceInformation();
  return {
    deviceId: device.information?.uuid || installationId(),
    deviceManufacturerName: manufacturer,
    deviceOS: platform,
  };
}

export function pressKey(view: View, pin: PinEntry, event: Event): void {
  const key = pressedKey(event);
  if (key === 'login') return void loginWithQP(view, pin);
  if (key === 'back_space') pin.remove();
  else if (key) pin.add(key);
  showDots(view, 'qp_container_h', pin.value);
}

export async function loginWithQP(view: View, pin: PinEntry): Promise<void> {
  const subscriptionName = fieldValue(view, 'subscriptioncode');
  const quickPin = pin.value;
  if (!subscriptionName) {
    showAlert('qpCompanyCode');
    return markEmptyFields(view);
  }
  if (!quickPin) return void showAlert('qpEnter');
  sessionVars.SubscriptionName = subscriptionName;
  setServerUrl();
  const reply = await micro(
    'LoginWithQuickPin',
    {
      subscriptionName,
      ...pinDevice(),
      deviceOSVersion: getDeviceInformation().version,
      source: 'mobile',
      quickPin,
    },
    {
      view,
      offline: () => showAlert('netErr'),
      failed(error) {
        if (!isRefusal(error)) return void showAlert('somethingwentwrong');
        pin.reject();
        showAlert(error.reason ? { text: error.reason } : 'qpLoginFail');
      },
    },
  );
  if (!reply?.data) return;
  const { authToken, obApplicantId, refreshToken } = reply.data;
  beginCandidateSession({
    SubscriptionName: subscriptionName,
    ApplicantId: String(obApplicantId),
    AuthToken: authToken,
  });
  if (refreshToken) currentUser()?.set('mServiceJWT', refreshToken);
  await getApplicantInfoMser();
}

export function openSetQpForm(view: View, mode: 'set' | 'reset'): void {
  sessionVars.qpConfig = { mode };
  sessionVars.subsCode = inputValue('#subscriptioncode', view.el);
  navigate('setQp');
}
