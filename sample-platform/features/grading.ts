/*
 * Lets a teacher follow and do the marking of a class: how far each written exercise is, what the
 * pupils answered, and changes to scores, texts and comments. The reading routes find a sitting
 * from the request and combine its paper with the class's records. The writing routes share one
 * factory that finds a stored answer by its id and changes it in place, so the next progress
 * request already reflects a new score.
 */
import type { gradingProgress, studentAnswers } from '@/features/school/grading/api';
import { teacherRoute } from '../classroomRoute';
import { answerWith, classRecords, type AnswerRecord } from '../school/answers';
import { exerciseWith, type Exercise } from '../school/exercises';
import { exercisesIn, numberIn, typeNames } from '../school/papers';
import type { School } from '../school/school';
import type { Call, Reply, Routes } from '../types';
import { exerciseDetail } from './questions';

/**
 * Homework and scanned class tests use different parameters. If both are given, assignmentItemID
 * wins.
 */
const pileOf = (school: School, { assignmentItemID, scanExamID }: Call['params']) =>
  assignmentItemID
    ? school.sittings.get(Number(assignmentItemID))
    : school.classTests.find(({ id }) => id === Number(scanExamID))?.sitting;

/**
 * An item without options counts as written. One such item is enough to list the whole exercise
 * for marking.
 */
const isWritten = ({ items }: Exercise) => items.some(({ options }) => !options.length);

/**
 * True while the record has an answer to a written item of this exercise with no score yet. A
 * score of 0 counts as marked, and an item the pupil has no answer for doesn't hold things up.
 */
const waits = ({ answers }: AnswerRecord, exercise: Exercise) =>
  answers.some(
    (answer) => answer.exercise.id === exercise.id && !answer.item.options.length && answer.score === undefined,
  );

const gone = { status: 1, msg: '学生的答案已不存在' };

/**
 * Creates a teacher's route that changes a pupil's stored answer. `id` is the name
 * of the request parameter that holds the answer's `aexid`.
 */
const onAnswer = (
  id: string,
  change: (answer: NonNullable<ReturnType<typeof answerWith>>['answer'], params: Call['params']) => Reply | void,
) =>
  teacherRoute((_uid, { school, params }) => {
    const found = answerWith(school, Number(params[id]));
    // A change that returns nothing counts as success and gives an empty reply; one that returns a
    // reply, such as an error, has it passed on.
    return found ? (change(found.answer, params) ?? {}) : gone;
  });

const score = onAnswer('aexid', (answer, { score: given }) => {
  // Checked before anything is stored, so a refused score leaves the old one in place. For an item
  // worth 5, 6 is refused and 5 is accepted.
  if (Number(given) > answer.item.score) return { status: 1, msg: '分数超过满分' };
  Object.assign(answer, { score: Number(given), isTeachers: true });
});

export const routes: Routes = {
  'dsapi/job/teachAppraiseSituation': teacherRoute((_uid, { school, params }): Reply<typeof gradingProgress> => {
    const sitting = pileOf(school, params);
    if (!sitting) return {};
    const records = classRecords(school, sitting);
    // Positions are taken before exercises without written items are dropped, so numbers can have
    // gaps: if only the first and third are written, they keep 1 and 3. With 30 records of which 4
    // still wait, finish is 26.
    return {
      data: {
        exercises: exercisesIn(sitting.paper).flatMap((exercise, position) =>
          isWritten(exercise)
            ? [
                {
                  eid: exercise.id,
                  number: position + 1,
                  exerNo: String(numberIn(sitting.paper, exercise.id)),
                  exerciseType: exercise.type,
                  finish: records.filter((record) => !waits(record, exercise)).length,
                  submitNum: records.length,
                },
              ]
            : [],
        ),
      },
    };
  }),

  'dsapi/job/teachAppraiseList': teacherRoute((_uid, { school, params }): Reply<typeof studentAnswers> => {
    const sitting = pileOf(school, params);
    const exercise = exerciseWith(params.eid);
    if (!sitting || !exercise) return {};
    // Counts from 1. An exercise that isn't in this paper gives 0, because findIndex returns -1.
    const number = exercisesIn(sitting.paper).findIndex(({ id }) => id === exercise.id) + 1;
    return {
      data: {
        exerNo: String(numberIn(sitting.paper, exercise.id)),
        number,
        exercise: { ...exerciseDetail(exercise), aliasname: typeNames[exercise.type] },
        situation: classRecords(school, sitting)
          .sort((one, other) => one.pupil.no - other.pupil.no)
          .map(({ pupil, answers }) => ({
            uname: pupil.name,
            item: exercise.items.map((item, index) => {
              // The list follows the exercise's items, not the answers, so an item the pupil
              // skipped keeps its row with undefined fields. Items with options carry their score
              // as `score`, written ones as `tscore`.
              const answer = answers.find((one) => one.item.id === item.id);
              return {
                aexid: answer?.aexid,
                num: String(index + 1),
                itemScore: item.score,
                answer: answer?.texts.filter(Boolean).join('；'),
                optionID: answer?.options[0],
                ...(item.options.length ? { score: answer?.score } : { tscore: answer?.score }),
                answerComment: answer?.comment,
              };
            }),
          })),
      },
    };
  }),

  'dsapi/job/teachAppraise': score,
  'esapi/exercise/teachAppraise': score,

  'teachingV3/homework/replaceAnswerText': onAnswer('aexid', (answer, { text }) => void (answer.texts = [text])),

  'teachingV3/homework/submitAnswerComment': onAnswer(
    'targetID',
    (answer, { text }) => void Object.assign(answer, { comment: text, isTeachers: true }),
  ),
};
