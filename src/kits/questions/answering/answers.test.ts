import { expect, it } from 'vitest';
import { readQuestion } from '@/kits/questions/question/readQuestion';
import { choose, isComplete, startAnswer, withAnswers, writeExercise, type QuestionAnswer } from './answers';
import { joinTexts, safeAddress, type Piece } from './pieces';
import { exercisesByID, exercisesByPlace } from './submission';

const question = readQuestion({
  id: 7,
  type: 4,
  item: [
    { exerciseItemID: 71, type: 6, question: [{ options: [1, 2, 3].map((id) => ({ id, text: 'x' })) }] },
    { exerciseItemID: 72, type: 2, question: [{ id: 721 }, { id: 722 }] },
    { exerciseItemID: 73, type: 5, question: [{ id: 731 }] },
  ],
});

const answered = (parts: Piece[][], chosen: number[] = []): QuestionAnswer => ({
  id: 7,
  items: [
    { chosen, parts: [] },
    { chosen: [], parts },
    { chosen: [], parts: [] },
  ],
});

it('toggles options and stores the chosen ones in option order', () => {
  const {
    items: [choice],
  } = startAnswer(question);
  for (const id of [3, 1, 2, 1]) choose(question.items[0]!, choice!, id);
  expect(choice!.chosen).toEqual([2, 3]);
});

it('joins text, photos and recordings into HTML, and escapes unsafe characters', () => {
  const pieces: Piece[] = [
    { type: 'text', text: 'a<b\n& c' },
    { type: 'picture', url: 'https://files.test/我的 "照片".jpg', file: 'data:' },
    { type: 'voice', url: 'https://files.test/1.mp3', duration: 4200.4 },
    { type: 'picture', file: 'data:not-uploaded' },
    { type: 'text', text: 'y' },
  ];
  const picture = '<img src="https://files.test/%E6%88%91%E7%9A%84%20%22%E7%85%A7%E7%89%87%22.jpg">';
  const voice = '<audio duration="4200" src="https://files.test/1.mp3"></audio>';
  const answers = (join?: typeof joinTexts) => writeExercise(question, answered([[], pieces]), join)!.items[0]!.answers;
  expect(answers()).toEqual([{ subjectiveID: 722, answer: `a&lt;b<br>&amp; c<br>${picture}<br>${voice}<br>y` }]);
  expect(answers(joinTexts)![0]!.answer).toBe(`a&lt;b<br>&amp; c${picture}${voice}<br>y`.replaceAll('"', ''));
});

it('escapes both kinds of quotes, also in a data URL', () => {
  expect(safeAddress('data:,"\'')).toBe('data:,%22%27');
});

it('omits unanswered items from the submission, and restores the answers from a submission', () => {
  expect(writeExercise(question, startAnswer(question))).toBeUndefined();
  const entry = writeExercise(question, answered([[{ type: 'text', text: '1' }]], [1, 3]))!;
  expect(entry).toEqual({
    exerciseID: 7,
    type: 4,
    items: [
      { exerciseItemID: 71, type: 6, option: [1, 3] },
      { exerciseItemID: 72, type: 2, answers: [{ subjectiveID: 721, answer: '1' }] },
    ],
  });
  const restored = withAnswers(
    question,
    JSON.parse(
      JSON.stringify(entry)
        .replace(/\b(71|1|721)\b/g, '"$1"')
        .replace(/""/g, '"'),
    ),
  );
  expect(restored.items.map(({ isAnswered }) => isAnswered)).toEqual([true, true, false]);
  expect(writeExercise(restored, startAnswer(restored))).toMatchObject({ items: [{}, { answers: [{ answer: '1' }] }] });
  expect(isComplete(startAnswer(restored))).toBe(false);
});

it('lists exercises by id or by position, all or only the changed ones', () => {
  const questions = [9, 7, 8].map((id) =>
    readQuestion({ id, type: 1, item: [{ exerciseItemID: id * 10, type: 1, question: [{ options: [{ id: 1 }] }] }] }),
  );
  const answers = questions.map(startAnswer);
  for (const index of [0, 1]) answers[index]!.items[0]!.chosen = [1];
  const ids = (entries: ({ exerciseID: unknown } | null)[]) => entries.map((entry) => entry && entry.exerciseID);
  expect(ids(exercisesByID(questions, answers))).toEqual([7, 9]);
  expect(exercisesByPlace(questions, answers)).toMatchObject([
    { exerciseID: 9 },
    { exerciseID: 7 },
    { exerciseID: 8, items: [], noAnswerSave: 1 },
  ]);
  expect(ids(exercisesByPlace(questions, answers, (index) => index === 1))).toEqual([null, 7]);
});
