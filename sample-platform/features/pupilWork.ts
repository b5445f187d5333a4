/*
 * Delivers papers and single exercises in the nested form zor expects. An `aqid` leads to a
 * pupil's record, and the record's state decides the format: a paper still being answered is sent
 * with the answers saved so far, a submitted one with its results. Exercises outside any paper use
 * the same formatting but have no numbers. Requests that find nothing mostly get an empty reply
 * instead of an error.
 */
import type { studentSheet } from '@/features/school/classReports/studentSheet';
import type { paperItems } from '@/features/school/sheetScan/scanSheet';
import { classroomRoute, schoolRoute } from '../classroomRoute';
import { answeredExercise, recordWith, type AnswerRecord, type ItemAnswer } from '../school/answers';
import { exerciseWith, type Exercise } from '../school/exercises';
import { numbersOf, typeNames } from '../school/papers';
import type { Reply, Routes } from '../types';
import { isRedone, questionOf } from './answering';
import { hasHelp } from './helpMembership';
import { exerciseDetail } from './questions';
import { answeredDetail, redoneDetail, resultOf, withChoices } from './results';

/** Formats an exercise for answering in zor, where an item's options are inside its question. */
function exerciseToAnswer(...exercise: Parameters<typeof questionOf>) {
  // Takes `options` off the item and puts them into each of its questions. An empty list is left
  // out altogether, because `openExercise` recognises a choice by the presence of `options`.
  const { item, ...question } = questionOf(...exercise);
  return {
    ...question,
    item: item.map(({ options, ...one }) => ({
      ...one,
      question: one.question.map((part) => ({ ...part, ...(options.length && { options }) })),
    })),
  };
}

/** Formats an exercise of a paper that is still being answered, with the answers saved so far. */
function openExercise({ sitting }: AnswerRecord, exercise: Exercise, answers: ItemAnswer[]) {
  // The numbers are looked up by the exercise object, so `exercise` must be one from this
  // sitting's paper.
  const question = exerciseToAnswer(exercise, numbersOf(sitting.paper).get(exercise)!);
  return {
    ...question,
    item: question.item.map((item) => {
      // Matched by item id, not by position, since some items may have no saved answer yet. For
      // those, `given` is undefined, and so are `answerExerciseID` and `myAnswer`.
      const given = answers.find((answer) => answer.item.id === item.exerciseItemID);
      return {
        ...item,
        answerExerciseID: given?.aexid,
        question: item.question.map((part, place) => ({
          ...part,
          myAnswer: given && ('options' in part ? given.options : given.texts[place]),
        })),
      };
    }),
  };
}

/**
 * Applies `withChoices` to each item and keeps the other fields. The type parameters let it accept
 * both redone and submitted exercises.
 */
const answered = <Item extends Parameters<typeof withChoices>[0], Detail extends { item: Item[] }>(detail: Detail) => ({
  ...detail,
  item: detail.item.map(withChoices),
});

/** Routes for papers in zor, which loads one exercise at a time. */
export const routes: Routes = {
  'teachingV3/class/getExam': schoolRoute((_uid, { school, params }): Reply<typeof paperItems> => {
    // Papers are reached through the sittings, so one that has no sitting isn't found. The first
    // match will do, as only its paper is used.
    const paper = [...school.sittings.values()].find((sitting) => sitting.paper.id === Number(params.examID))?.paper;
    if (!paper) return { status: 1, msg: '找不到这份试卷' };
    const numbers = numbersOf(paper);
    // Send the whole paper: pupils' answer sheets read more fields than `paperItems` declares.
    const data = {
      eid: paper.id,
      title: paper.title,
      topic: paper.sections.map(({ title, score, exercises }) => ({
        title,
        score,
        exercises: exercises.map((exercise) => exerciseToAnswer(exercise, numbers.get(exercise)!)),
      })),
    };
    return { data };
  }),

  'dsapi/exam/detailTopic': schoolRoute((_uid, { school, params }): Reply<typeof studentSheet> => {
    const record = recordWith(school, Number(params.aeid));
    if (!record) return {};
    // Takes `title` out of the result, so that it is sent only while the paper is not submitted,
    // together with the time used.
    const { title, ...detail } = resultOf(school, record);
    return { data: { detail: { ...detail, ...(record.state !== 'submitted' && { title, fdUsed: record.used }) } } };
  }),

  'dsapi/sjob/getExerciseDetail': classroomRoute((_uid, { school, params }) => {
    // An `aqid` with a record goes first, as it brings the saved answers. Otherwise the bare
    // exercise is sent with blank numbers, because it has no place in a paper.
    const found = answeredExercise(school, Number(params.aqid));
    if (found) return { data: openExercise(found.record, found.exercise, found.answers) };
    const exercise = exerciseWith(params.exerciseId);
    return exercise ? { data: exerciseToAnswer(exercise, { exerNo: '', hideExerNo: 0, itemNo: () => '' }) } : {};
  }),

  'esapi/exercise/detail': schoolRoute((uid, { school, params, ssk }) => {
    // A redone exercise has no record of its own: its `aqid` is the negated exercise id, so -305
    // means exercise 305. It has to be recognised before the search through the records.
    const redone = isRedone(params.aqid) && exerciseWith(-params.aqid);
    if (redone) return { data: answered(redoneDetail(school, uid, redone)) };
    const found = answeredExercise(school, Number(params.aqid));
    if (!found) return {};
    const { record, exercise, answers } = found;
    // Until the paper is submitted, the pupil gets the form for answering and not the results.
    if (record.state !== 'submitted') return { data: openExercise(record, exercise, answers) };
    // The help membership is checked for the account of the current session, not for the `uid`
    // passed to this route. Without a session the id is 0. If there is no membership, `lessons` is
    // false and the field is left out below.
    const lessons = hasHelp(school, school.sessions.get(ssk)?.id ?? 0) && [
      { name: `${exercise.point}：例题讲解`, url: '{origin}/files/lesson.mp4', duration: 150 },
    ];
    // `wrongID` must come after the spread, so that it clears the value from `answeredDetail`.
    return {
      data: {
        ...answered(answeredDetail(record, exercise, answers)),
        wrongID: undefined,
        ...(lessons && { weikeRecommend: lessons }),
      },
    };
  }),

  'esapi/exercise/getExercise': schoolRoute((_uid, { params }) => {
    // Looks up the exercise by its own id, so the reply contains no pupil's answers.
    const exercise = exerciseWith(params.eid);
    return exercise ? { data: { ...exerciseDetail(exercise), aliasname: typeNames[exercise.type] } } : {};
  }),
};
