// Selects the questions for an applicant and describes their progress as plain data, so that it can be saved.
import type { Quiz, QuizAnswer, QuizQuestion } from '../../contracts/recruitment-files';

export interface QuizProgress {
  /** The IDs of the questions in order. Saved, because some are selected at random. */
  asked: readonly number[];
  /** The index of the current question; -1 before the start. */
  position: number;
  /** The number of the chosen option, by question. */
  chosen: Readonly<Record<number, string>>;
  /** True once the answers have been sent, which is only possible once. */
  sent?: boolean;
}

export const isSpoken = ({ questionType }: QuizQuestion): boolean => questionType === 'subjective';
const isChoice = ({ questionType }: QuizQuestion): boolean => questionType === 'objective';

export function optionsOf({ option1, option2, option3, option4 }: QuizQuestion) {
  return [option1, option2, option3, option4].flatMap((text, index) =>
    text ? [{ number: String(index + 1), letter: 'ABCD'.charAt(index), text }] : [],
  );
}

/** Continues a saved quiz unless the company has changed its questions. */
export function resumeQuiz(quiz: Quiz, canRecord: boolean, saved?: QuizProgress): QuizProgress {
  const known = new Set(quiz.questions?.map(({ questionId }) => questionId));
  if (saved?.asked.every((id) => known.has(id))) return saved;
  return {
    asked: selectQuestions(quiz, canRecord).map(({ questionId }) => questionId),
    position: -1,
    chosen: {},
  };
}

/** Video questions come first, because one recording covers them all. Mandatory questions come next. */
function selectQuestions({ questions = [], configuration }: Quiz, canRecord: boolean): QuizQuestion[] {
  const optional = questions.filter((question) => isChoice(question) && question.isMandatory === false);
  const count = configuration?.randomizeQuestionsCount || optional.length;
  return [
    ...questions.filter((question) => canRecord && isSpoken(question)),
    ...questions.filter((question) => isChoice(question) && question.isMandatory === true),
    ...(count < optional.length ? shuffle(optional).slice(0, count) : optional),
  ];
}

function shuffle<Item>(items: readonly Item[]): Item[] {
  const shuffled: Item[] = [];
  for (const item of items) {
    const place = Math.floor(Math.random() * (shuffled.length + 1));
    shuffled.splice(place, 0, item);
  }
  return shuffled;
}

/** `videos` maps question IDs to the file names of their recordings. */
export function buildAnswers(
  questions: readonly QuizQuestion[],
  { chosen }: QuizProgress,
  videos: ReadonlyMap<number, string>,
): QuizAnswer[] {
  return questions.map((question) => {
    const { questionId, questionType } = question;
    return isSpoken(question)
      ? { questionId, questionType, answerText: null, videoResumeFileName: videos.get(questionId) ?? '' }
      : { questionId, questionType, answerText: chosen[questionId] ?? '', videoResumeFileName: '' };
  });
}
