/*
 * Checks the popup for one-time passwords: the countdown to the next resend, and what happens to
 * empty, wrong and rejected codes. The tests open the popup first and then start the countdown,
 * which writes into the open popup once per fake second. What "Accept" does is looked up by the
 * current page, so the page is set before each test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { first, isOpen } from '../app/popup-layers';
import { showPopup } from '../app/popups';
import { sessionVars } from '../app/session';
import { find, isVisible } from '../screen/dom';
import { markCodeRejected, otpFlows, startResendOtpTimer } from './read-otp';
import { setUpFrame } from './test-frame';

beforeEach(() => {
  vi.useFakeTimers();
  setUpFrame();
  sessionVars.currentPage = 'userLogin';
});

afterEach(() => vi.useRealTimers());

const accept = () => find('.read_otp_approve_h')?.click();
const shown = (selector: string) => isVisible(find(selector));

test('another code can be requested after 61 seconds', () => {
  showPopup('readOtpView');
  startResendOtpTimer();
  // The steps add up: 1 second, then 59 more. At 60 the countdown shows 0 but still runs, and only
  // the next second brings the button.
  const seen = [1, 59].map((seconds) => {
    vi.advanceTimersByTime(seconds * 1000);
    return find('.resendOtp_timer_h')?.textContent;
  });
  expect(seen).toEqual(['59', '0']);
  expect(shown('.otp_resend_h')).toBe(false);
  vi.advanceTimersByTime(1000);
  expect([shown('.otp_resend_h'), shown('.remainingTimeContainer_h')]).toEqual([true, false]);
});

test('the countdown does not depend on a clock that is set meanwhile', () => {
  showPopup('readOtpView');
  startResendOtpTimer();
  // The clock goes back by a year, yet two seconds still count as two.
  vi.setSystemTime(Date.now() - 365 * 86_400_000);
  vi.advanceTimersByTime(2000);
  expect(find('.resendOtp_timer_h')?.textContent).toBe('58');
});

test('the countdown continues while the phone is asleep', () => {
  showPopup('readOtpView');
  startResendOtpTimer();
  // The clock jumps ahead by five minutes without a tick, as after sleep. The first tick
  // afterwards has to end the countdown.
  vi.setSystemTime(Date.now() + 300_000);
  vi.advanceTimersByTime(1000);
  expect(shown('.otp_resend_h')).toBe(true);
});

test('an empty code shows an error, and a rejected code can be entered again', () => {
  const submit = vi.fn();
  otpFlows.userLogin = { submit, resend: vi.fn() };
  const popup = showPopup('readOtpView');
  startResendOtpTimer();
  accept();
  expect(find('.otp_error_h')?.textContent).toBe('Please enter an OTP');
  expect([isOpen(first), submit.mock.calls.length]).toEqual([true, 0]);
  const entry = find<HTMLInputElement>('.read_otp_val_h');
  // Six digits are too many for five, so nothing is submitted and the entry stays for correction.
  // Below, "111 11 " is submitted as "11111".
  if (entry) entry.value = '111 112';
  accept();
  expect([entry?.value, submit.mock.calls.length]).toEqual(['111 112', 0]);
  if (entry) entry.value = '111 11 ';
  accept();
  expect(submit).toHaveBeenCalledWith(popup.view, '11111');
  markCodeRejected(popup.view);
  // A countdown that was still running would hide the resend button again within these seconds.
  vi.advanceTimersByTime(5000);
  expect([entry?.value, shown('.otp_error_h'), shown('.otp_resend_h')]).toEqual(['', true, true]);
});
