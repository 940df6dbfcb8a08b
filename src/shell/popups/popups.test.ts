import { beforeEach, expect, test, vi } from 'vitest';
import { app } from '../../app/app';
import { askConfirmation, showAlert } from '../../app/notices';
import { first, isOpen, second } from '../../app/popup-layers';
import {
  leavePage,
  popupsClose,
  secondPopupsClose,
  showLoader,
  showPopup,
  showSecondPopup,
} from '../../app/popups';
import { find } from '../../screen/dom';
import { type Markup, View } from '../../screen/view';
import { setStage } from '../test-stage';
import './file-upload-options';

const text = () => find('#popupRegionSecond')?.textContent ?? '';
const isLoading = () => !!find('#popupRegionSecond .loader_con_h');
const press = (label: string) => {
  const buttons = [...document.querySelectorAll<HTMLButtonElement>('.popup_outer button')];
  buttons.find((button) => button.textContent?.trim() === label)?.click();
};

class Dialog extends View {
  override template(): Markup {
    return undefined as unknown as Markup;
  }
}

beforeEach(() => {
  secondPopupsClose();
  popupsClose();
  setStage();
  app.views.dialog = Dialog;
});

test('"Okay" runs its callback when the alert is gone, so that what it opens stays', () => {
  showPopup('dialog');
  showAlert('fileSize', { callBack: () => showPopup('dialog') });
  press('Okay');
  expect(isOpen(second)).toBe(false);
  expect(isOpen(first)).toBe(true);
});

test.each([
  [undefined, false],
  [true, true],
])('an alert that leaves takes the dialog below with it, but for keepPopup %s', (keepPopup, stays) => {
  showPopup('dialog');
  showAlert('fileSize', { keepPopup });
  secondPopupsClose();
  expect(isOpen(first)).toBe(stays);
});

test('"Yes" keeps the loader or alert that the answer brings up', () => {
  askConfirmation({ title: 'Sure?', callBack: () => showLoader() });
  press('Yes');
  expect(isLoading()).toBe(true);
  secondPopupsClose();
  askConfirmation({ title: 'Sure?', callBack: () => showAlert('networkError') });
  press('Yes');
  expect(text()).toContain('Please check your network connection');
});

test('the loader stays until the last request has ended, and waits behind an alert', () => {
  const loaders = [showLoader(), showLoader()];
  showAlert('fileSize');
  expect(isLoading()).toBe(false);
  loaders[0]?.close();
  expect(text()).toContain('File size');
  press('Okay');
  expect(isLoading()).toBe(true);
  loaders[1]?.close();
  expect(isOpen(second)).toBe(false);
});

test('an alert without a button stays until its reason has gone, and the next one waits behind it', () => {
  const offline = showAlert('checkInternetConn', { closebutton: false, keepPopup: true });
  showAlert('techError');
  secondPopupsClose();
  expect(text()).toContain('internet connection');
  offline.close();
  expect(text()).toContain('Something went wrong');
});

test('an alert is read before the next one shows, also when the page changes meanwhile', () => {
  askConfirmation({ title: 'Sure?' });
  showAlert('techError');
  expect(text()).toContain('Sure?');
  leavePage();
  expect(text()).toContain('Something went wrong');
  showAlert('fileSize');
  showAlert('techError');
  leavePage();
  expect(text()).toContain('Something went wrong');
  press('Okay');
  expect(text()).toContain('File size');
  press('Okay');
  expect(isOpen(second)).toBe(false);
});

test('the focus goes into a popup and comes back', () => {
  const button = document.createElement('button');
  find('#bodyRegion')?.append(button);
  button.focus();
  showAlert('fileSize');
  expect(document.activeElement?.textContent?.trim()).toBe('Okay');
  press('Okay');
  expect(document.activeElement).toBe(button);
});

test('an alert shows text from outside as text, and markup only on request', () => {
  showAlert({ text: '<b>Hello</b>' });
  expect(text()).toContain('<b>Hello</b>');
  press('Okay');
  showSecondPopup('alert', { message: { markup: '<a href="mailto:hr@x.example">HR</a>' } });
  expect(find('.subject_h a')).toBeTruthy();
});

test.each([
  ['passingData', 'no blanks', undefined],
  ['passingData', '   ', undefined],
  ['passingData', 'fine', ['yes', 'model', 7, 'fine']],
  ['editedData', 'two words', ['yes', 'model', 7, 'times', 'two words']],
])('an approval asks for a remark: %s with "%s"', (kind, remark, received) => {
  const callBack = vi.fn();
  const approval = { from: 'approval', selectedChoice: 'yes', model: 'model', itemId: 7, timings: 'times' };
  showSecondPopup('confirm', { title: 'Approve?', callBack, [kind]: approval });
  const box = find<HTMLTextAreaElement>('.popup_outer textarea');
  if (box) box.value = remark;
  press('Yes');
  expect(callBack.mock.calls[0]).toEqual(received);
  expect(isOpen(second)).toBe(!received);
});

test('a chosen upload source goes to whoever asked', () => {
  const chosen = vi.fn();
  showPopup('fileUploadOptionsView', { chosen });
  press('Take Photo');
  expect(isOpen(first)).toBe(false);
  expect(chosen).toHaveBeenCalledWith('CAMERA');
});
