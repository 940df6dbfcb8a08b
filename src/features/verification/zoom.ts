// Makes a picture larger inside its box: by two fingers, the wheel, a double tap or the mouse. The box scrolls.
const largest = 6;

export class Zoom {
  #scale = 1;
  #spread = 0;

  constructor(
    private readonly box: HTMLElement,
    private readonly picture: HTMLElement,
  ) {
    const holds = { passive: false };
    box.addEventListener('touchstart', (event) => {
      this.#spread = spreadOf(event);
    });
    box.addEventListener('touchmove', this.#pinch, holds);
    box.addEventListener('wheel', this.#wheel, holds);
    box.addEventListener('dblclick', ({ clientX, clientY }) =>
      this.#to(this.#scale > 1 ? 1 : 2.5, clientX, clientY),
    );
    box.addEventListener('pointermove', ({ pointerType, buttons, movementX = 0, movementY = 0 }) => {
      if (pointerType === 'mouse' && buttons === 1) box.scrollBy(-movementX, -movementY);
    });
  }

  /** From a button, around the middle. */
  by(factor: number): void {
    const { left, top, width, height } = this.box.getBoundingClientRect();
    this.#to(this.#scale * factor, left + width / 2, top + height / 2);
  }

  #pinch = (event: TouchEvent): void => {
    const [one, other] = event.touches;
    const spread = spreadOf(event);
    if (!one || !other || !this.#spread) return;
    event.preventDefault();
    const factor = spread / this.#spread;
    this.#spread = spread;
    this.#to(this.#scale * factor, (one.clientX + other.clientX) / 2, (one.clientY + other.clientY) / 2);
  };

  /** Two fingers on a touch pad arrive as a wheel with the control key. */
  #wheel = (event: WheelEvent): void => {
    if (!event.ctrlKey) return;
    event.preventDefault();
    this.#to(this.#scale * Math.exp(-event.deltaY / 200), event.clientX, event.clientY);
  };

  /** What lies under the point stays there. */
  #to(wanted: number, clientX: number, clientY: number): void {
    const scale = Math.min(largest, Math.max(1, wanted));
    const { left, top } = this.box.getBoundingClientRect();
    const [x, y] = [clientX - left, clientY - top];
    const factor = scale / this.#scale;
    const { scrollLeft, scrollTop } = this.box;
    this.#scale = scale;
    this.picture.style.inlineSize = this.picture.style.blockSize = `${scale * 100}%`;
    this.box.classList.toggle('zoomed', scale > 1);
    this.box.scrollTo((scrollLeft + x) * factor - x, (scrollTop + y) * factor - y);
  }
}

function spreadOf({ touches: [one, other] }: TouchEvent): number {
  return one && other ? Math.hypot(one.clientX - other.clientX, one.clientY - other.clientY) : 0;
}
