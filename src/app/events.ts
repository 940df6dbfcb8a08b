// The event bus, and functions that trigger its events. Listeners run synchronously.
import type { ChatMessageBody } from '../contracts/chat';
import { Emitter } from '../screen/emitter';

/** The events with their arguments. */
interface Events {
  closePopups: [];
  closeSecondPopups: [];
  'page:load': [];
  hideMenu: [];
  sessionTimeOut: [];

  /** `isAsked`: the user has opened the current screen again from the menu. */
  'app:returned': [isAsked: boolean];
  'menu:changed': [];

  'session:opened': [];
  'session:reset': [];
  /** What is known of the logged-in candidate has changed. */
  'candidate:changed': [];
  /** On another device. */
  'offer:answered': [];
  /** HR has added somebody. */
  'candidate:added': [requisition: string];

  'kit:typed': [];
  'kit:changed': [];
  /** The company has changed the configuration of the kit since it was last loaded. */
  'kit:configured': [];
  'kit:read': [kind: string, isFilled: boolean];

  'chat:connection': [];
  'chat:status': [];
  'chat:messages': [room: string];
  'chat:history': [room: string];
  /** From somebody whose chat is not open. */
  'chat:incoming': [body: ChatMessageBody];
  /** From the person whose chat is open. `isReminder`: they are still waiting for an answer. */
  'chat:call': [link: number, isReminder: boolean];
  /** By the other person or the user, on any device. `link` is 0 if an older application has not named the call. */
  'chat:hang-up': [room: string, link: number];
  /** The user is in this call, on any device. 0 asks for the number of the call that this device is in. */
  'chat:taken': [link: number];
  /** The user has agreed to join the call of the person whose chat is open. */
  'chat:accepted': [];
  /** The connection is about to close for good. */
  'chat:closing': [];
}

export const vent = new Emitter<Events>();

/** Returns a function that triggers the event. */
export const trigger = (event: keyof Events) => () => vent.trigger(event);

export const closePopup = trigger('closePopups');
export const pageLoad = trigger('page:load');
export const hideMenu = trigger('hideMenu');
export const sessionTimeOut = trigger('sessionTimeOut');
