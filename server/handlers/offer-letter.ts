/*
 * Builds the offer letter as a PDF and formats the dates around an offer. The letter date and the
 * joining date pass through the same formatter, so they look alike.
 */
import { getDateTime, getFormattedDate } from '../../src/lib/dates';
import type { Candidate } from '../data/candidates';
import { fullName } from '../data/names';
import { letterPdf } from '../pdf';

export const readableDate = (date: Date | number) =>
  getDateTime(date, { date: true, holiday: true }).date ?? '';

/** Empty until there is an offer. */
export const joiningDate = ({ stageName, joining }: Candidate): string =>
  stageName === 'Sourcing' ? '' : getFormattedDate(joining);

/**
 * Does not look at the stage, so the caller decides whether there is an offer at all. The date of
 * the letter is passed in rather than read from the clock. The first employee of the company is
 * the contact and the signatory.
 */
export function offerLetter({ company, joining, ...person }: Candidate, today: number): Buffer {
  return letterPdf({
    heading: company.name,
    paragraphs: [
      readableDate(today),
      `Dear ${fullName(person)},`,
      `We enjoyed meeting you, and we would love to work with you. We offer you the position of ` +
        `${person.designation} in ${person.location}, starting on ${readableDate(joining)}.`,
      'You will find the details of your salary and your benefits in the application, under "View Offer". ' +
        'To accept, open the application and choose "Accept". If anything is unclear, write to ' +
        `${company.employees[0]?.email}.`,
      'We look forward to your first day.',
      `${company.employees[0]?.firstName} ${company.employees[0]?.lastName}`,
      `${company.employees[0]?.designation}, ${company.name}`,
    ],
  });
}
