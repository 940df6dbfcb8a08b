// Quiz questions for applicants. Some are answered by video. Only one position has a quiz.
import type { Quiz } from '../../src/contracts/recruitment-files';

/**
 * Builds a question with up to four options. With three, as for the shifts, option4 is undefined,
 * and a fifth would be dropped without an error.
 */
const choice = (
  questionId: string,
  isMandatory: boolean,
  questionText: string,
  options: readonly string[],
) => {
  const [option1, option2, option3, option4] = options;
  const objective = { questionId, questionType: 'objective', questionText, isMandatory };
  return { ...objective, option1, option2, option3, option4 };
};

/**
 * Has neither options nor isMandatory. The type "subjective" tells it from the questions made by
 * choice().
 */
const videoQuestion = (questionId: string, questionText: string) => ({
  questionId,
  questionType: 'subjective',
  questionText,
});

/**
 * The key is the id of a requisition, here that of the hosts on board. It is written as a number,
 * but property names are strings, so a lookup with "2102" finds it. A position without an entry
 * gives undefined, although the type doesn't say so.
 */
export const quizzes: Record<string, Quiz> = {
  2102: {
    configuration: { quizId: 'Q-31', randomizeQuestionsCount: 2 },
    questions: [
      videoQuestion('Q-311', 'Tell us about a time when you made a guest happy.'),
      videoQuestion(
        'Q-312',
        'One guest is seasick, another wants a photo, and the bell rings. What do you do first?',
      ),
      choice('Q-313', true, 'Which shifts suit you?', ['Weekdays', 'Weekends', 'Both']),
      choice('Q-314', false, 'How well do you swim?', [
        'Not at all',
        'One length',
        'Ten lengths',
        'Better than the fish',
      ]),
      choice('Q-315', false, 'Which side of a ship is port?', ['Left', 'Right', 'The one with the harbour']),
      choice('Q-316', false, 'How did you hear about us?', ['On board', 'From a friend', 'From a poster']),
    ],
  },
};
