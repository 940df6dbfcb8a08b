// The services send flags as booleans, numbers or strings, in upper or lower case.
const textOf = (flag: unknown): string => String(flag).toLowerCase();

export const isYes = (flag: unknown): boolean => ['true', '1', 'yes', 'y'].includes(textOf(flag));

export const isNo = (flag: unknown): boolean => ['false', '0', 'no', 'n'].includes(textOf(flag));
