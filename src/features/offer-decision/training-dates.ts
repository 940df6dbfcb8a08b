// Loads the training batches that a candidate can choose from.
import { deployment } from '../../config/deployment';
import type { TrainingBatch } from '../../contracts/offer';
import { addDays } from '../../lib/dates';
import { refreshRecord } from '../../service/candidate/live-record';
import { candidate } from '../../service/candidate/record';
import { type CallOptions, classic, rowsOf } from '../../service/wire/frames';

const maxDaysAhead = 360;

/** Staged candidates have submitted their documents before the offer, so they need no preparation time. */
export const isPrepared = (): boolean => candidate().isTraining && candidate().isStagingFlag;

/** Days between the joining date and the earliest training. */
export const preparationDays = (): number => (isPrepared() ? 0 : 5);

export const hasCalendar = (): boolean => candidate().trainingClassification !== 'NA';

const programmeIndex = (): number => {
  const known = candidate();
  return deployment.trainingProgrammes.findIndex(
    ({ classification, vertical }) =>
      classification === known.trainingClassification && vertical === known.vertical,
  );
};

export const isListedProgramme = (): boolean => programmeIndex() >= 0;
export const isFirstProgramme = (): boolean => programmeIndex() === 0;

/** Several batches may start on the same day. */
export const keyOf = ({ TrainingDate, TrainingAddress, CourseID, CalendarID }: TrainingBatch): string =>
  [TrainingDate, TrainingAddress, CourseID, CalendarID].join();

/**
 * Loads all batches in the year after a joining date. They depend on the programme, which a phone that has started
 * without a connection does not know yet.
 */
export async function getTrainingDatesForLocation(
  joining: Date,
  options: CallOptions,
): Promise<readonly TrainingBatch[] | undefined> {
  if (!(await refreshRecord(options))) return undefined;
  const reply = await classic(
    isPrepared() ? 'GetTrainingDatesForLocationNew' : 'GetTrainingDatesForLocation',
    {
      TrainingLocation: '',
      FromDate: addDays(joining, preparationDays()).toISOString(),
      ToDate: addDays(joining, maxDaysAhead).toISOString(),
      OBType: candidate().vertical ?? '',
    },
    options,
  );
  return rowsOf(reply);
}

export function batchesOfProgramme(batches: readonly TrainingBatch[]): readonly TrainingBatch[] {
  const { trainingClassification: programme } = candidate();
  return isListedProgramme()
    ? batches.filter(({ TrainingProgrammeName }) => TrainingProgrammeName?.trim() === programme)
    : batches;
}
