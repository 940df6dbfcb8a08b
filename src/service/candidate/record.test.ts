/*
 * Feeds `learn()` updates in the shapes of both services and as local changes, then reads the
 * result back from `candidate()`, from local storage and from the change event. Storage and user
 * are shared state, so both are emptied before every test.
 */
import { beforeEach, expect, test } from 'vitest';
import { newUser } from '../../app/user';
import { settings } from '../../config/settings';
import { View } from '../../screen/view';
import { decryptLocalStorage } from '../session/storage';
import { candidate, learn, onCandidateChange, restoreCandidate } from './record';

const stored = (...keys: string[]) => keys.map(decryptLocalStorage);

// `disablePreSoftPost` has to be off, since `candidate()` would otherwise report `isStagingFlag`
// as false whatever the record says.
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

// The second record has stage ID 0, yet 80 stays, and so does `isUploadAvailable`, which it lacks.
// The two statuses are also missing from it, but they are cleared.
test('a complete record resets the fields that it leaves out, except for lasting ones', () => {
  learn({ record: asha });
  learn({ record: { candidateFirstName: '', dateOfJoining: '', stageId: 0, isStagingFlag: null } });
  expect(
    stored('name', 'joiningDate', 'StageID', 'IsUploadAvailable', 'OfferStatus', 'ApplicationStageStatus'),
  ).toEqual(['Asha', '03/05/2027', '80', 'true', '', '']);
  expect(stored('IsTraining', 'IsStagingFlag', 'IsOCREnabled')).toEqual(['false', 'false', 'false']);
});

test('a classic row changes only the fields that it contains', () => {
  const look = {
    applicantPhoto: 'asha.jpg',
    companyLogo: 'logo.png',
    welcomeMessage: 'Ahoy',
    location: 'Kochi',
  };
  learn({ record: { ...asha, ...look } });
  const empty = { ProfilePic: '', CompanyLogo: '', WelcomeMessage: '', Location: '' };
  learn({ OfferStatus: '', FirstName: 'Asha Maria', JoiningDate: '04/19/2027', ...empty });
  expect(candidate()).toMatchObject({
    ...look,
    offerStatus: '',
    candidateFirstName: 'Asha Maria',
    joining: { text: '19 Apr, 2027' },
    isTraining: true,
    stage: 'onboarding',
  });
  expect(stored('joiningDate', 'OfferStatus', 'IsTraining')).toEqual(['04/19/2027', '', 'true']);
});

test('the offer status is case-insensitive', () => {
  learn({ OfferStatus: 'ACCEPTED' });
  expect(candidate().offerStatus).toBe('Accepted');
});

// `newUser()` drops the record in memory, not the stored copy. That copy is text, so 80 and true
// must regain their types. The token has no storage key and is left out.
test('a phone restores the record after a restart', () => {
  learn({ record: asha });
  learn({ isProceedAccepted: true });
  newUser();
  restoreCandidate();
  const { mServiceJWT, ...lasting } = asha;
  expect(candidate()).toMatchObject({ ...lasting, isProceedAccepted: true });
});

// The second call changes just the token, which `learn()` keeps out of its comparison: three
// calls, two events.
test('listeners run only when something has changed', () => {
  const changes: string[] = [];
  onCandidateChange(new View(), () => changes.push(candidate().offerStatus));
  learn({ record: asha });
  learn({ record: { ...asha, mServiceJWT: 'another' } });
  learn({ offerStatus: 'Discussed' });
  expect(changes).toEqual(['Accepted', 'Discussed']);
});
