// Base64 encoding of bytes, for the browser and the server.

export function bytesToBase64(bytes: Uint8Array): string {
  let binary = '';
  // Spreading a whole file would overflow the call stack.
  for (let i = 0; i < bytes.length; i += 8192) {
    binary += String.fromCharCode(...bytes.subarray(i, i + 8192));
  }
  return btoa(binary);
}

/** Throws if the text is not valid Base64. */
export function base64ToBytes(base64: string): Uint8Array<ArrayBuffer> {
  return Uint8Array.from(atob(base64), (char) => char.charCodeAt(0));
}
