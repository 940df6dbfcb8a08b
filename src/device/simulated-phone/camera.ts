// The simulated camera. Its pictures show a sheet of paper with the current time, which can stand for any document.
import { constants } from '../../config/constants';
import type { CameraOptions } from '../device';

/**
 * Resolves with bare Base64 for DATA_URL, and otherwise with an object URL of the picture. Sizes
 * that are not given fall back to 680 by 840.
 */
export async function takePicture(options: CameraOptions): Promise<string> {
  const { destinationType, encodingType } = constants.camera;
  const canvas = draw(side(options.targetWidth, 680), side(options.targetHeight, 840));
  const type = options.encodingType === encodingType.PNG ? 'image/png' : 'image/jpeg';
  if (options.destinationType === destinationType.DATA_URL) {
    // A data URL reads "data:image/jpeg;base64,..." and callers get only the part after the comma.
    return canvas.toDataURL(type, 0.7).split(',')[1] ?? '';
  }
  // `toBlob` passes null if the canvas cannot be encoded, which becomes a rejection below.
  const picture = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, type, 0.7));
  if (!picture) throw new Error('The camera took no picture');
  return URL.createObjectURL(picture);
}

function side(requested: unknown, fallback: number): number {
  // Options are untyped, so text, zero, negative numbers and NaN all end in the fallback.
  return typeof requested === 'number' && requested > 0 ? requested : fallback;
}

function draw(width: number, height: number): HTMLCanvasElement {
  const canvas = Object.assign(document.createElement('canvas'), { width, height });
  const pen = canvas.getContext('2d');
  if (!pen) return canvas;
  // All measures follow the shorter side: at 680 by 840 a unit is 34 pixels.
  const unit = Math.min(width, height) / 20;
  const fill = (colour: string, x: number, y: number, w: number, h: number) => {
    pen.fillStyle = colour;
    pen.fillRect(x, y, w, h);
  };
  fill('#6b5a4b', 0, 0, width, height);
  fill('#fdfdfa', unit, unit, width - 2 * unit, height - 2 * unit);
  fill('#1d6790', 2 * unit, 2 * unit, 4 * unit, 5 * unit);
  pen.fillStyle = '#17252f';
  pen.font = `600 ${unit}px sans-serif`;
  pen.fillText('Simulated picture', 7 * unit, 3.5 * unit);
  pen.font = `${0.8 * unit}px sans-serif`;
  pen.fillText(new Date().toLocaleString(), 7 * unit, 5 * unit);
  // At 680 by 840, the lines start at 306 and follow every 51 pixels while they are above 738.
  for (let y = 9 * unit; y < height - 3 * unit; y += 1.5 * unit) {
    fill('#cfdbe3', 2 * unit, y, width - 4 * unit, unit / 4);
  }
  return canvas;
}
