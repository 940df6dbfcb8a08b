import { beforeEach, expect, test } from 'vitest';
import { newUser } from '../../app/user';
import { settings } from '../../config/settings';
import { View } from '../../screen/view';
import { decryptLocalStorage } from '../session/storage';
import { candidate, learn, onCandidateChange, restoreCandidate } from './record';

const stored = (...keys: string[]) => keys.map(decryptLocalStorage);

beforeEach(() => {
  localStorage.clear();
  settings.webApp = false;
  settings.disablePreSoftPost = false;
  newUser();
});

const asha = {
  offerStatus: 'Accepted',
  applicationStageStatus: 'OnBoarding',
  candidateFirstName: 'Asha',
  dateOfJoining: '03/05/2027',
  isTraining: true,
  isUploadAvailable: true,
  isStagingFlag: true,
  stageId: 80,
  mServiceJWT: 'bearer',
};

test('a whole record: what it leaves out is not so, but for what lasts', () => {
  learn({ record: asha });
  learn({ record: { candidateFirstName: '', stageId: 0, isStagingFlag: null } });
  expect(stored('name', 'StageID', 'IsUploadAvailable', 'OfferStatus', 'ApplicationStageStatus')).toEqual([
    'Asha',
    '80',
    'true',
    '',
    '',
  ]);
  expect(stored('IsTraining', 'IsStagingFlag', 'IsOCREnabled')).toEqual(['false', 'false', 'false']);
});

test('a row tells of what it names only, under names of its own', () => {
  learn({ record: asha });
  learn({ OfferStatus: '', FirstName: 'Asha Maria', JoiningDate: '04/19/2027' });
  expect(candidate()).toMatchObject({
    offerStatus: '',
    candidateFirstName: 'Asha Maria',
    joining: { text: '19 Apr, 2027' },
    isTraining: true,
    stage: 'onboarding',
  });
  expect(stored('joiningDate', 'OfferStatus', 'IsTraining')).toEqual(['04/19/2027', '', 'true']);
});

test('an offer is accepted in any letter case', () => {
  learn({ OfferStatus: 'ACCEPTED' });
  expect(candidate().offerStatus).toBe('Accepted');
});

test('a phone that starts again knows what it knew', () => {
  learn({ record: asha });
  learn({ isProceedAccepted: true });
  newUser();
  restoreCandidate();
  const { mServiceJWT, ...lasting } = asha;
  expect(candidate()).toMatchObject({ ...lasting, isProceedAccepted: true });
});

test('only what is new is news', () => {
  const news: string[] = [];
  onCandidateChange(new View(), () => news.push(candidate().offerStatus));
  learn({ record: asha });
  learn({ record: { ...asha, mServiceJWT: 'another' } });
  learn({ offerStatus: 'Discussed' });
  expect(news).toEqual(['Accepted', 'Discussed']);
});
