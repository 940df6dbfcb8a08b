/*
 * Holds two requests open and answers them in reverse order.
 */
import { expect, test } from 'vitest';
import { View } from '../screen/view';
import { Loaded } from './loaded';

test('the reply to the last request counts, even if an older one arrives after it', async () => {
  const waiting: ((data: string) => void)[] = [];
  const page = new Loaded(new View(), () => new Promise<string>((resolve) => waiting.push(resolve)));
  const loads = [page.load(), page.load()];
  // Sets `#answered` to 2, so the reply to request 1 is dropped.
  waiting[1]?.('new');
  await loads[1];
  waiting[0]?.('old');
  await loads[0];
  expect(page.data).toBe('new');
});
