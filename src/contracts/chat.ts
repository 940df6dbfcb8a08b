// What travels between the chat's clients and its server, and the colleagues whom a candidate can write to.
import { classic } from './operation';

export type ChatMessageType = 'text' | 'USER_TYPING' | 'videocall' | 'videoend';

/** One message. Rooms and codes are in lower case; every person owns one room. */
export interface ChatMessageBody {
  /** The text; the whole number that names a video call; nothing in a typing mark. */
  msg: string | number | null;
  type: ChatMessageType;
  from: string;
  fromEmployeeCode: string;
  to: string;
  toName: string;
  fromName: string;
  /** Milliseconds by the servers' clock; a typing mark has none. */
  ts?: number;
}

/** As it is sent, and as a push notification brings it. */
export interface ChatMessage {
  room: string;
  msg: ChatMessageBody;
}

interface HistoryRequest {
  room: string;
  msg: { from: string; to: string; lastts: number; limit: number };
}

export interface StoredMessage {
  ts: number;
  from: string;
  msg: string;
}

export interface RecentChat {
  _id: string;
  /** The latest message comes first. */
  recentchat: ChatMessageBody[];
}

export interface Presence {
  isonline: boolean;
}

export interface ChatToServer {
  'create or join'(room: string): void;
  message(message: ChatMessage, answer: (presence: Presence) => void): void;
  // Some servers acknowledge without looking whether anybody listens, and fall over when nobody does.
  fetchmessages(request: HistoryRequest, answer: () => void): void;
  recentchats(request: { room: string }, answer: () => void): void;
  isonline(request: { room: string }, answer: (presence: Presence) => void): void;
  ipaddr(): void;
}

export interface ChatToClient {
  message(body: ChatMessageBody | 'STATE_USER_LEFT'): void;
  /** Newest first. */
  fetchmessages(reply: { chats?: StoredMessage[] }[]): void;
  recentchats(rows: RecentChat[] | null): void;
  // The server's own diagnostics.
  created(room: string): void;
  joined(room: string): void;
  ready(room: string): void;
  log(text: string): void;
  ipaddr(address: string): void;
}

/** A company's HR people, for the candidate. */
export interface Colleague {
  EmployeePhoto: string;
  Salutation: string;
  EmployeeName: string;
  Designation: string;
  OfficialEmail: string;
  EmployeeCode: string;
}

export const chatOperations = {
  GetEmployeeDetailsWithRoleWise: classic<object, Colleague[]>('_server'),
};
