// The handlers of all operations.
import type { Operations } from '../../src/contracts/operations';
import type { Handlers } from '../call';
import { acceptanceHandlers } from './acceptance';
import { candidatesHandlers } from './candidates';
import { chatHandlers } from './chat';
import { documentHandlers } from './documents';
import { fileHandlers } from './files';
import { homeHandlers } from './home';
import { hrKitHandlers } from './hr-kit';
import { kitHandlers } from './kit';
import { aboutMeHandlers } from './kit-about-me';
import { coordinatesHandlers } from './kit-coordinates';
import { familyHandlers } from './kit-family';
import { identityHandlers } from './kit-identity';
import { skillsHandlers } from './kit-skills';
import { kycHandlers } from './kyc';
import { languageHandlers } from './language';
import { loginHandlers } from './login';
import { newCandidateHandlers } from './new-candidates';
import { noticeHandlers } from './notices';
import { offerHandlers } from './offer';
import { recruitmentHandlers } from './recruitment';
import { recruitmentFileHandlers } from './recruitment-files';
import { sessionHandlers } from './session';
import { supersededHandlers } from './superseded';
import { verificationHandlers } from './verification';

/**
 * Merges the groups into one table keyed by operation name, from which serveOperations in
 * server/frames.ts takes the handler for each route. The annotation checks the merged table
 * against the full set of operations, so a new group has to be imported and spread here as well.
 * Keep names unique across the groups: a later spread replaces an earlier entry without a compiler
 * error. If sessionHandlers and supersededHandlers both had an operation of the same name, the one
 * in supersededHandlers would run.
 */
export const handlers: Handlers<Operations> = {
  ...sessionHandlers,
  ...loginHandlers,
  ...homeHandlers,
  ...chatHandlers,
  ...kitHandlers,
  ...hrKitHandlers,
  ...candidatesHandlers,
  ...newCandidateHandlers,
  ...kycHandlers,
  ...noticeHandlers,
  ...verificationHandlers,
  ...identityHandlers,
  ...coordinatesHandlers,
  ...familyHandlers,
  ...skillsHandlers,
  ...aboutMeHandlers,
  ...languageHandlers,
  ...fileHandlers,
  ...documentHandlers,
  ...recruitmentHandlers,
  ...recruitmentFileHandlers,
  ...offerHandlers,
  ...acceptanceHandlers,
  ...supersededHandlers,
};
