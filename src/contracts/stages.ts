// The candidate stages in HR's statistics, with the ids that the service uses for them.
export interface Stage {
  /** Used in the app's URLs. */
  key: string;
  /** `ApplicationStageID`. Empty for all candidates. */
  id: string;
  title: string;
  /** The name of its field in the statistics. */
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
