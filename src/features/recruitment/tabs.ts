// The tabs of an application, in order. To add one, write its view and add a row here.
import { isApple } from '../../capture/recorder';
import { jobSettings } from '../../service/wire/recruitment';
import { AcknowledgementView } from './acknowledgement';
import { CandidateApplicationView, hasAttributes } from './attributes';
import { BasicDetailsView } from './basic-details';
import { ApplicationDocumentsView, hasUnsentDocuments } from './documents';
import { hasUnsentAnswers } from './quiz-answers';
import { QuizView } from './quiz-view';
import { hasUnsentFiles, ResumeDetailsView } from './resume';
import type { ApplicationTab } from './tab';

/**
 * The two tabs that work without a session come first, because saving the basic details opens the
 * one that the later tabs need.
 */
export const tabs: readonly ApplicationTab[] = [
  {
    id: 'candidate_attributes',
    caption: 'Candidate Attributes',
    view: 'candidateApplicationView',
    // The arrow function delays the constructor until the tab is opened. Some views start loading
    // in it, as ResumeDetailsView does.
    open: (frame) => new CandidateApplicationView({ frame }),
    withoutSession: true,
    isShown: hasAttributes,
  },
  {
    id: 'basic_details',
    caption: 'Basic Details',
    view: 'basicDetailsView',
    open: (frame) => new BasicDetailsView({ frame }),
    withoutSession: true,
  },
  {
    id: 'video_interview',
    // Apple devices do not record video, so only the other questions remain.
    caption: isApple() ? 'Quiz' : 'Video Resume',
    view: 'videoAndQuizView',
    open: (frame) => new QuizView({ frame }),
    hasUnsent: hasUnsentAnswers,
    // The settings are read at each call, so the answer follows the current job. The caption above
    // is fixed once, when this list is built.
    isShown: () => !!jobSettings().isVideoInterviewApplicable,
  },
  {
    id: 'resume_details',
    caption: 'Resume & Details',
    view: 'resumeDetailsView',
    // The check for unsent files is a function outside the view, so it can run while this tab is
    // closed.
    open: (frame) => new ResumeDetailsView({ frame }),
    hasUnsent: hasUnsentFiles,
  },
  {
    id: 'documents',
    caption: 'Documents',
    view: 'mRecDocumentview',
    open: (frame) => new ApplicationDocumentsView({ frame }),
    hasUnsent: hasUnsentDocuments,
  },
  {
    id: 'acknowledgement',
    caption: 'Acknowledgement',
    view: 'mAcknowledgementview',
    open: (frame) => new AcknowledgementView({ frame }),
  },
];
