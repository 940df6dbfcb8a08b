// Video e-KYC: a component on the phone records the person and a document, then the gateway returns their data.
import { showAlert } from '../../app/notices';
import { serverTime } from '../../app/session';
import { translateText } from '../../app/translation';
import { deployment } from '../../config/deployment';
import { messages } from '../../config/messages';
import { settings } from '../../config/settings';
import type { VideoIdentity, VideoKycReply, VideoKycRequest } from '../../contracts/kyc';
import { device } from '../../device/device';
import { base64ToBytes } from '../../lib/base64';
import { sha256Hex } from '../../lib/ciphers';
import { parseWithoutNulls } from '../../lib/texts';
import type { View } from '../../screen/view';
import { explainIfDenied } from '../../service/phone/permissions';
import { outside } from '../../service/wire/outside';
import { genderOf, type KycRecord, openCandidateForm } from './kyc-record';

const { clientCode, apiKey, salt } = deployment.videoKyc;

/**
 * Runs the phone's component, takes the user's ID from its result and fetches the data with it.
 * Without `device.videoKyc` or an ID in the result, it ends without a message.
 */
export async function startVideoKyc(view: View): Promise<void> {
  const result = device.videoKyc && (await explainIfDenied(device.videoKyc(clientCode, apiKey, salt)));
  // Takes what follows the marker: "UserId: 42" gives "42", and a text without the marker gives
  // `undefined`.
  const userId = result?.split('UserId: ')[1];
  // The recording takes a while, so the view may have been closed; opening the form then would
  // pull HR away from another page.
  if (userId && !view.closed) await fetchUserDetailsAfterEKYC(userId, view);
}

async function fetchUserDetailsAfterEKYC(userId: string, view: View): Promise<void> {
  // The order of the parts and the separator belong to the hash; changing either gives a different
  // value.
  const hash = await sha256Hex([clientCode, userId, apiKey, salt].join('|'));
  // Used for a failed request and for a reply without a usable identity.
  const notCollected = () => showAlert({ text: translateText('Failed to collect data.') });
  const reply = await outside('FetchKycInfo', requestFor(userId, hash), {
    view,
    address: settings.aadharUrl,
    isLookUp: true,
    timeout: 60_000,
    offline: () => showAlert({ text: '' }, { title: translateText(messages.subject.servicefail) }),
    failed: notCollected,
  });
  // The callbacks above deal with failures, so no second alert is shown here.
  if (!reply) return;
  const record = readVideoKyc(reply);
  if (record) openCandidateForm(record);
  else notCollected();
}

function requestFor(user_id: string, hash: string): VideoKycRequest {
  // From 1 to 10,000,000,000. Added to the time in milliseconds, it makes two requests in the same
  // millisecond very unlikely to share a `stan`, and the sum is still small enough to be exact.
  const random = 1 + Math.floor(Math.random() * 1e10);
  return {
    headers: {
      client_code: clientCode,
      sub_client_code: clientCode,
      actor_type: 'Self',
      channel_code: 'ANDROID_SDK',
      stan: String(Date.now() + random),
      user_handle_type: 'Mobile',
      user_handle_value: '1234567890',
      location: '1.1,1.1',
      transmission_datetime: String(serverTime()),
      run_mode: 'REAL',
      client_ip: '192.168.1.1',
      operation_mode: 'SELF',
      channel_version: '4.1.1',
      function_code: 'REVISED',
      function_sub_code: 'DEFAULT',
    },
    request: { api_key: apiKey, user_id, hash },
  };
}

const documents = { aadhaar: 'AadharId', pan: 'PanNo' } as const;

/** Returns `undefined` if the gateway has no data. */
export function readVideoKyc({ response_status, response_data }: VideoKycReply): KycRecord | undefined {
  const { code, status } = response_status ?? {};
  // Success needs both values. The code may be the text "000" or the number 0.
  if ((code !== '000' && code !== 0) || status !== 'SUCCESS') return undefined;
  // The fallback to an empty object lets an unreadable identity end at the check below instead of
  // throwing.
  const { original_kyc_info: person, photo } = decode(response_data?.kyc_info) ?? {};
  if (!person) return undefined;
  // "PAN" gives `PanNo`; a type that is not listed, such as "DRIVING_LICENCE", or a missing one
  // gives `OtherNumber`.
  const field = documents[(person.doc_type ?? '').toLowerCase() as keyof typeof documents] ?? 'OtherNumber';
  return {
    source: 'video',
    name: person.name ?? '',
    fatherName: person.father_name,
    gender: genderOf(person.gender),
    born: person.dob,
    address: person.address,
    document: person.document_id ? { field, number: person.document_id } : undefined,
    photo: photo?.live_image || photo?.document_image,
  };
}

/**
 * Returns `undefined` if the Base64 text or the JSON in it is malformed.
 */
function decode(base64 = ''): VideoIdentity | undefined {
  try {
    // `Object` turns a parsed `null` into an empty object, so the caller can destructure the
    // result.
    return Object(parseWithoutNulls(new TextDecoder().decode(base64ToBytes(base64))));
  } catch {
    return undefined;
  }
}
