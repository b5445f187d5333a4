import express from 'express';
import type { Exercise } from './school/exercises';
import { exerciseOfWrong, similarTo } from './school/wrongQuestions';

interface BookletPart {
  heading: string;
  text: string;
}

const letters = 'ABCDEFGHIJK';

/** Strips the tags of the sample exercises. The app's `plainText` needs a document, and a server has none. */
const plainText = (markup = '') =>
  markup
    .replace(/<(?:br|\/?p)>/g, ' ')
    .replace(/<[^>]*>/g, '')
    .replace(/&lt;/g, '<')
    .replace(/&gt;/g, '>')
    .replace(/\s+/g, ' ')
    .trim();

const questionPart = ({ text, items }: Exercise, heading: string): BookletPart => ({
  heading,
  text: [
    text,
    ...items.flatMap((item) => [
      item.text,
      ...item.options.map((option, index) => `${letters[index]}. ${option.text}`),
    ]),
  ]
    .map(plainText)
    .filter(Boolean)
    .join('\n'),
});

const answerPart = ({ items }: Exercise, heading: string): BookletPart => ({
  heading,
  text: items
    .flatMap(({ options, questions, analysis }) => [
      options.flatMap(({ isRight }, index) => (isRight ? letters[index] : [])).join(''),
      ...questions.map(({ reference }) => reference),
      analysis,
    ])
    .map(plainText)
    .filter(Boolean)
    .join('\n'),
});

/**
 * Returns the booklet's content in order. If `type` is "teacher" (a practice booklet), all answers come after
 * the questions. Otherwise each question is followed by its answer and a similar question.
 */
function partsOf(exercises: Exercise[], type: string): BookletPart[] {
  const numbered = exercises.map((exercise, index) => ({ exercise, number: index + 1 }));
  const question = ({ exercise, number }: (typeof numbered)[number]) => questionPart(exercise, `题目 ${number}`);
  const answer = ({ exercise, number }: (typeof numbered)[number]) => answerPart(exercise, `答案 ${number}`);
  if (type === 'teacher') return [...numbered.map(question), ...numbered.map(answer)];
  return numbered.flatMap((one) => [
    question(one),
    answer(one),
    ...similarTo(one.exercise)
      .slice(0, 1)
      .map((similar) => questionPart(similar, '举一反三')),
  ]);
}

/** Stand-in for the print service's page, which builds a booklet of wrong questions in the browser. */
export const printPage = express.Router().get('/practice.html', (request, response) => {
  const { wrongIDs = '', type = '', uname = '', title = '错题本' } = request.query as Record<string, string>;
  const exercises = wrongIDs
    .split(',')
    .filter(Boolean)
    .flatMap((id) => exerciseOfWrong(Number(id)) ?? []);
  const booklet = JSON.stringify({ title: `${uname} ${title}`, parts: partsOf(exercises, type) }).replaceAll(
    '<',
    '\\u003c',
  );
  response.send(
    `<!doctype html><meta charset="utf-8"><script type="application/json" id="booklet">${booklet}</script><script type="module" src="/files/booklet.js"></script>`,
  );
});
