// Zooms a picture inside its scrolling box by pinch, wheel or double tap; the mouse drags it.
const maxScale = 6;

export class Zoom {
  #scale = 1;
  #fingerDistance = 0;

  constructor(
    private readonly box: HTMLElement,
    private readonly picture: HTMLElement,
  ) {
    const blocking = { passive: false };
    box.addEventListener('touchstart', (event) => {
      this.#fingerDistance = fingerDistance(event);
    });
    box.addEventListener('touchmove', this.#pinch, blocking);
    box.addEventListener('wheel', this.#wheel, blocking);
    box.addEventListener('dblclick', ({ clientX, clientY }) =>
      this.#zoomTo(this.#scale > 1 ? 1 : 2.5, clientX, clientY),
    );
    box.addEventListener('pointermove', ({ pointerType, buttons, movementX = 0, movementY = 0 }) => {
      if (pointerType === 'mouse' && buttons === 1) box.scrollBy(-movementX, -movementY);
    });
  }

  /** For the buttons: zooms around the centre of the box. */
  by(factor: number): void {
    const { left, top, width, height } = this.box.getBoundingClientRect();
    this.#zoomTo(this.#scale * factor, left + width / 2, top + height / 2);
  }

  #pinch = (event: TouchEvent): void => {
    const [one, other] = event.touches;
    const distance = fingerDistance(event);
    if (!one || !other || !this.#fingerDistance) return;
    event.preventDefault();
    const factor = distance / this.#fingerDistance;
    this.#fingerDistance = distance;
    this.#zoomTo(this.#scale * factor, (one.clientX + other.clientX) / 2, (one.clientY + other.clientY) / 2);
  };

  /** Browsers report a touchpad pinch as a wheel event with the Ctrl key. */
  #wheel = (event: WheelEvent): void => {
    if (!event.ctrlKey) return;
    event.preventDefault();
    this.#zoomTo(this.#scale * Math.exp(-event.deltaY / 200), event.clientX, event.clientY);
  };

  /** Keeps the given point of the picture in place. */
  #zoomTo(wanted: number, clientX: number, clientY: number): void {
    const scale = Math.min(maxScale, Math.max(1, wanted));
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

function fingerDistance({ touches: [one, other] }: TouchEvent): number {
  return one && other ? Math.hypot(one.clientX - other.clientX, one.clientY - other.clientY) : 0;
}
