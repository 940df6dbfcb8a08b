// Asks for confirmation before an offer is accepted, with the facts of the offer.
import { askConfirmation, type Question } from '../../app/notices';
import { translateDate } from '../../app/on-screen';
import type { Fact } from '../../app/popups';
import { translateText } from '../../app/translation';
import { messages } from '../../config/messages';
import { getEmployeeName } from '../session/identity';
import { candidate } from './record';

export function offerFacts(): Fact[] {
  const { companyName, isTraining, joining, location } = candidate();
  const facts: Fact[] = [
    ['Company', companyName],
    ['Name', getEmployeeName()],
    // In the training workflow, candidates choose it after the acceptance.
    ['Joining date', isTraining ? '' : translateDate(joining?.text)],
    ['Place of work', location],
  ];
  return facts.filter(([, value]) => value);
}

export function askToAccept(
  callBack: () => void,
  { title = translateText(messages.title.confirmation), message = '' }: Question = {},
): void {
  askConfirmation({
    title,
    message: `${message}\n${translateText('With "Yes" you accept this offer:')}`.trim(),
    facts: [['Designation', candidate().designation], ...offerFacts()],
    callBack,
  });
}
