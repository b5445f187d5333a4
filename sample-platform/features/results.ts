/*
 * Answers the calls about a pupil's tests, answered papers and wrong questions by reshaping
 * records from the school model into the platform's fields. A paper's result carries statuses and
 * an `aqid` for each exercise; the route for one exercise looks up the full answers by that
 * `aqid`. The formatters build on each other: the plain exercise gains the pupil's answers in
 * `answeredDetail`, and `wrongDetail` renames fields of that. Handlers change little state: the
 * lists of sent and deleted tests, and the review kept for a wrong question.
 */
import { Role } from '@/core/session/role';
import type { likeNames } from '@/features/school/testResults/likes';
import { exercisesFor } from '../school/exercises';
import type { testList, testMarks } from '@/features/school/classTests/classTests';
import type { answeredPaper } from '@/features/school/testResults/answeredPaper';
import type { pointLesson, wrongQuestion } from '@/features/school/wrongBook/wrongQuestion';
import { classroomRoute } from '../classroomRoute';
import { page } from '../page';
import { answeredInTest } from '../school/academyTests';
import {
  answeredExercise,
  aqidOf,
  rateOf,
  recordWith,
  Scene,
  scoreOfRecord,
  wrongAnswers,
  type AnswerRecord,
  type ItemAnswer,
} from '../school/answers';
import { classesOf } from '../school/classes';
import { exerciseWith, type Exercise } from '../school/exercises';
import { numbersOf, typeNames } from '../school/papers';
import { teacherWith, titleOf } from '../school/people';
import { pupilWith } from '../school/pupils';
import type { School } from '../school/school';
import { subjects } from '../school/subjects';
import { TestKind, testsOf } from '../school/tests';
import { causes, reviewOf, similarTo, wrongQuestionsOf } from '../school/wrongQuestions';
import type { Reply, Routes } from '../types';
import { exerciseDetail } from './questions';

const states = { new: 0, absent: 0, saved: 1, submitted: 2 };
/**
 * `aeids` holds the tests sent to a teacher and `deleted` those taken off the pupil's list.
 * Deleting only hides a test from that list: its record stays, and `answeredPaperOf` still finds
 * it by `aeid`.
 */
const testQueue = (school: School) =>
  school.feature('sentResults', () => ({ aeids: [] as number[], deleted: [] as number[] }));

/**
 * These are uids, because the favourites are looked up as `uid-exerciseID` with the caller's uid.
 * In the rows below, the uid is followed by the grade and by how many exercises to take from the
 * start of that grade's list.
 */
const shenJiahe = 2006;
const chenYuhang = 2001;

/** Returns the set of favourite questions, as `uid-exerciseID`. */
export const favoriteQuestions = (school: School) =>
  school.feature(
    'favoriteQuestions',
    () =>
      new Set(
        [
          [shenJiahe, 10, 4],
          [chenYuhang, 8, 12],
        ].flatMap(([pupil, gradeID, count]) =>
          exercisesFor(gradeID!, 2)
            .slice(0, count)
            .map(({ id }) => `${pupil}-${id}`),
        ),
      ),
  );

/** Returns the platform's status code for these answers: 1 right, 2 wrong, 3 not answered, 4 half right. */
function statusOf(answers: ItemAnswer[], full: number) {
  // This test must come first, because an empty list also adds up to 0 and would be reported as
  // wrong. An answer without a score counts as 0. With `full` 10, scores of 6 and 4 give 1, a 6
  // and an unmarked answer give 4, and two zeros give 2.
  if (!answers.length) return 3;
  const score = answers.reduce((sum, answer) => sum + (answer.score ?? 0), 0);
  if (score === full) return 1;
  return score ? 4 : 2;
}

/**
 * The limits fall by 15 from 85: A from 85, B from 70, C from 55, D from 40, and E below that. A
 * rate of 72 fails the first test and passes the second, so it is a B.
 */
export const gradeOf = (rate: number) => ['A', 'B', 'C', 'D'].find((_grade, index) => rate >= 85 - index * 15) ?? 'E';

/**
 * Gives 1 while an answer has no score yet. The test is for `undefined`, because a score of 0 is a
 * finished mark.
 */
const waits = (answers: ItemAnswer[]) => Number(answers.some(({ score }) => score === undefined));

/** True if an answer has a teacher's comment. A generated answer counts as having one if it is a written answer with partial marks. */
const hasNote = ({ item, score, isTeachers, comment }: ItemAnswer) =>
  isTeachers ? Boolean(comment) : !item.options.length && score !== undefined && score > 0 && score < item.score;

function exerciseResult(
  record: AnswerRecord,
  exercise: Exercise,
  { exerNo, hideExerNo, itemNo }: ReturnType<ReturnType<typeof numbersOf>['get']> & object,
) {
  const answers = record.answers.filter((answer) => answer.exercise.id === exercise.id);
  const full = exercise.items.reduce((sum, { score }) => sum + score, 0);
  // Used for the whole exercise and again for each item, with the full marks that belong to that
  // level. An exercise can therefore be half right while its items are plainly right or wrong:
  // with two items of 5 marks, scores of 5 and 0 give status 4 above and 1 and 2 below.
  const summary = (own: ItemAnswer[], score: number) => ({
    status: statusOf(own, score),
    needSelf: waits(own),
    needTself: waits(own),
    isComment: Number(own.some(hasNote)),
  });
  return {
    id: exercise.id,
    aqid: answers.length ? aqidOf(record, exercise) : 0,
    exerNo,
    hideExerNo,
    ...summary(answers, full),
    item: exercise.items.map((item, index) => {
      const own = answers.filter((answer) => answer.item.id === item.id);
      return { aexid: own[0]?.aexid ?? 0, exerNo: itemNo(index), ...summary(own, item.score) };
    }),
  };
}

/** Formats an exercise with a pupil's answers, as the platform sends it. */
export function answeredDetail(record: AnswerRecord, exercise: Exercise, answers: ItemAnswer[]) {
  const { item, ...detail } = exerciseDetail(exercise);
  // The lookup takes the exercise itself, not its id, and the `!` relies on a match, so callers
  // must pass an exercise as it stands in this record's paper.
  const numbers = numbersOf(record.sitting.paper).get(exercise)!;
  // The `wrongID` joins pupil and exercise in one number: pupil number 12 and exercise 345 give
  // 120345. `redoneDetail` divides by 10,000 to get the pupil back, so exercise ids must stay
  // below 10,000 and both places must use the same factor.
  const isWrong = wrongAnswers(record).some((answer) => answer.exercise.id === exercise.id);
  return {
    ...detail,
    aliasname: typeNames[exercise.type],
    exerNo: numbers.exerNo,
    hideExerNo: numbers.hideExerNo,
    aeid: record.aeid,
    ...(isWrong && { wrongID: record.pupil.no * 10_000 + exercise.id }),
    item: item.map((one, index) => {
      const answer = answers.find((given) => given.item.id === one.exerciseItemID);
      // Decides which field carries the score: `tscore` for a teacher's mark, `self` for the
      // pupil's own. An exam counts as marked by a teacher, and so does an answer with a note, so
      // that a comment does not appear beside a self-given mark.
      const isTeachers = record.sitting.scene === Scene.exam || answer?.isTeachers || (answer && hasNote(answer));
      // `likeNum` uses the same `% 7` as the route that lists the names of those who liked an
      // answer, so change both together. For `aexid` 23 it gives 2, and that route returns the
      // pupils at places 1 and 2 of the class.
      return {
        ...one,
        exerNo: numbers.itemNo(index),
        answerExerciseID: answer?.aexid,
        myOptions: answer?.options,
        likeNum: answer ? answer.aexid % 7 : 0,
        ...(answer?.options.length && { myscore: answer.score }),
        question: one.question.map((question, place) => ({
          ...question,
          myAnswer: answer?.texts[place],
          answerText: 'text' in question ? question.text : undefined,
        })),
        ...(answer && (isTeachers ? { tscore: answer.score } : { self: answer.score })),
        ...(answer &&
          hasNote(answer) && {
            answerComment: answer.comment ?? '<div class="mark-comment">思路是对的，再检查一下最后一步。</div>',
          }),
      };
    }),
  };
}

/**
 * The shape in which `redone` is read below. Ids and options may be numbers or strings, so they
 * are converted with `Number` before they are compared or sent.
 */
interface RedoneItem {
  exerciseItemID: number | string;
  option?: (number | string)[];
  answers?: { subjectiveID: number | string; answer: string }[];
}

/** Formats a similar exercise that the pupil answered while practising a wrong question, including that answer. */
export function redoneDetail(school: School, uid: number, exercise: Exercise) {
  // Each key of `reviews` is a `wrongID`, so the division leaves the pupil's number: 120345 gives
  // 12. This keeps other pupils' answers out.
  const own = [...school.reviews].filter(([id]) => Math.floor(id / 10_000) === pupilWith(uid)?.no);
  // One similar exercise can belong to several wrong questions. The first review that holds an
  // answer to it wins.
  const given = own.map(([, { redone }]) => redone[exercise.id] as { items?: RedoneItem[] } | undefined).find(Boolean);
  const { item, ...detail } = exerciseDetail(exercise);
  return {
    ...detail,
    aliasname: typeNames[exercise.type],
    item: item.map((one) => {
      const answer = given?.items?.find(({ exerciseItemID }) => Number(exerciseItemID) === one.exerciseItemID);
      return {
        ...one,
        answerExerciseID: answer && -one.exerciseItemID,
        myOptions: answer?.option?.map(Number),
        question: one.question.map((part) => ({
          ...part,
          myAnswer: answer?.answers?.find(({ subjectiveID }) => Number(subjectiveID) === part.id)?.answer,
        })),
      };
    }),
  };
}

/** Moves an item's chosen options from `myOptions` to the `myAnswer` of its questions, because most routes send them there. */
export const withChoices = <Part extends object, Item extends { myOptions?: unknown[]; question: Part[] }>({
  myOptions,
  question,
  ...item
}: Item) => ({
  ...item,
  question: question.map((part) => (myOptions?.length ? { ...part, myAnswer: myOptions } : part)),
});

/** Formats an answered exercise for the wrong-question book, which uses the field names `aexid` and `myscore`. */
function wrongDetail(record: AnswerRecord, exercise: Exercise, answers: ItemAnswer[]) {
  const { item, ...detail } = answeredDetail(record, exercise, answers);
  // `withChoices` has to run while `myOptions` is still there. `myscore` is set again from the
  // answers, because `answeredDetail` fills it just for answers with chosen options, while here
  // written answers need it too. An item without an answer keeps both `aexid` and `myscore`
  // undefined.
  return {
    ...detail,
    item: item.map(withChoices).map(({ answerExerciseID, ...one }) => ({
      ...one,
      aexid: answerExerciseID,
      myscore: answers.find(({ aexid }) => aexid === answerExerciseID)?.score,
    })),
  };
}

/** Formats a paper with the pupil's result for each exercise. */
export function resultOf(school: School, record: AnswerRecord) {
  const { paper, scene } = record.sitting;
  const numbers = numbersOf(paper);
  // Matches the sitting by identity, so this is undefined unless the record belongs to a subject
  // of a school exam. In that case no release status for parents is sent.
  const subject = school.exams.flatMap((exam) => exam.subjects).find(({ sitting }) => sitting === record.sitting);
  return {
    eid: paper.id,
    subjectId: paper.subject,
    title: paper.title,
    subheading: paper.subheading,
    date: record.submitted,
    score: scoreOfRecord(record),
    scoreTotal: paper.score,
    scoreGrade: gradeOf(rateOf(record)),
    scanExamType: scene === Scene.classTest ? 2 : 1,
    hadSend: Number(testQueue(school).aeids.includes(record.aeid)),
    publicUserTypeObject: subject && [{ userTypeID: Role.parent, status: subject.released }],
    topic: paper.sections.map(({ title, score, exercises }) => ({
      title,
      score,
      exercises: exercises.map((exercise) => exerciseResult(record, exercise, numbers.get(exercise)!)),
    })),
  };
}

/** Returns the result of a paper, or undefined if it has not been handed in. */
function answeredPaperOf(school: School, aeid: number): NonNullable<Reply<typeof answeredPaper>['data']> | undefined {
  const record = recordWith(school, aeid);
  return record?.state === 'submitted' ? resultOf(school, record) : undefined;
}

export const routes: Routes = {
  'evaluation/stuScanExam/list': classroomRoute((uid, { school, params }): Reply<typeof testList> => {
    const { deleted } = testQueue(school);
    const tests = testsOf(school, uid).filter(({ record }) => !deleted.includes(record.aeid));
    const begin = Number(params.begin ?? 0);
    // The time range includes `begin` and excludes `end`, so adjoining ranges do not list a test
    // twice. Without `end` there is no upper limit.
    const list = tests.filter(
      ({ test }) =>
        test.kind === Number(params.typeID) &&
        (!params.subjectID || test.subject === Number(params.subjectID)) &&
        test.sitting.given >= begin &&
        test.sitting.given < Number(params.end ?? Infinity),
    );
    // The subjects come from `tests`, not from the filtered `list`, so choosing one subject does
    // not remove the others from the choice.
    return {
      data: {
        subject: [...new Set(tests.map(({ test }) => test.subject))].sort().map((id) => ({ id, name: subjects[id] })),
        list: page(list, params).map(({ test, record }) => ({
          aeid: record.aeid,
          name: test.sitting.title,
          type: test.kind,
          answerStatus: states[record.state],
          examID: test.sitting.paper.id,
          scanid: test.id,
          openAnswerType: Number(Boolean(test.sitting.isWithheld)),
          openAnswerStatus: 0,
          teacher: titleOf(teacherWith(test.teacher)),
          ...(test.kind === TestKind.online
            ? {
                createDate: test.sitting.given,
                endDate: test.sitting.due,
                isExpire: Number(test.sitting.due < Date.now()),
              }
            : { testDate: test.sitting.given }),
          ...(record.state === 'submitted' && { scoreRate: rateOf(record) }),
        })),
      },
    };
  }),

  'esapi/exam/situation': classroomRoute(
    (uid, { school, params }): Reply<typeof testMarks> => ({
      data: {
        situation: testsOf(school, uid)
          .map(({ test }) => ({ date: test.sitting.given }))
          .filter(({ date }) => date >= Number(params.starttime) && date < Number(params.endtime))
          .reverse(),
      },
    }),
  ),

  'esapi/exam/deleteRecord': classroomRoute((_uid, { school, params }) => {
    testQueue(school).deleted.push(Number(params.aeid));
    return {};
  }),

  'dsapi2/exam/answerExamSituation': classroomRoute((_uid, { school, params }) => ({
    data: answeredPaperOf(school, Number(params.aeid)),
  })),

  'dsapi2/exam/answerExercise': classroomRoute((uid, { school, params }) => {
    // A negative `aqid` is the negated id of a similar exercise, as `dsapi/wrong/detail` sends it:
    // -345 asks for exercise 345 with the answer given in practice. If there is no such exercise,
    // the normal lookup below still runs.
    const redone = Number(params.aqid) < 0 && exerciseWith(-params.aqid);
    if (redone) return { data: redoneDetail(school, uid, redone) };
    // Academy tests are tried first, and the school's own records are searched only if that finds
    // nothing.
    const found = answeredInTest(school, params.aqid) ?? answeredExercise(school, Number(params.aqid));
    if (!found) return {};
    const isFavorite = Number(favoriteQuestions(school).has(`${uid}-${found.exercise.id}`));
    return { data: { ...answeredDetail(found.record, found.exercise, found.answers), isFavorite } };
  }),

  'dsapi2/exam/getExercise': classroomRoute((_uid, { params }) => {
    const exercise = exerciseWith(params.exid);
    return exercise ? { data: { ...exerciseDetail(exercise), aliasname: typeNames[exercise.type] } } : {};
  }),

  'dsapi2/exam/getItemLikeUserName': classroomRoute((uid, { params }): Reply<typeof likeNames> => {
    const { pupils } = classesOf(uid)[0]!;
    return { data: pupils.slice(1, 1 + (Number(params.aexid) % 7)).map((one) => pupilWith(one)!.name) };
  }),

  'esapi/class/sendToTeacher': classroomRoute((_uid, { school, params }) => {
    // `resultOf` merely asks whether the list includes the `aeid`, so sending the same test twice
    // gives the same result as sending it once.
    testQueue(school).aeids.push(Number(params.aeid));
    return {};
  }),

  'esapi/exercise/getRecommendWeike': classroomRoute((_uid, { params }): Reply<typeof pointLesson> => {
    const exercise = exerciseWith(params.exerciseID);
    return exercise
      ? {
          data: {
            id: exercise.id,
            title: `${exercise.point} 重点讲解`,
            url: '{origin}/files/lesson.mp4',
            duration: 12,
          },
        }
      : {};
  }),

  'dsapi/wrong/detail': classroomRoute((uid, { school, params }): Reply<typeof wrongQuestion> => {
    // The search covers the caller's own wrong questions, so another pupil's `wrongID` gives an
    // empty reply.
    const wrong = wrongQuestionsOf(school, uid).find(({ id }) => id === Number(params.wrongID));
    if (!wrong) return {};
    const { exercise, sources } = wrong;
    const review = reviewOf(school, wrong);
    // The previous and next questions stay within the subject of this one. At either end the index
    // falls outside the array, so that neighbour is undefined.
    const ofSubject = wrongQuestionsOf(school, uid, wrong.subject).map(({ id }) => id);
    const place = ofSubject.indexOf(wrong.id);
    // The first source supplies the answers that are shown. The cast states that a wrong question
    // has at least one source; an empty list would fail here.
    const [{ record, answers }] = sources as [(typeof sources)[number]];
    return {
      data: {
        wrongID: wrong.id,
        aeid: record.aeid,
        reviewed: Number(review.isReviewed),
        prevWrongID: ofSubject[place - 1],
        nextWrongID: ofSubject[place + 1],
        analysis: {
          options: Object.entries(causes).map(([id, text]) => ({
            id: Number(id),
            text,
            checked: Number(review.causes.includes(Number(id))),
          })),
          note: review.note,
        },
        // Use the paper's own copy of the exercise, because an exercise's marks can differ between papers.
        detail: {
          ...wrongDetail(record, answers[0]!.exercise, answers),
          tag: [{ id: exercise.id, name: exercise.point }],
        },
        reviewedExercise: similarTo(exercise).map(({ id, text }) => ({ id, text, aqid: review.redone[id] ? -id : 0 })),
      } as never,
    };
  }),

  'dsapi/wrong/review': classroomRoute((uid, { school, params }) => {
    const wrong = wrongQuestionsOf(school, uid).find(({ id }) => id === Number(params.wrongID));
    if (!wrong) return { status: 1, msg: '错题已被移除' };
    const review = reviewOf(school, wrong);
    review.isReviewed = true;
    // Causes and note are replaced together, and only when `typeID` has a value; otherwise the
    // call just marks the question as reviewed and keeps both. Empty parts are dropped because
    // `Number` would turn them into cause 0: `1,,3` gives 1 and 3.
    if (params.typeID)
      Object.assign(review, { causes: params.typeID.split(',').filter(Boolean).map(Number), note: params.note ?? '' });
    return {};
  }),
};
