// The messages between the chat clients and their server, and the list of colleagues that a candidate can
// write to.
import { classic, reads } from './operation';

export type ChatMessageType = 'text' | 'USER_TYPING' | 'videocall' | 'videoend';

/** One message. Rooms and employee codes are in lower case. Everyone has a room of their own. */
export interface ChatMessageBody {
  /**
   * A text, or the number of a video call. With `USER_TYPING`, it is null, unless the sender is waiting for an answer to
   * their call. Older applications end a call without naming it.
   */
  msg: string | number | null;
  type: ChatMessageType;
  from: string;
  fromEmployeeCode: string;
  to: string;
  toName: string;
  fromName: string;
  /** Milliseconds, by the server's clock. Missing for `USER_TYPING`. */
  ts?: number;
}

/** The format used for sending and in push notifications. */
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
  /** Newest first. */
  recentchat: ChatMessageBody[];
}

export interface Presence {
  isonline: boolean;
}

export interface ChatToServer {
  'create or join'(room: string): void;
  message(message: ChatMessage, answer: (presence: Presence) => void): void;
  // Some servers call the acknowledgement without checking that there is one, and crash if it is missing.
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
  // Diagnostics of the server.
  created(room: string): void;
  joined(room: string): void;
  ready(room: string): void;
  log(text: string): void;
  ipaddr(address: string): void;
}

/** Someone in HR, as shown to candidates. */
export interface Colleague {
  EmployeePhoto: string;
  Salutation: string;
  EmployeeName: string;
  Designation: string;
  OfficialEmail: string;
  EmployeeCode: string;
}

export const chatOperations = {
  GetEmployeeDetailsWithRoleWise: classic<object, Colleague[]>(reads),
};
