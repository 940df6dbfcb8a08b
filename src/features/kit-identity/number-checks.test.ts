/*
 * Runs each number check on texts that it must refuse and texts that it must accept, including the
 * empty text, which stands for a missing number.
 */
import { expect, test } from 'vitest';
import type { EsicUpdate, IdentityDocumentUpdate, VisaUpdate } from '../../contracts/kit-identity';
import { csiNumber, panNumber, passportNumber, uanNumber, visaNumber, voterNumber } from './number-checks';

const checks = {
  passportNumber,
  panNumber,
  voterNumber,
  uanNumber,
  visaNumber,
  csiNumber,
};

/**
 * One update type for checks that read three different fields.
 */
type AnyUpdate = IdentityDocumentUpdate & VisaUpdate & EsicUpdate;

test.each<[keyof typeof checks, refused: string[], accepted: string[]]>([
  ['passportNumber', ['Z4', '0000000', 'Z 186093', 'Z'.repeat(21)], ['', 'Z4186093', 'Z'.repeat(20)]],
  ['panNumber', ['ARNCN0468K', 'ARNPN0468'], ['', 'arnpn0468k', 'PAN ARNPN0468K']],
  ['voterNumber', ['KXL017482', ' KXL017482'], ['', ' KXL0174826 ']],
  ['uanNumber', ['10093827461'], ['', '100938274615', '10093827461 ']],
  ['visaNumber', ['2071834', '        '], ['', ' 20718345 ']],
  ['csiNumber', ['5'.repeat(20)], ['', '5'.repeat(19)]],
])('%s refuses %j and accepts %j', (name, refused, accepted) => {
  const breaks = (text: string) => {
    // The text goes into all three fields, and each check reads its own.
    const update = { Number: text, VisaNumber: text, CSINo: text } as AnyUpdate;
    return checks[name].findFault(update, []) !== undefined;
  };
  // Comparing lists, not booleans, makes a failed test name the texts that were judged wrongly.
  expect(refused.filter((text) => !breaks(text))).toEqual([]);
  expect(accepted.filter(breaks)).toEqual([]);
});
