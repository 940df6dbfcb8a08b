// Asks the app-version service, shortly after a start on a phone, for the newest version and for a message.
import { isOnline } from '../../app/notices';
import { showPopup } from '../../app/popups';
import { session } from '../../app/session';
import { constants } from '../../config/constants';
import { deployment } from '../../config/deployment';
import type { VersionReply } from '../../contracts/language';
import { device } from '../../device/device';
import { versionCompare } from '../../lib/versions';
import { communication } from '../wire/communication';

interface Upgrade {
  Title: string;
  Message: string;
  /** 3 leaves no way past the prompt, 4 and true only the store, false also "later". */
  forceUpgrade: 3 | 4 | boolean;
}

interface Published {
  version?: string;
  notice?: Upgrade;
}

const updates: Record<number, Upgrade> = {
  2: {
    Title: 'Mandatory Update',
    Message:
      'VelkHR added more features in the new version of the App. Please download the updated application to continue.',
    forceUpgrade: true,
  },
  1: {
    Title: 'App Update',
    Message: 'VelkHR added more features in the new version of the App. Please download the new Application.',
    forceUpgrade: false,
  },
};

export async function getVersionInfoAndMsg(): Promise<void> {
  if (!isOnline()) return;
  const system = session.device.android ? 1 : 2;
  let published: Published | undefined;
  await communication.GET({
    url: `${deployment.versionService}/velkfolvia/api/AppVersion/Get?appId=${constants.appID}&osId=${system}`,
    successCallback: (reply: VersionReply) => {
      published = readReply(reply);
    },
  });
  if (!published) return;
  const upgrade = published.notice ?? updates[await compare(published.version)];
  if (upgrade) showPopup('upgradeApp', { ...upgrade });
}

/** The service answers in a current and an older form. */
function readReply({ code, success, data }: VersionReply): Published | undefined {
  if (code === 1 && data?.os?.length) {
    const live = data.os[0]?.env.find(({ envName }) => envName.toLowerCase() === 'live');
    if (!live) return undefined;
    const { appVersion, isMessage, forcedOrInfo, message } = live;
    return {
      version: appVersion,
      notice: notice(isMessage && !!forcedOrInfo, message, forcedOrInfo === 'forced' ? 3 : 4),
    };
  }
  if (!success || !data) return undefined;
  return {
    version: session.device.iOS ? data.iOSVersion : data.androidVersion,
    notice: notice(data.isMessage, data.message, 3),
  };
}

function notice(wanted: boolean | undefined, Message: string | undefined, forceUpgrade: 3 | 4) {
  return wanted && Message ? { Title: 'Alert', Message, forceUpgrade } : undefined;
}

async function compare(newest: string | undefined): Promise<number> {
  const installed = await device.installedVersion?.().catch(() => '');
  if (!newest || !installed) return 0;
  session.appLatestVersion = newest;
  session.appCurrentVersion = installed;
  session.appVersionResult = versionCompare(newest, installed);
  return session.appVersionResult;
}
