/** As the service sent it. It expects ids back in the same form. */
export type Id = string | number;

/**
 * Whether two ids are the same. The services send an id as a number in one reply and as text in another, and "05" is
 * not "5".
 */
export const sameId = (one: unknown, other: unknown): boolean => String(one ?? '') === String(other ?? '');

/** The service also uses 0 for "none". */
export const isId = (id: unknown): boolean => !!id && !sameId(id, 0);

/** For requests whose ids are numbers, with 0 for none. An id like "05" or "A7" stays as it is. */
export function numericId(id: Id | undefined): Id {
  const number = Number(id || 0);
  return !id || sameId(number, id) ? number : id;
}
