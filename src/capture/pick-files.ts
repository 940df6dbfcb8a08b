// The browser's file picker. On phones it also offers the camera.

export interface PickOptions {
  /** Like `accept` of a file input. Users can override it. */
  accept?: string;
  multiple?: boolean;
  /** Opens the camera directly on phones. "user" is the front camera. */
  capture?: 'user' | 'environment';
}

/**
 * Must be called from a tap handler. Resolves to an empty list if the user cancels, but in some browsers it
 * never resolves then.
 */
export function pickFiles({ accept = '', multiple = false, capture }: PickOptions = {}): Promise<File[]> {
  return new Promise((resolve) => {
    // Always a new input, because picking the same file twice does not trigger `change`.
    const input = Object.assign(document.createElement('input'), { type: 'file', accept, multiple });
    if (capture) input.setAttribute('capture', capture);
    input.hidden = true;
    const finish = () => {
      input.remove();
      resolve([...(input.files ?? [])]);
    };
    input.addEventListener('change', finish);
    input.addEventListener('cancel', finish);
    // On some phones, inputs outside the document do not fire events.
    for (const old of document.querySelectorAll('body > input[type=file]')) old.remove();
    document.body.append(input);
    input.click();
  });
}
