// The candidates who have submitted their documents. A tap opens the documents for verification.
import { app } from '../../app/app';
import { openDocumentsOf } from '../../app/person';
import { navigate } from '../../app/router';
import { classic } from '../../service/wire/frames';
import { listPage } from './candidate-list';
import { columns } from './columns';

/**
 * Both requests below send this id, so the list and its search cover the same stage.
 */
const ApplicationStageID = '120';

app.pages.candidateList = listPage({
  title: 'Documents Submitted',
  load: (options) => classic('GetStatisticsCandidateDetails', { ApplicationStageID }, options),
  // Fields of the request win over the two defaults, as they are spread last.
  search: (request, options) =>
    classic(
      'GetSearchStatisticsCandidateDetails',
      { ApplicationStageID, RequisitionID: '0', ...request },
      options,
    ),
  columns: [columns.requisition, columns.contact, columns.aadhaar, columns.sourced],
  // The candidate is handed over first, because navigate receives only the name of the page.
  open(candidate) {
    openDocumentsOf(candidate);
    navigate('documentVerification');
  },
});
