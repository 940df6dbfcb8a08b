// For what cannot be taken back: whoever decides it sees what it is about, as it is now.
import { askYesOrNo, type Question } from './notices';

/**
 * Asks the user the question that `doubt` has about what `load` finds. Others may change that meanwhile, so it is loaded
 * again after every "Yes", until there is no new question. Resolves to what the user has agreed to, or to nothing if
 * the answer was "No" or loading failed.
 */
export async function confirmed<Found>(
  load: () => Promise<Found | undefined>,
  doubt: (found: Found) => Question | undefined,
): Promise<Found | undefined> {
  for (let agreed = ''; ; ) {
    const found = await load();
    const question = found && doubt(found);
    const asked = JSON.stringify(question);
    if (!question || asked === agreed) return found;
    if (!(await askYesOrNo(question))) return undefined;
    agreed = asked;
  }
}
