// Those who have handed in their documents. A tap leads to the documents.
import { app } from '../../app/app';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { classic } from '../../service/wire/frames';
import { CandidateList } from './candidate-list';
import { columns } from './columns';
import type { ListKind } from './list-kind';

const ApplicationStageID = '120';

const submitted: ListKind = {
  name: 'candidateList',
  title: 'Documents Submitted',
  load: (options) => classic('GetStatisticsCandidateDetails', { ApplicationStageID }, options),
  search: (request, options) =>
    classic('GetSearchStatisticsCandidateDetails', { ApplicationStageID, ...request }, options),
  columns: [columns.requisition, columns.contact, columns.aadhaar, columns.sourced],
  open(candidate) {
    sessionVars.candidateToVerify = candidate;
    navigate('documentVerification');
  },
};

app.pages.candidateList = class extends CandidateList {
  constructor(options = {}) {
    super(submitted, options);
  }
};
