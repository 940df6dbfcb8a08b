/*
 * Checks how a quiz is selected, continued and turned into answers, using plain data without a
 * view or a service. The questions are built by two small helpers, one for each way of answering,
 * and shared by the tests of selection and continuation. Random selection is tested by repetition,
 * since the generator is not replaced.
 */
import { expect, test } from 'vitest';
import type { QuizQuestion } from '../../contracts/recruitment-files';
import type { Id } from '../../lib/ids';
import { buildAnswers, resumeQuiz } from './quiz';

const spoken = (questionId: Id): QuizQuestion => ({
  questionId,
  questionType: 'subjective',
  questionText: 'Why?',
});
const choice = (questionId: number, isMandatory?: boolean): QuizQuestion => ({
  questionId,
  questionType: 'objective',
  questionText: 'Which?',
  isMandatory,
  option1: 'This',
});

/**
 * Questions 5 and 7 must never be selected: 5 does not say whether it is mandatory, and the type
 * of 7 is written with a capital letter.
 */
const questions = [
  choice(1, false),
  spoken(2),
  choice(3, true),
  choice(4, false),
  choice(5),
  choice(6, false),
  { ...spoken(7), questionType: 'Subjective' },
  spoken(8),
];
const quiz = (randomizeQuestionsCount?: number) => ({
  configuration: { quizId: 1, randomizeQuestionsCount },
  questions,
});

test('asks video questions first, then mandatory ones, then all or some optional ones in random order', () => {
  expect(resumeQuiz(quiz(), true).asked).toEqual([2, 8, 3, 1, 4, 6]);
  // A count of 3 equals the number of optional questions (1, 4 and 6), so nothing is drawn and
  // they keep their order.
  expect(resumeQuiz(quiz(3), true).asked).toEqual([2, 8, 3, 1, 4, 6]);
  expect(resumeQuiz(quiz(), false).asked).toEqual([3, 1, 4, 6]);
  const seen = new Set<string>();
  for (let round = 0; round < 300; round++) {
    // The first entry is the mandatory question 3; the two drawn ones follow. Two out of three in
    // either order make six pairs, and 300 rounds make it practically impossible to miss one.
    const drawn = resumeQuiz(quiz(2), false).asked.slice(1);
    expect(new Set(drawn).size).toBe(2);
    seen.add(drawn.join());
  }
  expect([...seen].sort()).toEqual(['1,4', '1,6', '4,1', '4,6', '6,1', '6,4']);
});

// The position follows the current question, 6. Without questions 1 and 2, only 8 and 3 are left
// before it, so position 3 becomes 2. If no saved question is left, the quiz starts afresh and
// drops the chosen options.
test.each([
  ['unchanged', questions, { asked: [2, 8, 3, 6, 1], position: 3 }],
  [
    'with new questions',
    [spoken(9), choice(10, true), choice(11, false), ...questions],
    { asked: [2, 8, 3, 6, 1, 9, 10], position: 3 },
  ],
  ['without the first questions', questions.slice(2), { asked: [8, 3, 6], position: 2 }],
  ['with other questions only', [choice(9, true)], { asked: [9], position: -1, chosen: {} }],
])('continues a saved quiz that is now %s', (_how, now, progress) => {
  const saved = { asked: [2, 8, 3, 6, 1], position: 3, chosen: { 3: '2' } };
  expect(resumeQuiz({ questions: now }, true, saved)).toEqual({ chosen: saved.chosen, ...progress });
});

test('builds the answers from recordings and chosen options', () => {
  const progress = { asked: [], position: 2, chosen: { 3: '2' } };
  const answers = buildAnswers(
    [spoken(2), choice(3, true), choice(4, false)],
    progress,
    new Map([['2', 'a.webm']]),
  );
  // A video answer has null as its text, whereas a multiple choice question left open has an empty
  // string.
  expect(answers.map(({ answerText, videoResumeFileName }) => [answerText, videoResumeFileName])).toEqual([
    [null, 'a.webm'],
    ['2', ''],
    ['', ''],
  ]);
});
