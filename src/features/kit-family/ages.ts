// Age rules for relatives. They compare the text of the relation because every company has its own ids.
import type { SubjectKey } from '../../config/messages';
import { dateDiffInYears } from '../../lib/dates';

const parents = ['Father', 'Mother'];
const children = ['Son', 'Daughter'];
const adults = [...parents, 'Spouse', 'Self'];

/** `candidate` is the candidate's own birth date. Without it, the rules that compare the two are not applied. */
export function ageFault(
  relation = '',
  birth: Date,
  today: Date,
  candidate = new Date(Number.NaN),
): SubjectKey | undefined {
  const older = dateDiffInYears(birth, candidate);
  if (parents.includes(relation) && older < 18) return 'parentAgeValid';
  if (children.includes(relation) && older > 18) return 'childParentDobValid';
  return adults.includes(relation) && dateDiffInYears(birth, today) < 18 ? 'ageValidation' : undefined;
}
