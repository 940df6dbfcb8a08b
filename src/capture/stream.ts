// Access to the camera. Release each stream after use, otherwise the camera's light stays on.

/** Undefined if there is no camera, no permission or no HTTPS. */
export function openStream(constraints: MediaStreamConstraints): Promise<MediaStream | undefined> {
  return Promise.resolve(navigator.mediaDevices?.getUserMedia(constraints)).catch(() => undefined);
}

export function releaseStream(stream: MediaStream): void {
  for (const track of stream.getTracks()) track.stop();
}

export function showStream(stream: MediaStream, video: HTMLVideoElement): void {
  Object.assign(video, { srcObject: stream, muted: true, playsInline: true });
  void video.play().catch(() => {});
}
