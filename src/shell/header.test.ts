import { afterEach, expect, test } from 'vitest';
import { updates } from '../app/pages';
import { urls } from '../config/urls';
import { find } from '../screen/dom';
import { setUpFrame } from './test-frame';

const { VIDEO_SERVER } = urls.baseUrls;
afterEach(() => {
  urls.baseUrls.VIDEO_SERVER = VIDEO_SERVER;
});

test.each([
  ['chatLayout', VIDEO_SERVER, true],
  ['chatLayout', '', false],
  ['connect', VIDEO_SERVER, false],
])('the video button on %s with the video page "%s"', (page, address, shown) => {
  setUpFrame();
  urls.baseUrls.VIDEO_SERVER = address;
  updates[page]?.();
  expect(find('.start_video_h')?.hidden).toBe(!shown);
});
