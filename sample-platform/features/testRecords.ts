/*
 * Serves a class's test records: the list of tests, their dates, the scores of a test and the
 * answers to a single exercise. Most routes start from `testsIn`, which limits the tests to one
 * class and to those already given, and then read the pupils' records of a sitting with
 * `classRecords`. `mean` supplies the averages for the list, the score overview and the exercise
 * rates. Deleting a test replaces `school.classTests`, so later calls no longer list it.
 */
import type { testDays, testRates, testRecords, testSituation } from '@/apps/zor/teachers/testRecords/api';
import { teacherRoute } from '../classroomRoute';
import { page } from '../page';
import { classRecords, isAnswered, rateOf, scoreOfRecord, type Sitting } from '../school/answers';
import { classWith } from '../school/classes';
import { exerciseWith } from '../school/exercises';
import { exercisesIn, numberIn, typeNames } from '../school/papers';
import type { School } from '../school/school';
import { subjects } from '../school/subjects';
import { TestKind, testsOf } from '../school/tests';
import type { Call, Reply, Routes } from '../types';
import { exerciseDetail } from './questions';

/**
 * Newest first. `filter` returns a new array, so sorting it leaves the order of
 * `school.classTests` alone.
 */
const testsIn = (school: School, classID: unknown) =>
  school.classTests
    .filter(({ sitting }) => sitting.classID === Number(classID) && sitting.given < Date.now())
    .sort((one, other) => other.sitting.given - one.sitting.given);

/**
 * The start is included and the end is not: from 100 to 200 accepts 100 and rejects 200. A missing
 * or zero start switches off both limits, but once a start is set an end is needed too.
 */
const isWithin = ({ given }: Sitting, from: unknown, to: unknown) =>
  !Number(from) || (given >= Number(from) && given < Number(to));

/**
 * Gives 1 for an online test and 0 for other kinds. The list route also uses the number as a
 * condition for adding the end date.
 */
const typeOf = (kind: TestKind) => Number(kind === TestKind.online);

/**
 * Because `testsIn` sorts newest first, a paper that the class took twice resolves to the latest
 * sitting.
 */
const sittingOf = (school: School, { classId, examId }: Call['params']) =>
  testsIn(school, classId).find(({ sitting }) => sitting.paper.id === Number(examId))?.sitting;

/**
 * Rounds to one decimal: 7, 8 and 8 give 7.7. The divisor is at least 1, so an empty list gives 0
 * instead of NaN.
 */
const mean = (values: number[]) =>
  Math.round((values.reduce((sum, value) => sum + value, 0) / Math.max(1, values.length)) * 10) / 10;

/** Formats an exercise with the pupils who chose each option, and each pupil's written answer. */
export function exerciseWithMembers(school: School, sitting: Sitting, exerciseID: unknown) {
  // The exercise must exist, because its fields are read without a check.
  const exercise = exerciseWith(Number(exerciseID))!;
  const records = classRecords(school, sitting);
  const { item: details, ...detail } = exerciseDetail(exercise);
  return {
    ...detail,
    aliasname: typeNames[exercise.type],
    exerNo: numberIn(sitting.paper, exercise.id),
    item: exercise.items.map((item, index) => {
      // Keeps an entry for every pupil with a record, even if `answer` is undefined, so that
      // `unfinish` can name those who left the item out.
      const given = records.map(({ pupil: { uid, name }, answers }) => ({
        uid,
        uname: name,
        answer: answers.find((one) => one.item.id === item.id),
      }));
      // The `answer!` assertions below rely on this filter. It keeps the same entry objects, which
      // is why `includes` can later tell the unanswered ones apart.
      const answered = given.filter(({ answer }) => answer && isAnswered(answer));
      // An item with options lists its pupils under the options they chose and leaves its own
      // `member` empty. A written item does the opposite and lists pupils with score and text.
      // `details` is read by index and must follow the order of `exercise.items`.
      return {
        ...details[index]!,
        question: undefined,
        answer: item.questions.map(({ reference }) => reference).join('<br>'),
        score: item.score,
        option: item.options.map(({ id, text, isRight }) => ({
          text,
          isRight: isRight ? '1' : '0',
          member: answered
            .filter(({ answer }) => answer!.options.includes(id))
            .map(({ uid, uname }) => ({ uid, uname })),
        })),
        member: item.options.length
          ? []
          : answered.map(({ uid, uname, answer }) => ({ uid, uname, score: answer!.score, answer: answer!.texts })),
        unfinish: given.filter((one) => !answered.includes(one)).map(({ uname }) => ({ uname })),
      };
    }),
  };
}

/** Returns the class's score rate for each exercise of a paper. */
const ratesIn = (school: School, sitting: Sitting) =>
  exercisesIn(sitting.paper).map(({ id, items }, index) => {
    // For items worth 2 and 3 points `full` is 5. Two pupils with 5 and 2 points average 3.5,
    // which gives a rate of 70.
    const full = items.reduce((sum, { score }) => sum + score, 0);
    // Adds up each pupil's points for this exercise. An answer without a score counts as 0, so
    // rates can rise once scoring is done.
    const scores = classRecords(school, sitting).map(({ answers }) =>
      answers.filter(({ exercise }) => exercise.id === id).reduce((sum, { score = 0 }) => sum + score, 0),
    );
    return {
      number: index + 1,
      exerciseid: id,
      rate: Math.round((mean(scores) / full) * 100),
      exerNo: String(numberIn(sitting.paper, id)),
    };
  });

export const routes: Routes = {
  'evaluation/scanExam/list': teacherRoute((_uid, { school, params }): Reply<typeof testRecords> => {
    // Kept apart from `matching`, so the subject choices do not shrink when a filter is set.
    const classTests = testsIn(school, params.classID);
    // A `typeID` of -1 accepts both types, and an empty `subjectID` accepts every subject.
    const matching = classTests.filter(
      ({ subject, kind, sitting }) =>
        (!params.subjectID || subject === Number(params.subjectID)) &&
        (Number(params.typeID) === -1 || typeOf(kind) === Number(params.typeID)) &&
        isWithin(sitting, params.begin, params.end),
    );
    return {
      data: {
        ...(Number(params.subjectInit) && {
          subject: [...new Set(classTests.map(({ subject }) => subject))]
            .sort()
            .map((id) => ({ id, name: subjects[id] })),
        }),
        list: page(matching, params).map(({ id, kind, sitting }) => {
          const records = classRecords(school, sitting);
          // A single answer without a score, from whichever pupil, is enough to put the whole test
          // in status 1.
          const isWaiting = records.some(({ answers }) => answers.some(({ score }) => score === undefined));
          return {
            id,
            scanExamID: id,
            examID: sitting.paper.id,
            name: sitting.title,
            correctStatus: isWaiting ? 1 : 2,
            testDate: sitting.given,
            type: typeOf(kind),
            ...(typeOf(kind) && { endDate: sitting.due, endStatus: sitting.due < Date.now() }),
            submitNum: records.length,
            totalNum: classWith(sitting.classID)!.pupils.length,
            scoreRate: (mean(records.map(scoreOfRecord)) / sitting.paper.score) * 100,
          };
        }),
      },
    };
  }),
  'evaluation/scanExam/del': teacherRoute((_uid, { school, params }) => {
    // Removes the test from `classTests` only; the entry in `school.sittings` remains. An unknown
    // ID removes nothing and gets the same reply.
    school.classTests = school.classTests.filter(({ id }) => id !== Number(params.scanExamID));
    return {};
  }),
  // Returns the dates of class tests. A teacher gets those of one class; a pupil gets their own tests of the requested kind.
  'evaluation/scanExam/situation': {
    on: 'classroom',
    for: ['teacher', 'pupil'],
    answer({ school, person, asker, params }): Reply<typeof testDays> {
      // The teacher's tests arrive newest first from `testsIn`. The pupil's come from `testsOf`
      // and are reversed; `map` and `filter` have made a new array by then, so the source keeps
      // its order.
      const tests =
        person === 'teacher'
          ? testsIn(school, params.classId)
          : testsOf(school, asker)
              .map(({ test }) => test)
              .filter(({ kind }) => kind === Number(params.type))
              .reverse();
      return {
        data: {
          situation: tests
            .filter(({ sitting }) => isWithin(sitting, params.starttime, params.endtime))
            .map(({ sitting }) => ({ date: sitting.given })),
        },
      };
    },
  },
  'evaluation/scanExam/examSituation': teacherRoute((_uid, { school, params }): Reply<typeof testSituation> => {
    // The paper must belong to a test already given to this class, otherwise the reply is empty.
    const sitting = sittingOf(school, params);
    if (!sitting) return {};
    const records = classRecords(school, sitting);
    return {
      data: {
        examTotal: sitting.paper.score,
        scoreAvg: mean(records.map(scoreOfRecord)),
        situation: records.map((record) => ({
          uid: record.pupil.uid,
          uname: record.pupil.name,
          number: String(classWith(sitting.classID)!.pupils.indexOf(record.pupil.uid) + 1),
          aeid: record.aeid,
          score: scoreOfRecord(record),
          scoreRate: rateOf(record),
        })),
      },
    };
  }),
  'evaluation/scanExam/ExerciseRateSituation': teacherRoute((_uid, { school, params }): Reply<typeof testRates> => {
    const sitting = sittingOf(school, params);
    return sitting ? { data: { situation: ratesIn(school, sitting) } } : {};
  }),
  'dsapi/job/exerciseDetail': teacherRoute((_uid, { school, params }) => {
    // Looks the sitting up directly by its key, so the class and date limits of `testsIn` do not
    // apply here.
    const sitting = school.sittings.get(Number(params.scanExamId));
    return sitting ? { data: { exercise: exerciseWithMembers(school, sitting, params.exerciseId) } } : {};
  }),
};
