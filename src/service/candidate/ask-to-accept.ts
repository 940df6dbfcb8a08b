// Asks for confirmation before an offer is accepted, with the facts of the offer.
import { askConfirmation } from '../../app/notices';
import { translateDate } from '../../app/on-screen';
import { translateText } from '../../app/translation';
import { messages } from '../../config/messages';
import { getEmployeeName } from '../session/identity';
import { candidate } from './record';

export function offerFacts(): [label: string, value: string][] {
  const { companyName, joining, location } = candidate();
  const all: [string, string | undefined][] = [
    ['Company', companyName],
    ['Name', getEmployeeName()],
    ['Joining date', translateDate(joining?.text)],
    ['Place of work', location],
  ];
  return all.flatMap(([label, value]) => (value ? [[label, value]] : []));
}

export function askToAccept(callBack: () => void): void {
  const lines = [
    translateText('With "Yes" you accept this offer:'),
    candidate().designation ?? '',
    ...offerFacts().map(([label, value]) => `${translateText(label)}: ${value}`),
  ];
  askConfirmation({ title: translateText(messages.title.confirmation), message: lines.join('\n'), callBack });
}
