// A canvas for signing with a finger, a mouse or a typed name. The strokes are stored as vectors, because
// rotating a phone clears the canvas, and because a printed signature needs a higher resolution than the
// screen.
//
//   const sheet = await openSignature(canvas, { view, onStroke: () => ... });
//   if (sheet.isSigned()) const picture = await sheet.picture();
import type SignaturePad from 'signature_pad';
import type { PointGroup } from 'signature_pad';
import type { View } from '../screen/view';

export interface SignatureOptions {
  view: View;
  /** Called at the start of each stroke. */
  onStroke?(): void;
}

/** The minimum resolution, in pixels per CSS pixel. */
const minResolution = 3;
/** Shorter strokes are ignored, such as an accidental touch. */
const minLength = 24;
/** The font size of a typed name. */
const maxFontSize = 48;
const ink = '#10222e';

/** Undefined if the library could not be loaded. */
export async function openSignature(
  canvas: HTMLCanvasElement,
  options: SignatureOptions,
): Promise<SignatureSheet | undefined> {
  try {
    const { default: Pad } = await import('signature_pad');
    if (options.view.closed) return undefined;
    const pad = new Pad(canvas, { backgroundColor: '#ffffff', penColor: ink });
    return new SignatureSheet(canvas, pad, options);
  } catch (error) {
    console.error('ERROR: SIGNATURE PAD: ', error);
    return undefined;
  }
}

export class SignatureSheet {
  #width = 0;
  /** The typed name, for people who do not draw. */
  #name = '';

  constructor(
    private readonly canvas: HTMLCanvasElement,
    private readonly pad: SignaturePad,
    { view, onStroke }: SignatureOptions,
  ) {
    const observer = new ResizeObserver(() => this.#fit());
    observer.observe(canvas);
    pad.addEventListener('beginStroke', () => {
      if (this.#name) this.clear();
      onStroke?.();
    });
    view.onceClosed(() => {
      observer.disconnect();
      pad.off();
    });
    this.#fit();
  }

  /** Ignores changes of the height, because a phone's address bar appears and disappears. */
  #fit(): void {
    const { clientWidth: width, clientHeight: height } = this.canvas;
    if (!width || width === this.#width) return;
    this.#width = width;
    const scale = Math.max(devicePixelRatio, minResolution);
    const strokes = this.pad.toData();
    Object.assign(this.canvas, { width: width * scale, height: height * scale });
    this.canvas.getContext('2d')?.scale(scale, scale);
    this.pad.fromData(fitToWidth(strokes, width));
    if (this.#name) this.write(this.#name);
  }

  clear(): void {
    this.write('');
  }

  /** For people who cannot draw a signature: writes their name as large as possible. */
  write(name: string): void {
    this.#name = name.trim();
    this.pad.clear();
    const context = this.canvas.getContext('2d');
    if (!context || !this.#name) return;
    const { clientWidth: width, clientHeight: height } = this.canvas;
    const font = (size: number) => `italic ${size}px "Snell Roundhand", "Segoe Script", cursive`;
    context.font = font(maxFontSize);
    context.font = font(maxFontSize * Math.min(1, (width * 0.85) / context.measureText(this.#name).width));
    context.fillStyle = ink;
    context.textAlign = 'center';
    context.fillText(this.#name, width / 2, height * 0.6);
  }

  isSigned(): boolean {
    if (this.#name) return true;
    const { width, height } = measure(this.pad.toData());
    return Math.max(width, height) >= minLength;
  }

  async picture(): Promise<Blob | undefined> {
    const picture = await new Promise<Blob | null>((resolve) => this.canvas.toBlob(resolve, 'image/png'));
    return picture ?? undefined;
  }
}

function measure(strokes: readonly PointGroup[]) {
  const points = strokes.flatMap((stroke) => stroke.points);
  const extent = (values: number[]) => (values.length ? Math.max(...values) - Math.min(...values) : 0);
  const across = points.map(({ x }) => x);
  return {
    width: extent(across),
    height: extent(points.map(({ y }) => y)),
    end: Math.max(0, ...across),
  };
}

/** Scales the signature down if it does not fit the new width. */
function fitToWidth(strokes: readonly PointGroup[], width: number): PointGroup[] {
  const { end } = measure(strokes);
  const scale = end > width ? (width * 0.96) / end : 1;
  return strokes.map((stroke) => ({
    ...stroke,
    points: stroke.points.map((point) => ({ ...point, x: point.x * scale, y: point.y * scale })),
  }));
}
