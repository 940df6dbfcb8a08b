// The stages at which HR counts candidates: what the statistics call each, and under which id the service lists them.
export interface Stage {
  /** Its place in the addresses of the application. */
  key: string;
  /** `ApplicationStageID`; the empty one is everybody. */
  id: string;
  title: string;
  /** In the reply of the statistics. */
  count: string;
}

const stage = (key: string, id: string, title: string, count: string): Stage => ({ key, id, title, count });

export const stages: readonly Stage[] = [
  stage('total_active_candidates', '', 'Total Active Candidates', 'TotalCandidates'),
  stage('offer_pending', '90', 'Offer Generation Pending', 'OfferGeneration'),
  stage('onboard_candidate', '100130', 'OnBoard Candidates', 'OnBoardCandidates'),
  stage('offer_accepted', '100', 'Job Offer Accepted', 'OfferAccepted'),
  stage('offer_rejected', '109', 'Job Offer Rejected', 'RejectedOffer'),
  stage('pending_submission', '110', 'Pending Submission', 'ChecklistSub'),
  stage('pending_verifcation', '119', 'Pending Verification', 'RejectedChecklist'),
  stage('docs_submitted', '120', 'Documents Submitted', 'ChecklistSubmt'),
  stage('docs_verified', '130', 'Documents Verified', 'VerifiedChecklist'),
  stage('aadhaar_verified', '300', 'Aadhaar eKYC Verified', 'AadhaareKYCVerified'),
];
