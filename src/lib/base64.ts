// Base64 of bytes, in the browser and on the server alike.

export function bytesToBase64(bytes: Uint8Array): string {
  let binary = '';
  // A spread of a whole file would overflow the call stack.
  for (let i = 0; i < bytes.length; i += 8192) {
    binary += String.fromCharCode(...bytes.subarray(i, i + 8192));
  }
  return btoa(binary);
}

/** Throws when the text is not Base64. */
export function base64ToBytes(base64: string): Uint8Array {
  return Uint8Array.from(atob(base64), (char) => char.charCodeAt(0));
}
