/** As the service sent it. It expects ids back in the same form. */
export type Id = string | number;

/**
 * Whether two ids are the same. The services send an id as a number in one reply and as text in another, and "05" is
 * not "5".
 */
export const sameId = (one: unknown, other: unknown): boolean => String(one ?? '') === String(other ?? '');
