// The browser's own file picker. On a phone it offers the camera by itself.

export interface PickOptions {
  /** As the `accept` of a file input: a hint to the picker, which people can pass by. */
  accept?: string;
  multiple?: boolean;
  /** Opens the camera at once where there is one: "user" is the one that looks at the user. */
  capture?: 'user' | 'environment';
}

/** Must follow a tap. Nothing is picked when the user leaves; some browsers never tell. */
export function pickFiles({ accept = '', multiple = false, capture }: PickOptions = {}): Promise<File[]> {
  return new Promise((resolve) => {
    // A new input every time: the same file picked twice changes nothing in an old one.
    const input = Object.assign(document.createElement('input'), { type: 'file', accept, multiple });
    if (capture) input.setAttribute('capture', capture);
    input.hidden = true;
    const finish = () => {
      input.remove();
      resolve([...(input.files ?? [])]);
    };
    input.addEventListener('change', finish);
    input.addEventListener('cancel', finish);
    // Some phones drop the events of an input that is not part of the page.
    for (const old of document.querySelectorAll('body > input[type=file]')) old.remove();
    document.body.append(input);
    input.click();
  });
}
