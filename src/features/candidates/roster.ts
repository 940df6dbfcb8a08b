// The roster of all candidates whom the company has sourced. A tap opens a candidate's joining kit.
import { html, type TemplateResult } from 'lit-html';
import chat from 'lucide-static/icons/message-circle.svg?raw';
import add from 'lucide-static/icons/user-round-plus.svg?raw';
import { app } from '../../app/app';
import { vent } from '../../app/events';
import { showAlert } from '../../app/notices';
import { openRecordOf } from '../../app/person';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { settings } from '../../config/settings';
import type { CandidateListRow, Requisition } from '../../contracts/candidates';
import { openConfigured } from '../../kit/configuration';
import { sameId } from '../../lib/ids';
import { icon } from '../../screen/icon';
import { openChat, whenChatReady } from '../../service/chat/peer';
import { rememberCandidates } from '../../service/chat/senders';
import { isKitModeSettled } from '../../service/session/kit-mode';
import { decryptLocalStorage } from '../../service/session/storage';
import { classic } from '../../service/wire/frames';
import { listPage } from './candidate-list';
import { columns } from './columns';

// Describes the roster for `listPage`: the functions here load the rows, search on the service and
// react to taps, while the list itself is drawn elsewhere.
app.pages.addtoCandidateList = listPage({
  async load(options) {
    const reply = await classic('GetAllCandidateDetails', { TokenValue: sessionVars.cCode ?? '' }, options);
    if (reply?.DataList) rememberCandidates(reply.DataList);
    return reply;
  },
  // Everybody, which can be megabytes.
  freshFor: 60_000,
  // The request is spread last, so it adds the search text and, if HR has chosen one, the
  // requisition.
  search: (request, options) =>
    classic('GetSearchAllCandidateDetails', { ApplicationStageID: '', ...request }, options),
  columns: [columns.requisition, columns.contact, columns.sourced],
  picked: pickRequisition,
  open: showCandidateProfile,
  // A getter, so the setting is read whenever `aside` is accessed and not once when this module
  // loads. Without chat, rows get no button.
  get aside() {
    return settings.enableChat ? chatButton : undefined;
  },
  // The click passes on the promise without waiting; `showCandidateUploadOptions` waits for HR's
  // choice.
  tools: (requireRequisition) => html`<button
    type="button"
    class="button quiet add_candidate_h"
    aria-label=${translateText('Add new candidate')}
    @click=${() => showCandidateUploadOptions(requireRequisition())}
  >${icon(add)} <span class="wide-only">${translateText('Add new candidate')}</span></button>`,
});

/**
 * Opens nothing unless the kit mode is settled. The record is set before navigating, so that it is
 * already this candidate's when the profile page opens. With dynamic profiles, `openConfigured` is
 * given the navigation to run.
 */
async function showCandidateProfile(row: CandidateListRow): Promise<void> {
  if (!(await isKitModeSettled())) return;
  openRecordOf(row);
  const open = () => navigate('candidateProfile');
  if (settings.isDynamicProfileEnabled) void openConfigured(open);
  else open();
}

/**
 * Keeps the choice in the session, with the id as a string. Without a requisition, the id is
 * cleared and the flag becomes false.
 */
function pickRequisition(requisition: Requisition | undefined): void {
  sessionVars.RequisitionID = requisition && String(requisition.RequisitionID);
  sessionVars.isRequisitionNew = !!requisition;
}

/** If HR has chosen another requisition in the form, neither the list nor the next form goes back to the old one. */
vent.on('candidate:added', (added) => {
  // The listener in list-memory.ts drops the list's own requisition filter by the same comparison.
  // Change both together, or the list and the session may disagree.
  if (!sameId(sessionVars.RequisitionID, added)) pickRequisition(undefined);
});

/** No more candidates can be added once a requisition's posts are filled. */
async function showCandidateUploadOptions(required: Promise<Requisition | undefined>): Promise<void> {
  // Undefined if HR has chosen none; then nothing happens.
  const requisition = await required;
  if (!requisition) return;
  // Done before the service is asked, so the requisition stays chosen even if it turns out to be
  // filled.
  pickRequisition(requisition);
  const reply = await classic('CheckRequisitonIsFilled', {
    ApplicantID: decryptLocalStorage('ApplicantID'),
    RequisitionID: String(requisition.RequisitionID),
  });
  // No reply ends this without an alert, whereas a reply without a first row shows a general one.
  if (!reply) return;
  const answer = reply.DataList?.[0];
  if (!answer) return void showAlert('somethingwentwrong');
  // Any answer but exactly "Allow" counts as a refusal.
  if (answer.Message !== 'Allow') return void showAlert('cannotAddCanidatesToRequisition');
  navigate('addCandidateOptions');
}

function chatButton(row: CandidateListRow): TemplateResult {
  // The button shows only an icon, so the label tells screen readers which candidate it belongs
  // to.
  const label = `${translateText('Chat with')} ${row.CandidateName}`;
  return html`<button type="button" class="icon-button chat_with_candidate_h" aria-label=${label}
    @click=${() => whenChatReady(() => openChat(row.CandidateName, String(row.ApplicantID), row.ApplicantPhoto))}>${icon(chat)}</button>`;
}
