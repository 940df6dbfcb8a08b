// The candidates' photos: uploaded ones, or a drawn portrait until there is one.
import type { Call } from './call';
import { isUnknown } from './data/about-me';
import type { Candidate } from './data/candidates';
import { perStore } from './data/store';
import { publish } from './documents';
import { findFile } from './files';
import { portraitAddress } from './portraits';

interface Photo {
  /** The name of the stored file. Empty if there is no photo. */
  name: string;
  /** Relative to the server's address. */
  path: string;
}

const uploaded = perStore(() => new Map<Candidate, Photo>());

/** Some generated candidates have not added a photo yet. */
const hasNoPhoto = (candidate: Candidate): boolean =>
  isUnknown(candidate) || (!candidate.loginDescription && !candidate.kitComplete);

export function photoOf({ store, origin, candidate }: Pick<Call, 'store' | 'origin' | 'candidate'>): Photo {
  const photo = uploaded(store).get(candidate);
  if (photo) return { ...photo, path: photo.path && origin + photo.path };
  if (hasNoPhoto(candidate)) return { name: '', path: '' };
  return { name: `portrait-${candidate.id}.svg`, path: portraitAddress(candidate, origin) };
}

/** Makes an uploaded file the candidate's photo. An empty name removes the photo. */
export function setPhoto(call: Call, name: string): void {
  const { store, candidate } = call;
  if (name === photoOf(call).name) return;
  const file = findFile(store, candidate, name);
  if (file) uploaded(store).set(candidate, { name, path: publish({ store, origin: '' }, file) });
  else if (!name) uploaded(store).set(candidate, { name, path: '' });
}
