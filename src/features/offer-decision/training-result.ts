// Builds the message about the candidate's training batches from the service's reply.
import { translateText } from '../../app/translation';
import { messages } from '../../config/messages';
import type { TrainingDecisionRow } from '../../contracts/offer';
import { escapeMarkup } from '../../lib/texts';
import type { Variant } from './training-save';

/**
 * The title is translated but left unescaped, while every text placed in the markup is escaped
 * before tags are put around it.
 */
export interface TrainingResult {
  title: string;
  /** Empty if there is no message. */
  markup: string;
}

const paragraph = '<br><br>';

/**
 * Translates first and escapes second, so the lookup gets the text as written and no character of
 * a translation can act as a tag.
 */
const translated = (text: string): string => escapeMarkup(translateText(text));
/**
 * A field missing from the row becomes an empty bold element instead of failing.
 */
const value = (text = ''): string => `<strong>${escapeMarkup(text)}</strong>`;

function batch(intro: string, { RegistrationStatus, ProgramName, StartDate }: TrainingDecisionRow): string {
  return [
    translated(intro),
    value(RegistrationStatus),
    translated('for the training program :'),
    value(ProgramName),
    translated('which is scheduled to start at :'),
    value(StartDate),
  ].join(' ');
}

/** `dateOnFile` is only known, and shown, if the service's own result was lost. */
export function trainingResult(
  [, first, second, ...more]: readonly TrainingDecisionRow[],
  variant: Variant,
  dateOnFile?: string,
): TrainingResult {
  const title = translateText(messages.title.joiningDetails);
  // The first row is skipped by the parameter pattern, so this covers both an empty reply and a
  // lone row such as [{ Status: 'UPDATEACCEPT' }].
  if (!first) {
    const text =
      variant === 'not working'
        ? 'Please update tentative date of joining'
        : 'Please update tentative joining date to proceed.';
    return { title, markup: translated(text) };
  }
  const note = translated(
    'Note: Hope you have not selected your joining date as Sunday or public holiday as per your state',
  );
  const own = batch('Your Training Batch Status is :', first);
  const firstDay = translated('The training start date will be your Joining date with the bank.');
  // Four or more rows give empty markup, on which `showResult` skips both the alert and the mail
  // and goes straight on.
  if (more.length) return { title, markup: '' };
  // Checked before the status below, so with three rows both batches are described whatever
  // `TrainingStatus` the first one has.
  if (second) {
    const waiting = batch('And Your Training Batch Status is :', second);
    const contact = translated('HR L & D would be in touch with you with regards to the waitlisted booking.');
    return {
      title,
      markup: [`${firstDay}<br>${own}`, `${waiting}<br>${contact}<br>${note}`].join(paragraph),
    };
  }
  // `expectedRows` uses this status too when a reply was lost, so the message names no batch.
  if (first.TrainingStatus === 'INSERTEDNONRBB') {
    const updated = translated('You have successfully updated your tentative date of joining.');
    const date = dateOnFile && `${translated('Date on file:')} ${value(dateOnFile)}`;
    // Dropping an absent date avoids a doubled gap between the paragraphs.
    const parts = [updated, date, note].filter(Boolean);
    return { title: translateText('Offer Updation'), markup: parts.join(paragraph) };
  }
  return { title, markup: `${firstDay}<br>${own}<br>${note}` };
}
