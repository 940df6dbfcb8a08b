// The photos of the candidates: drawn ones at first, then what the candidates or HR send.
import type { Call } from './call';
import { isUnknown } from './data/about-me';
import type { Candidate } from './data/candidates';
import { perStore } from './data/store';
import { publish } from './documents';
import { findFile } from './files';
import { portraitAddress } from './portraits';

interface Photo {
  /** Under which it is stored; empty without a photo. */
  name: string;
  /** Behind the server's own address. */
  path: string;
}

const sent = perStore(() => new Map<Candidate, Photo>());

/** Of the many whom nobody logs in as, some have not come so far yet. */
const hasNone = (candidate: Candidate): boolean =>
  isUnknown(candidate) || (!candidate.shows && !candidate.kitComplete);

export function photoOf({ store, origin, candidate }: Pick<Call, 'store' | 'origin' | 'candidate'>): Photo {
  const photo = sent(store).get(candidate);
  if (photo) return { ...photo, path: photo.path && origin + photo.path };
  if (hasNone(candidate)) return { name: '', path: '' };
  return { name: `portrait-${candidate.id}.svg`, path: portraitAddress(candidate, origin) };
}

/** Of the files that have been sent, the one of this name is the photo from now on; the empty name takes it away. */
export function usePhoto(call: Call, name: string): void {
  const { store, candidate } = call;
  if (name === photoOf(call).name) return;
  const file = findFile(store, candidate, name);
  if (file) sent(store).set(candidate, { name, path: publish({ store, origin: '' }, file) });
  else if (!name) sent(store).set(candidate, { name, path: '' });
}
