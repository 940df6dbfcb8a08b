import { isNo } from './flags';

/** If there is no record, some services send one with nothing but nulls, zeros, "false" and empty lists. */
export const hasContent = (record: object = {}): boolean =>
  Object.values(record)
    .flat()
    .some((value) => !['', null, undefined].includes(value) && !isNo(value));
