// What the camera sees, live. Whoever opens it lets it go again: people look at its light.

/** Nothing when there is no camera, or the user has refused it. Without a safe connection there is none at all. */
export function openStream(wanted: MediaStreamConstraints): Promise<MediaStream | undefined> {
  return Promise.resolve(navigator.mediaDevices?.getUserMedia(wanted)).catch(() => undefined);
}

export function release(stream: MediaStream): void {
  for (const track of stream.getTracks()) track.stop();
}

export function showStream(stream: MediaStream, video: HTMLVideoElement): void {
  Object.assign(video, { srcObject: stream, muted: true, playsInline: true });
  void video.play().catch(() => {});
}
