// The details of an employee's request (leave, outdoor duty or attendance correction) and its approvers.
import './self-service.css';
import { html, nothing } from 'lit-html';
import paper from 'lucide-static/icons/paperclip.svg?raw';
import { app } from '../../app/app';
import { showAlert } from '../../app/notices';
import type { PopupOptions } from '../../app/popups';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { openFromRequest } from '../../capture/stored';
import { settings } from '../../config/settings';
import { serviceAddress } from '../../config/urls';
import { icon } from '../../screen/icon';
import { type Markup, View } from '../../screen/view';
import { card } from '../../shell/popups/card';
import { parseRows, type Row, requestTables } from './tables';
import { balanceFacts, type Fact, leaveFacts, outdoorFacts, regularisationFacts } from './transaction-facts';

/** The ids of a request. */
export interface TransactionRow {
  ModuleCode: string;
  SubModuleCode: string;
  RequestID: number | string;
  LeaveSubTypeId?: number | string;
}

interface Transaction {
  title?: string;
  facts: Fact[];
  balance?: Fact[];
  status?: Row;
  attachment?: string;
}

const badges: Record<string, string> = { 2: '', 5: 'bad', 8: 'bad', 13: 'done' };

class TransactionView extends View<PopupOptions & { selectedModel: TransactionRow }> {
  #transaction: Transaction = { facts: [] };
  #approvers: Row[] = [];

  constructor(options: PopupOptions & { selectedModel: TransactionRow }) {
    super(options);
    void this.#load(options.selectedModel);
  }

  override template(): Markup {
    const { title = this.options.title ?? '', facts, balance, status, attachment } = this.#transaction;
    const badge = badges[String(status?.StatusID)];
    return card(
      { title, hook: 'confirmation_h', closes: this },
      html`<div class="transaction">
        ${badge === undefined ? nothing : html`<p class="badge ${badge} approval_status_h">${status?.StatusDescription}</p>`}
        ${list(facts)}
        ${
          attachment
            ? html`<button type="button" class="button quiet attachment_container_h" @click=${this.downloadRelatedAttachment}>
                ${icon(paper)} ${attachment}
              </button>`
            : nothing
        }
        ${balance ? html`<details><summary>${translateText('Leave balance')}</summary>${list(balance)}</details>` : nothing}
        ${this.#approvers.length ? html`<h3>${translateText('Approvers')}</h3>` : nothing}
        <ul class="approverData">${this.#approvers.map(approver)}</ul>
      </div>`,
    );
  }

  /** Loads everything before rendering, because the details depend on each other. */
  async #load(row: TransactionRow): Promise<void> {
    const { ModuleCode, SubModuleCode, LeaveSubTypeId: Parameter1 } = row;
    const load = loaders[`${ModuleCode}/${SubModuleCode}`.toLowerCase()];
    if (!load) return;
    const LoggedInEmpCode = sessionVars.employeeCode;
    const [transaction, approvers] = await Promise.all([
      load(row),
      requestTables('getApproverList', { ModuleCode, LoggedInEmpCode, Parameter1 }),
    ]);
    if (this.closed) return;
    this.#transaction = transaction;
    this.#approvers = parseRows(approvers?.Table1);
    this.render();
  }

  downloadRelatedAttachment(): void {
    openFromRequest(this.#requestAttachment());
  }

  async #requestAttachment(): Promise<[address: string, name: string] | undefined> {
    const { attachment: FileName = '' } = this.#transaction;
    const reply = await requestTables('downloadAttachment', {
      ...requestIds(this.options.selectedModel),
      FileName,
      Mode: 'Download',
      Module: 'Utility',
      Method: 'SetFilePath',
      DocumentOf: 'LeaveManagementSystem\\LeaveTransactionFiles',
      UploadDocumentType1: 'Document',
      DocumentType1: 'Subscription',
    });
    if (!reply) return undefined;
    // The servers append the number of files found.
    const path = reply.Table1?.replace('../../', '').replace(/, [01]$/, '');
    if (!path) {
      showAlert('docNotFound', {}, 'sorry');
      return undefined;
    }
    const address = encodeURI(serviceAddress(settings.production_server, '_attachment_download', path));
    return [new URL(address, location.href).href, FileName];
  }
}

const list = (facts: readonly Fact[]): Markup => html`<dl class="facts">
  ${facts
    .filter(([, , value]) => value || value === 0)
    .map(
      ([hook, label, value]) =>
        html`<div><dt>${translateText(label)}</dt><dd class=${hook}>${value}</dd></div>`,
    )}
</dl>`;

function approver({
  EmployeePhoto,
  Salutation,
  FirstName,
  MiddleName,
  LastName,
  MobileNo,
  Email,
}: Row): Markup {
  const name = [Salutation, FirstName, MiddleName, LastName].filter(Boolean).join(' ');
  return html`<li>
    <img src=${EmployeePhoto || 'img/no-user-home.svg'} alt="" />
    <p><strong>${name}</strong> <span class="soft small">${MobileNo}</span> <span class="soft small">${Email}</span></p>
  </li>`;
}

const requestIds = ({ LeaveSubTypeId, RequestID }: TransactionRow) => ({
  LeaveSubTypeID: LeaveSubTypeId,
  ApplyForEmpCode: sessionVars.employeeCode,
  ApplyForEmployeeCode: sessionVars.employeeCode,
  TranID: RequestID,
});

const loaders: Record<string, (row: TransactionRow) => Promise<Transaction>> = {
  'tna/outdoor': outdoor,
  'lms/lms': leave,
  'tna/regularization': regularisation,
  'tna/shiftchange': regularisation,
};

async function outdoor({ RequestID }: TransactionRow): Promise<Transaction> {
  const { employeeCode: LoggedInEmpCode } = sessionVars;
  const reply = await requestTables('get_outdoor_details', { OutDoorID: RequestID, LoggedInEmpCode });
  return { facts: outdoorFacts(parseRows(reply?.Table1)[0]) };
}

async function leave(row: TransactionRow): Promise<Transaction> {
  const ids = requestIds(row);
  const { LeaveSubTypeID } = ids;
  const [balance, details, reasons] = await Promise.all([
    requestTables('get_employee_summary_with_balance', { LeaveSubTypeID }),
    requestTables('leave_transaction_details', ids),
    requestTables('leave_type_change', { ...ids, TransType: 'LeaveTypeChange', Mode: 'View' }),
  ]);
  const [status] = parseRows(details?.Message);
  const { LeaveTypeDescription } = parseRows(balance?.Table2)[0] ?? {};
  return {
    title: LeaveTypeDescription ? `${LeaveTypeDescription} Approval` : undefined,
    facts: status ? leaveFacts(status, parseRows(reasons?.Table3)) : [],
    balance: balance && balanceFacts(parseRows(balance.Table1)[0], parseRows(balance.Table3)[0]),
    status,
    attachment: String(status?.Attachment ?? ''),
  };
}

async function regularisation(row: TransactionRow): Promise<Transaction> {
  const reply = await requestTables('getAppliedRegularisationData', {
    SubModuleCode: row.SubModuleCode,
    Module: row.ModuleCode,
    SelectedDate: '',
    XMLVariable1: '1',
    ID: row.RequestID,
  });
  return { facts: regularisationFacts(parseRows(reply?.Table1)[0]) };
}

app.views.viewTransaction = TransactionView;
