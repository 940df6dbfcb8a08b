// How the video on a company's page can be played, by the kind of its address.

export interface VideoFacts {
  /** The iOS build, whose web view plays embedded videos badly. */
  iOS: boolean;
}

export type CompanyVideo =
  /** Without an extension, the browser finds out the type itself. */
  | { kind: 'file'; address: string; type?: string }
  | { kind: 'frame'; address: string }
  /** For the device's own player. */
  | { kind: 'player'; address: string; id: string };

const hosts = /(?:^|\.)(?:youtube\.com|youtube-nocookie\.com|youtu\.be)$/i;

export function companyVideo(text: string | undefined, { iOS }: VideoFacts): CompanyVideo | undefined {
  const address = readAddress(text);
  if (!address) return undefined;
  const { href, hostname, pathname, searchParams } = address;
  const lastPart = pathname.split('/').at(-1) ?? '';
  if (!hosts.test(hostname)) {
    const extension = /\.(\w+)$/.exec(lastPart)?.[1];
    return { kind: 'file', address: href, type: extension && `video/${extension}` };
  }
  if (pathname.startsWith('/embed/') && !iOS) {
    searchParams.set('rel', '0');
    return { kind: 'frame', address: address.href };
  }
  return { kind: 'player', address: href, id: searchParams.get('v') || lastPart };
}

function readAddress(text: string | undefined): URL | undefined {
  if (!text) return undefined;
  try {
    const address = new URL(text, location.href);
    return /^https?:$/.test(address.protocol) ? address : undefined;
  } catch {
    return undefined;
  }
}
