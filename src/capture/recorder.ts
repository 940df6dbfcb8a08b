// Records a video of the user. The camera is released when the recording ends: when `stop` is called, the
// view is closed, the application goes to the background, or a phone call takes over the camera.
//
//   const recorder = await openRecorder({ view, onInterrupted: (recording) => ... });
//   recorder?.showIn(video);
//   const recording = await recorder?.stop();
import { device } from '../device/device';
import type { BridgeEvent } from '../device/phone-bridge';
import type { View } from '../screen/view';
import { explainDenial, isPermitted } from '../service/phone/permissions';
import { openStream, releaseStream, showStream } from './stream';

export interface RecorderOptions {
  view: View;
  /** Called with the recording so far if it was ended by anything other than `stop`. */
  onInterrupted?(recording: File | undefined): void;
}

/** Low enough for mobile networks. */
const rates = { audioBitsPerSecond: 128_000, videoBitsPerSecond: 70_000 };
const webm = ['video/webm;codecs=vp9', 'video/webm;codecs=vp8', 'video/webm'];

/** Undefined if there is no camera or permission, which the user has been told. */
export async function openRecorder(options: RecorderOptions): Promise<Recorder | undefined> {
  const permitted = (await isPermitted('CAMERA')) && (await isPermitted('RECORD_AUDIO'));
  const stream = permitted && (await openStream({ audio: true, video: { facingMode: 'user' } }));
  if (options.view.closed) {
    if (stream) releaseStream(stream);
    return undefined;
  }
  if (stream) return new Recorder(stream, options);
  return explainDenial('Please give the audio & video permissions.');
}

export class Recorder {
  readonly #stream: MediaStream;
  readonly #recorder: MediaRecorder;
  readonly #chunks: Blob[] = [];
  #video?: HTMLVideoElement;
  #recording?: Promise<File | undefined>;

  constructor(stream: MediaStream, { view, onInterrupted }: RecorderOptions) {
    this.#stream = stream;
    this.#recorder = new MediaRecorder(stream, { ...rates, mimeType: mimeType() });
    this.#recorder.addEventListener('dataavailable', ({ data }) => {
      if (data.size) this.#chunks.push(data);
    });
    this.#recorder.start(1000);
    const interrupt = async () => {
      if (this.#recording) return;
      const recording = await this.stop();
      if (!view.closed) onInterrupted?.(recording);
    };
    const listeners = new AbortController();
    const listen = (event: string, act: () => unknown) =>
      document.addEventListener(event, act, { signal: listeners.signal });
    listen('visibilitychange', () => document.hidden && interrupt());
    listen('pause' satisfies BridgeEvent, interrupt);
    // Reloading the page would lose the recording.
    const confirmReload = (event: Event) => !this.#recording && event.preventDefault();
    addEventListener('beforeunload', confirmReload, { signal: listeners.signal });
    for (const track of stream.getTracks()) track.addEventListener('ended', interrupt);
    this.#recorder.addEventListener('error', interrupt);
    view.onceClosed(() => {
      listeners.abort();
      void this.stop();
    });
  }

  /** Shows the camera's picture. Call it again after a redraw. */
  showIn(video: HTMLVideoElement): void {
    this.#video = video;
    showStream(this.#stream, video);
  }

  /** Takes a picture from the video. */
  async takeFrame(quality = 0.4): Promise<File | undefined> {
    const { videoWidth: width = 0, videoHeight: height = 0 } = this.#video ?? {};
    if (!this.#video || !width) return undefined;
    const canvas = Object.assign(document.createElement('canvas'), { width, height });
    canvas.getContext('2d')?.drawImage(this.#video, 0, 0);
    const frame = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', quality));
    return frame ? new File([frame], 'frame.jpg', { type: 'image/jpeg' }) : undefined;
  }

  /** Returns the recording, with the file type that the browser actually used. */
  stop(): Promise<File | undefined> {
    this.#recording ??= new Promise<void>((stopped) => {
      if (this.#recorder.state === 'inactive') return stopped();
      this.#recorder.addEventListener('stop', () => stopped(), { once: true });
      this.#recorder.stop();
    }).then(() => {
      releaseStream(this.#stream);
      if (!this.#chunks.length) return undefined;
      const [type = 'video/webm'] = this.#recorder.mimeType.split(';');
      return new File(this.#chunks, `recording.${type.split('/')[1]}`, { type });
    });
    return this.#recording;
  }
}

/** The services expect WebM files, whatever the browser has recorded. */
export const recordingFile = (recording: Blob, name: string): File =>
  new File([recording], `${name}_${Date.now()}.webm`, { type: 'video/webm' });

export function isApple(): boolean {
  return device.kind === 'iOS' || !!navigator.vendor?.startsWith('Apple');
}

/** Safari claims to support WebM, but its recordings did not play. */
function mimeType(): string | undefined {
  return (isApple() ? ['video/mp4', ...webm] : [...webm, 'video/mp4']).find((type) =>
    MediaRecorder.isTypeSupported(type),
  );
}

/**
 * Returns a function that releases the recording. Seeking to the end makes the browser calculate the
 * duration, which is missing in new WebM files.
 */
export function playRecording(video: HTMLVideoElement, recording: Blob): () => void {
  const address = URL.createObjectURL(recording);
  video.srcObject = null;
  video.addEventListener(
    'loadedmetadata',
    () => {
      if (Number.isFinite(video.duration)) return;
      video.addEventListener('durationchange', () => Object.assign(video, { currentTime: 0 }), {
        once: true,
      });
      video.currentTime = 1e9;
    },
    { once: true },
  );
  video.src = address;
  return () => URL.revokeObjectURL(address);
}
