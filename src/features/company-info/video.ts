// Decides from the URL of a company's video how it can be played.

export interface VideoFacts {
  /** True in the iOS build, whose web view plays embedded videos badly. */
  iOS: boolean;
}

export type CompanyVideo =
  /** Without a file extension, the browser detects the type. */
  | { kind: 'file'; address: string; type?: string }
  | { kind: 'frame'; address: string }
  /** For the phone's built-in player. */
  | { kind: 'player'; address: string; id: string };

const youtubeHosts = /(?:^|\.)(?:youtube\.com|youtube-nocookie\.com|youtu\.be)$/i;

export function companyVideo(text: string | undefined, { iOS }: VideoFacts): CompanyVideo | undefined {
  const address = readAddress(text);
  if (!address) return undefined;
  const { href, hostname, pathname, searchParams } = address;
  const lastPart = pathname.split('/').at(-1) ?? '';
  if (!youtubeHosts.test(hostname)) {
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
    // Companies often leave "https://" out.
    const address = new URL(/^[\w-]+(\.[\w-]+)+\//.test(text) ? `https://${text}` : text, location.href);
    return /^https?:$/.test(address.protocol) ? address : undefined;
  } catch {
    return undefined;
  }
}
