/*
 * Runs the sample school's functions against its own generated data, from the exercise bank to
 * homework, courses and wrong questions. The tests that need state open their own school, because
 * handing in answers or ticking off an item changes the school passed in. The expected counts and
 * ids come from the sample data, so editing that data can require new numbers here.
 */
import { expect, it } from 'vitest';
import { answeredExercise, answerWith, aqidOf, recordOf, recordWith, scoreOfRecord } from './answers';
import { exercises } from './exercises';
import { homeworkOf, progressOf, unfinishedHomework } from './homework';
import { learningOf } from './learning';
import { openSchool } from './school';
import { submissionOf, takeSubmission } from './submissions';
import { studyOf } from './textbookCourse';
import { wrongQuestionsOf } from './wrongQuestions';

const [chen, shihan] = [52001, 62002];

it('every exercise has a unique id and can be answered', () => {
  expect(new Set(exercises.map(({ id }) => id)).size).toBe(exercises.length);
  // An item with options needs at least one right option; an item without options needs at least
  // one question to write an answer to.
  const unanswerable = exercises.filter(({ items }) =>
    items.some(({ options, questions }) =>
      options.length ? !options.some(({ isRight }) => isRight) : !questions.length,
    ),
  );
  expect(unanswerable).toEqual([]);
});

it('handing in a homework lowers the unfinished count and marks its choice questions', () => {
  const school = openSchool();
  const open = unfinishedHomework(school, chen);
  expect([open.length, unfinishedHomework(school, shihan).length]).toEqual([3, 7]);

  const { homework } = open.find(({ homework: { id } }) => id === 501)!;
  const sitting = homework.items.find((item) => item.sitting)!.sitting!;
  const record = recordOf(school, sitting, chen);
  expect(record.state).toBe('saved');
  const saved = submissionOf(record);
  takeSubmission(record, { ...saved, save: 1 });
  // Only the exercises are compared, because `save` and the submit time change when the answers
  // are handed in.
  expect(submissionOf(record).exam.exercises).toEqual(saved.exam.exercises);
  expect(record.answers.filter(({ item, score }) => item.options.length && score === undefined)).toEqual([]);
  expect(unfinishedHomework(school, chen)).toHaveLength(2);

  // Works only because `progressOf` returns the object kept in the school, so the next count sees
  // the change.
  progressOf(school, school.homework.find(({ id }) => id === 503)!, chen).items[5031]!.isDone = true;
  expect(unfinishedHomework(school, chen)).toHaveLength(1);
  expect(unfinishedHomework(openSchool(), chen)).toHaveLength(3);
});

it('gives every enrolled child textbook courses with chapters', () => {
  const school = openSchool();
  const { evaluations } = school.learning[2001]!;
  for (const { uid } of school.children) {
    Object.assign(learningOf(school.learning, uid), { joined: ['syncCourse'], evaluations });
    expect(studyOf(school, uid).courses.filter(({ chapters }) => !chapters.length)).toEqual([]);
  }
});

it('finds answers by the ids that it gives out', () => {
  const school = openSchool();
  const [question] = wrongQuestionsOf(school, chen, 2);
  const {
    record,
    answers: [answer],
  } = question!.sources[0]!;
  // `toBe` demands the stored record itself, not an equal copy, so that later changes reach the
  // school.
  expect(recordWith(school, record.aeid)).toBe(record);
  expect(answerWith(school, answer!.aexid)).toEqual({ record, answer });
  expect(answeredExercise(school, aqidOf(record, question!.exercise))!.exercise).toBe(question!.exercise);
  expect(scoreOfRecord(record)).toBeLessThan(record.sitting.paper.score);
  expect(homeworkOf(school, chen, { classID: 3011, subject: 2 }).every(({ homework }) => homework.subject === 2)).toBe(
    true,
  );
});
