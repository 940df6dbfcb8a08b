// Asks the app-version service, shortly after a start on a phone, for the newest version and for a message.
import { isOnline, showAlert } from '../../app/notices';
import { showPopup } from '../../app/popups';
import { session } from '../../app/session';
import { constants } from '../../config/constants';
import { deployment } from '../../config/deployment';
import { serviceAddress } from '../../config/urls';
import type { VersionReply } from '../../contracts/language';
import { device } from '../../device/device';
import { versionCompare } from '../../lib/versions';
import { communication } from '../wire/communication';
import { normaliseReply } from '../wire/normalise-reply';

interface Upgrade {
  Title: string;
  Message: string;
  /** 3: the prompt has no buttons; true: only the store's; false: also "later". */
  forceUpgrade: 3 | boolean;
  closebutton?: false;
}

/**
 * Both reply formats are reduced to this, so the steps after reading don't depend on the format.
 */
interface Published {
  version?: string;
  /** Blocks the application. */
  blockingNotice?: Upgrade;
  /** Is only shown. */
  message?: string;
}

/**
 * Keyed by the result of `versionCompare`. Against an installed 3.4.8, version 3.5.0 gives 2 and
 * 3.4.9 gives 1. A result without an entry, such as 0, shows no prompt.
 */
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
    closebutton: false,
  },
};

/** By default, the host of the live micro-services. */
function host(): string {
  const { versionService } = deployment;
  // The caller appends the path directly, so a configured host gets its slash here.
  return versionService ? `${versionService}/` : serviceAddress('liverec_live', '_baseurl', '');
}

export async function getVersionInfoAndMsg(): Promise<void> {
  if (!isOnline()) return;
  const system = session.device.android ? 1 : 2;
  let published: Published | undefined;
  await communication.GET({
    url: `${host()}velkfolvia/api/AppVersion/Get?appId=${constants.appID}&osId=${system}`,
    // Runs before the awaited request resolves. If it doesn't run, or the reply can't be used,
    // `published` stays undefined and the check ends without a prompt.
    successCallback: (reply: VersionReply) => {
      published = readReply(normaliseReply(reply));
    },
  });
  if (!published) return;
  // A blocking notice takes precedence over an update, and the versions are then not compared or
  // stored in the session.
  const upgrade = published.blockingNotice ?? updates[await compare(published.version)];
  if (upgrade) showPopup('upgradeApp', { ...upgrade });
  // Independent of the popup: a live entry with version 4.0.0 and an 'info' message shows the
  // mandatory update and the alert.
  if (published.message) showAlert({ text: published.message });
}

/** The service replies in a current and an older format. */
function readReply({ code, success, data }: VersionReply): Published | undefined {
  // An empty `os` list falls through to the older format.
  if (code === 1 && data?.os?.length) {
    const live = data.os[0]?.env?.find(({ envName }) => envName?.toLowerCase() === 'live');
    if (!live) return undefined;
    const { appVersion, isMessage, forcedOrInfo, message } = live;
    // 'forced' turns the message into a blocking notice, and any other non-empty value into an
    // alert. Without a value the message is dropped.
    const forced = forcedOrInfo === 'forced';
    return {
      version: appVersion,
      blockingNotice: blockingNotice(isMessage && forced, message),
      message: isMessage && forcedOrInfo && !forced ? message : undefined,
    };
  }
  // This format is read without a forced or info distinction, so its message always blocks.
  if (!success || !data) return undefined;
  return {
    version: session.device.iOS ? data.iOSVersion : data.androidVersion,
    blockingNotice: blockingNotice(data.isMessage, data.message),
  };
}

function blockingNotice(wanted: boolean | undefined, Message: string | undefined): Upgrade | undefined {
  return wanted && Message ? { Title: 'Alert', Message, forceUpgrade: 3 } : undefined;
}

async function compare(newest: string | undefined): Promise<number> {
  // A device that can't tell its version gives undefined and a failed query gives an empty string.
  // Both count as no update, and the session's version fields stay as they were.
  const installed = await device.installedVersion?.().catch(() => '');
  if (!newest || !installed) return 0;
  session.appLatestVersion = newest;
  session.appCurrentVersion = installed;
  session.appVersionResult = versionCompare(newest, installed);
  return session.appVersionResult;
}
