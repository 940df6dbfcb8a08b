/*
 * Runs a page's entry in `updates` inside a test frame, then reads the `hidden` attribute of the
 * header's buttons. Video depends on the page and the server address, Back on the device and the
 * candidate's stage.
 */
import { afterEach, expect, test } from 'vitest';
import { updates } from '../app/pages';
import { sessionVars } from '../app/session';
import { urls } from '../config/urls';
import { device } from '../device/device';
import { find } from '../screen/dom';
import { learn } from '../service/candidate/record';
import { setUpFrame } from './test-frame';

/**
 * Read before a test overwrites the address, so that `afterEach` can put it back.
 */
const { VIDEO_SERVER } = urls.baseUrls;
afterEach(() => {
  device.kind = 'browser';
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

test.each([
  ['iOS', 'OnBoarding', false],
  ['iOS', 'CheckListPostOnBoarding', true],
  ['android', 'OnBoarding', true],
] as const)(
  'on %s, documents at the stage %s have a back button: %s',
  (kind, applicationStageStatus, shown) => {
    setUpFrame();
    device.kind = kind;
    updates.documentUpload?.();
    // `learn` makes the header look up the row of `currentPage`, so the page has to be set first.
    sessionVars.currentPage = 'documentUpload';
    learn({ record: { isTraining: true, isStagingFlag: true, applicationStageStatus } });
    expect(find('.back_button_h')?.hidden).toBe(!shown);
  },
);
