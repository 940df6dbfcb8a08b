// All operations of the service that the application calls.
import { acceptanceOperations } from './acceptance';
import { candidatesOperations } from './candidates';
import { chatOperations } from './chat';
import { documentOperations } from './documents';
import { fileOperations } from './files';
import { homeOperations } from './home';
import { hrKitOperations } from './hr-kit';
import { kitOperations } from './kit';
import { aboutMeOperations } from './kit-about-me';
import { coordinatesOperations } from './kit-coordinates';
import { familyOperations } from './kit-family';
import { identityOperations } from './kit-identity';
import { skillsOperations } from './kit-skills';
import { kycOperations } from './kyc';
import { languageOperations } from './language';
import { loginOperations } from './login';
import { newCandidateOperations } from './new-candidates';
import { noticeOperations } from './notices';
import { offerOperations } from './offer';
import type {
  ClassicOperation,
  HandlerOperation,
  HrOperation,
  MicroOperation,
  Operation,
  OutsideOperation,
  ReplyOf,
  RequestOf,
  UploadOperation,
} from './operation';
import { recruitmentOperations } from './recruitment';
import { recruitmentFileOperations } from './recruitment-files';
import { sessionOperations } from './session';
import { supersededOperations } from './superseded';
import { verificationOperations } from './verification';

export const operations = {
  ...sessionOperations,
  ...loginOperations,
  ...homeOperations,
  ...chatOperations,
  ...kitOperations,
  ...hrKitOperations,
  ...candidatesOperations,
  ...newCandidateOperations,
  ...kycOperations,
  ...noticeOperations,
  ...verificationOperations,
  ...identityOperations,
  ...coordinatesOperations,
  ...familyOperations,
  ...skillsOperations,
  ...aboutMeOperations,
  ...languageOperations,
  ...fileOperations,
  ...documentOperations,
  ...recruitmentOperations,
  ...recruitmentFileOperations,
  ...offerOperations,
  ...acceptanceOperations,
  ...supersededOperations,
};

export type Operations = typeof operations;
export type OperationName = keyof Operations;
type NamesOf<Frame> = {
  [Name in OperationName]: Operations[Name] extends Frame ? Name : never;
}[OperationName];
export type ClassicName = NamesOf<ClassicOperation>;
export type MicroName = NamesOf<MicroOperation>;
export type HrName = NamesOf<HrOperation>;
export type HandlerName = NamesOf<HandlerOperation>;
export type UploadName = NamesOf<UploadOperation>;
export type OutsideName = NamesOf<OutsideOperation>;
export type Request<Name extends OperationName> = RequestOf<Operations[Name]>;
export type Reply<Name extends OperationName> = ReplyOf<Operations[Name]>;

export function pathOf(name: OperationName): string {
  const { path }: Operation = operations[name];
  return path.endsWith('/') ? path + name : path;
}

/** The user may go back while such a request is running. Changes block the back button until they have finished. */
export const isReadOnly = (name: OperationName, request: { TransType?: string }): boolean =>
  // The operation for referrals both loads and saves them.
  !operations[name].confirms || request.TransType === 'GetDetails';
