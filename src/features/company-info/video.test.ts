/*
 * Checks how a video address is sorted into a file, a frame or the player, or into nothing if no
 * web address can be read from it. The iOS flag is passed in by each test, so the results do not
 * depend on the device.
 */
import { expect, it } from 'vitest';
import { companyVideo } from './video';

const player = (address: string, id: string) => ({ kind: 'player', address, id });

it.each([
  ['https://larkfield.example/tour.webm', false, 'file', 'video/webm'],
  ['https://larkfield.example/youtube/tour.mp4', false, 'file', 'video/mp4'],
])('plays %s as a file', (address, iOS, kind, type) => {
  expect(companyVideo(address, { iOS })).toEqual({ kind, address, type });
});

it('frames an embedded video, but not on iOS', () => {
  const address = 'https://www.youtube.com/embed/abc123';
  // Only the frame gets rel=0. The player keeps the address as it was, and its ID comes from the
  // last part of the path, because there is no v parameter.
  expect(companyVideo(address, { iOS: false })).toEqual({ kind: 'frame', address: `${address}?rel=0` });
  expect(companyVideo(address, { iOS: true })).toEqual(player(address, 'abc123'));
});

it.each([
  ['https://www.youtube.com/watch?v=abc123&t=4', 'abc123'],
  ['https://youtu.be/abc123', 'abc123'],
  ['youtu.be/abc123', 'abc123'],
])('uses the player for %s', (address, id) => {
  const complete = address.replace(/^(?!https:)/, 'https://');
  expect(companyVideo(address, { iOS: false })).toEqual(player(complete, id));
});

it.each([undefined, '', 'javascript:alert(1)', 'https://'])('plays nothing for %s', (address) => {
  expect(companyVideo(address, { iOS: false })).toBeUndefined();
});

it('does not embed pages of other hosts that only mention the video service', () => {
  // The path contains both /embed/ and youtube.com, but only the host name may decide, so this has
  // to stay a file.
  const address = 'https://harm.example/embed/youtube.com/x.mp4';
  expect(companyVideo(address, { iOS: false })?.kind).toBe('file');
});
