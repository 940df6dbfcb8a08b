// Decides which popup of a layer shows. What waits stays in the list of open popups until it is its turn.

export interface OpenPopup {
  /** "file" is a dialog whose file is still loading. */
  kind: 'file' | 'dialog' | 'alert' | 'question' | 'call' | 'loader';
  /** The user has pressed something for it, or waits for the request whose result it is. */
  isAskedFor: boolean;
  /** Only its own buttons or its opener can close it. */
  isHeld: boolean;
  /** It has had the focus, so the user is reading it or writing in it. */
  isInUse: boolean;
}

export interface Situation {
  /** In either layer. */
  isDialogInUse: boolean;
  isTyping: boolean;
  /** A request is running, or may follow the last one at once. */
  isChanging: boolean;
}

/** `open` contains the layer's popups, the oldest first. */
export function popupToShow<Popup extends OpenPopup>(
  open: readonly Popup[],
  { isDialogInUse, isTyping, isChanging }: Situation,
): Popup | undefined {
  const isMessage = ({ kind }: Popup) => kind === 'alert' || kind === 'question' || kind === 'call';
  const isLoader = ({ kind }: Popup) => kind === 'loader';

  const mustWait = (popup: Popup): boolean =>
    // Answering a call may open another page, which would end a change halfway.
    (popup.kind === 'call' && isChanging) ||
    // Somebody is writing in the dialog that it would cover.
    (!popup.isAskedFor && isTyping && isDialogInUse) ||
    // An update, or the news that the device is offline, has time until the dialog is closed.
    (popup.isHeld && isDialogInUse) ||
    // The user has gone on without reading it, and is now saving something.
    open.slice(open.indexOf(popup)).some(isLoader);

  return (
    open.find((popup) => isMessage(popup) && popup.isInUse) ??
    open.find((popup) => isMessage(popup) && !mustWait(popup)) ??
    open.find(isLoader) ??
    open.findLast((popup) => popup.kind === 'dialog' && (popup.isInUse || !mustWait(popup)))
  );
}
