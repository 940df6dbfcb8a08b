// Selects the questions for an applicant and describes their progress as plain data, so that it can be saved.
import type { Quiz, QuizAnswer, QuizQuestion } from '../../contracts/recruitment-files';
import { type Id, sameId } from '../../lib/ids';

export interface QuizProgress {
  /** The IDs of the questions in order. Saved, because some are selected at random. */
  asked: readonly Id[];
  /** The index of the current question; -1 before the start. */
  position: number;
  /** The number of the chosen option, by question. */
  chosen: Readonly<Record<Id, string>>;
  /** True if the answers were sent without a reply. */
  submitted?: boolean;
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

/**
 * Continues a saved quiz. If the company has changed it since, questions that no longer exist are left out, and new ones
 * that everybody has to answer come at the end.
 */
export function resumeQuiz(quiz: Quiz, canRecord: boolean, saved?: QuizProgress): QuizProgress {
  const { questions = [], configuration } = quiz;
  const exists = (id: Id) => questions.some(({ questionId }) => sameId(questionId, id));
  const required = requiredQuestions(questions, canRecord).map(({ questionId }) => questionId);
  const known = saved?.asked.filter(exists) ?? [];
  if (!saved || !known.length) {
    const optional = optionalQuestions(questions, configuration?.randomizeQuestionsCount);
    return { asked: [...required, ...optional], position: -1, chosen: {} };
  }
  const asked = [...known, ...required.filter((id) => !known.some((other) => sameId(other, id)))];
  const before = saved.asked.slice(0, Math.max(saved.position, 0)).filter(exists).length;
  const position = saved.position < 0 ? -1 : Math.min(before, asked.length - 1);
  return { ...saved, asked, position };
}

/** Video questions come first, because one recording covers them all. */
const requiredQuestions = (questions: readonly QuizQuestion[], canRecord: boolean): QuizQuestion[] => [
  ...questions.filter((question) => canRecord && isSpoken(question)),
  ...questions.filter((question) => isChoice(question) && question.isMandatory === true),
];

/** `count` is how many are drawn at random; 0 means all of them. */
function optionalQuestions(questions: readonly QuizQuestion[], count = 0): Id[] {
  const optional = questions
    .filter((question) => isChoice(question) && question.isMandatory === false)
    .map(({ questionId }) => questionId);
  return count && count < optional.length ? shuffle(optional).slice(0, count) : optional;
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
  videos: ReadonlyMap<string, string>,
): QuizAnswer[] {
  return questions.map((question) => {
    const { questionId, questionType } = question;
    return isSpoken(question)
      ? {
          questionId,
          questionType,
          answerText: null,
          videoResumeFileName: videos.get(String(questionId)) ?? '',
        }
      : { questionId, questionType, answerText: chosen[questionId] ?? '', videoResumeFileName: '' };
  });
}
