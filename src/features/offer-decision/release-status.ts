// Reports an accepted offer to the client bank's own middleware, in its newer workflow only. The acceptance is already
// saved, so errors are only logged. Without an API token nothing is sent.
import { serverTime } from '../../app/session';
import { deployment } from '../../config/deployment';
import { settings } from '../../config/settings';
import type { CustomApi, TrainingDecisionRow } from '../../contracts/offer';
import { getFormattedDateInHifen } from '../../lib/dates';
import { candidate } from '../../service/candidate/record';
import { identityValue } from '../../service/session/identity';
import { classic } from '../../service/wire/frames';
import { outside } from '../../service/wire/outside';

const silent = {
  loader: false,
  offline: () => {},
  failed: ({ status }: { status: number }) => console.error('The release status was not reported', status),
};

export class ReleaseStatusReport {
  /** Requested in advance, while the candidate is filling in the form. */
  readonly #api: Promise<CustomApi | undefined> | undefined;

  constructor() {
    if (settings.enableNewTARVWorkflowWithEdge) this.#api = this.getCustomApi();
  }

  async getCustomApi(): Promise<CustomApi | undefined> {
    const reply = await classic('GetCustomAPI', { APIName: 'OfferReleaseStatusAPI' }, silent);
    return reply?.DataList?.[0];
  }

  async send({ StartDate, ...row }: TrainingDecisionRow = {}): Promise<void> {
    const api = await this.#api;
    const address = api?.BaseRequestUrl || deployment.releaseStatus;
    if (!StartDate || !api?.APIToken || !address) return;
    const today = getFormattedDateInHifen(new Date(serverTime()));
    await outside(
      'OfferReleaseStatus',
      [
        {
          ApplicantCode: identityValue('ApplicantID') || candidate().userId || '',
          Status: 'Soft Offer Released',
          Status_As_On: row.Status_As_On || today,
          Offer_Acceptance_Status: candidate().offerStatus,
          Offer_Acceptance_Date: row.Offer_Acceptance_Date || today,
          Joining_Date: getFormattedDateInHifen(new Date(StartDate)),
          SAPHirining_Confirmation_Status: 'NA',
          SAPHirining_Confirmation_Data: 'NA',
          position_id: row.position_id,
        },
      ],
      {
        ...silent,
        address,
        headers: { 'API-Token': api.APIToken },
      },
    );
  }
}
