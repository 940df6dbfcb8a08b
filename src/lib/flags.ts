// Services write flags as truth values, numbers or texts, in any letter case.
const textOf = (flag: unknown): string => String(flag).toLowerCase();

export const isYes = (flag: unknown): boolean => ['true', '1'].includes(textOf(flag));

export const isNo = (flag: unknown): boolean => ['false', '0'].includes(textOf(flag));
