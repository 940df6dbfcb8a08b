// Names and pictures of the people in the chat.
import { vent } from '../../app/events';
import { isEmployer } from '../../app/person';
import { translateText } from '../../app/translation';
import type { CandidateListRow } from '../../contracts/candidates';
import type { ChatMessageBody } from '../../contracts/chat';
import { classic, inBackground } from '../wire/frames';
import type { ChatPeer } from './peer';
import { roomOf } from './rooms';

/** People whose chat has been open. After "back", the address contains only their code. */
const known = new Map<string, ChatPeer>();
/** The company's HR users, including those with whom a candidate has no chat yet. */
const team = new Map<string, ChatPeer>();
let teamRequest: Promise<void> | undefined;
/** HR's list of candidates, if it has been loaded. Candidates sign their messages with their first name only. */
let candidates: readonly CandidateListRow[] = [];
/** By their code in lower case. Made when it is first needed, because the list may be long. */
let candidatesByCode: Map<string, CandidateListRow> | undefined;
/** Names that the list has more than once. */
const sharedNames = new Set<string>();
vent.on('session:reset', () => {
  known.clear();
  team.clear();
  teamRequest = undefined;
  rememberCandidates([]);
});

export function rememberCandidates(rows: readonly CandidateListRow[]): void {
  candidates = rows;
  candidatesByCode = undefined;
  sharedNames.clear();
}

function listedCandidate(code: string): ChatPeer | undefined {
  if (!candidatesByCode) {
    candidatesByCode = new Map(candidates.map((row) => [String(row.ApplicantID).toLowerCase(), row]));
    const names = new Set<string>();
    for (const { CandidateName: name } of candidatesByCode.values())
      (names.has(name) ? sharedNames : names).add(name);
  }
  const row = candidatesByCode.get(code);
  const peer = row && { receiverName: row.CandidateName, receiverEmployeeCode: code, roomName: roomOf(code) };
  return peer && { ...peer, photo: row.ApplicantPhoto };
}

export const addressPart = (text: string) => encodeURIComponent(text.replace(/\s+/g, ''));

export const rememberPeer = (peer: ChatPeer) => void known.set(addressPart(peer.receiverEmployeeCode), peer);

export const peerByAddress = (part: string) => known.get(part);

export function knownPeer(code: string): ChatPeer | undefined {
  const part = addressPart(code.toLowerCase());
  return known.get(part) ?? team.get(part) ?? listedCandidate(code.toLowerCase());
}

/** The name of somebody who has signed as `signed`. HR also sees the applicant ID unless the name alone is enough. */
export function nameOf(code: string, signed = ''): string {
  if (!isEmployer()) return knownPeer(code)?.receiverName || signed;
  const listed = listedCandidate(code.toLowerCase())?.receiverName;
  if (listed && !sharedNames.has(listed)) return listed;
  const [name, id] = [listed || signed, `(${code})`];
  return name.endsWith(id) ? name : `${name} ${id}`;
}

/** All HR users are called "admin". */
export function senderName({
  fromEmployeeCode,
  fromName,
}: Pick<ChatMessageBody, 'fromEmployeeCode' | 'fromName'>): string {
  const signed = !fromName || fromName === 'admin' ? translateText('HR') : String(fromName);
  return nameOf(String(fromEmployeeCode), signed);
}

/** How long an incoming call may wait for the caller's name. */
const nameTimeout = 2000;

/** Loads the list of HR users first, if the sender is not known yet. */
export async function findSenderName(body: ChatMessageBody): Promise<string> {
  if (!isEmployer() && !knownPeer(String(body.fromEmployeeCode))) {
    teamRequest ??= loadTeam();
    await Promise.race([teamRequest, new Promise((resolve) => setTimeout(resolve, nameTimeout))]);
  }
  return senderName(body);
}

async function loadTeam(): Promise<void> {
  const reply = await classic('GetEmployeeDetailsWithRoleWise', {}, inBackground);
  // The next message retries.
  if (!reply) teamRequest = undefined;
  for (const { EmployeeCode, EmployeeName, EmployeePhoto } of reply?.DataList ?? []) {
    const code = String(EmployeeCode).toLowerCase();
    const peer = { receiverName: EmployeeName, receiverEmployeeCode: code, roomName: roomOf(code) };
    team.set(addressPart(code), { ...peer, photo: EmployeePhoto });
  }
}
