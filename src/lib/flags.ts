// Services write flags as truth values, numbers or texts, in any letter case.
const textOf = (flag: unknown): string => String(flag).toLowerCase();

/** Only a clear yes. */
export const isYes = (flag: unknown): boolean => ['true', '1'].includes(textOf(flag));

/** Whatever is neither empty nor a clear no. */
export const isSet = (flag: unknown): boolean => !!flag && !['false', '0'].includes(textOf(flag));
