// Which questions an applicant is asked, how far he is, and what he has answered: plain values, which can wait until
// he comes back.
import type { Quiz, QuizAnswer, QuizQuestion } from '../../contracts/recruitment-files';

export interface QuizProgress {
  /** In the order in which they are asked, as some are drawn by lot. */
  asked: readonly number[];
  /** Of the question on the screen; -1 before the start. */
  position: number;
  /** The number of the chosen option, by question. */
  chosen: Readonly<Record<number, string>>;
  /** It can be sent once only. */
  sent?: boolean;
}

export const isSpoken = ({ questionType }: QuizQuestion): boolean => questionType === 'subjective';
const isChoice = ({ questionType }: QuizQuestion): boolean => questionType === 'objective';

export function optionsOf({ option1, option2, option3, option4 }: QuizQuestion) {
  return [option1, option2, option3, option4].flatMap((text, index) =>
    text ? [{ number: String(index + 1), letter: 'ABCD'.charAt(index), text }] : [],
  );
}

/** Who comes back goes on with the questions that he had, unless the company has changed them. */
export function takeUp(quiz: Quiz, records: boolean, kept?: QuizProgress): QuizProgress {
  const known = new Set(quiz.questions?.map(({ questionId }) => questionId));
  if (kept?.asked.every((id) => known.has(id))) return kept;
  return { asked: draw(quiz, records).map(({ questionId }) => questionId), position: -1, chosen: {} };
}

/** What is answered aloud comes first, as one recording covers it all; then what must be answered. */
function draw({ questions = [], configuration }: Quiz, records: boolean): QuizQuestion[] {
  const optional = questions.filter((question) => isChoice(question) && question.isMandatory === false);
  const count = configuration?.randomizeQuestionsCount || optional.length;
  return [
    ...questions.filter((question) => records && isSpoken(question)),
    ...questions.filter((question) => isChoice(question) && question.isMandatory === true),
    ...(count < optional.length ? shuffle(optional).slice(0, count) : optional),
  ];
}

function shuffle<Item>(items: readonly Item[]): Item[] {
  const drawn: Item[] = [];
  for (const item of items) {
    const place = Math.floor(Math.random() * (drawn.length + 1));
    drawn.splice(place, 0, item);
  }
  return drawn;
}

/** `videos` names the recording in which a question is answered. */
export function answersOf(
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
