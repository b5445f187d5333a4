/*
 * Runs practice in which exercises are fetched and answered one by one. A study route picks a plan
 * and `begin` turns it into a run, whose `aeid` comes back with each answer. `submit` stores the
 * answer and returns an `aqid`, by which the answered exercise can be fetched again; written items
 * can then be scored by the pupil. Several apps use the same steps under different paths, so many
 * paths share one route object, and a change to it reaches them all. Favourites are kept apart
 * from runs, in one set for all pupils.
 */
import type { itemAnswers } from '@/apps/dremo/textbookCourse/passRun';
import type { begunTest } from '@/features/academy/reviewCourse/api';
import type { receipt, answeredReply, freshReply } from '@/kits/questions/practice/academyRun';
import type { counter } from '@/features/account/me/counts';
import { exerciseWith, scoreOf } from '../school/exercises';
import { boughtOf, learningOf, serviceOf } from '../school/learning';
import { courseRunFor, type RunPlan } from '../school/courseRuns';
import { givenWith, latestRun, scorePractised, similarTo, situationOf, takeAnswer } from '../school/practice';
import { isFree, sectionWith, testOf, unitWith, weaknessWith, weakPointWith } from '../school/reviewCourse';
import type { favouriteList, found } from '@/features/academy/favourites/api';
import type { School } from '../school/school';
import { day } from '../school/time';
import type { Call, Reply, Route, Routes } from '../types';
import { exerciseDetail } from './questions';
import { favoriteQuestions } from './results';
import { study } from './strengthening';

/**
 * Ordered from a failed answer to a good one. The whole list goes out with each exercise.
 */
const coachingTexts = [
  '先别急着往下做：把题目读两遍，圈出已知条件，再看看解析思路。',
  '方向对了一部分，回头想想用到了哪个公式。',
  '就差一步！检查一下计算过程。',
  '思路清晰，答得很好！',
];

/** Formats an unanswered exercise for practice. Long written questions also get scoring points (marking criteria). */
export const practised = (id: number) => {
  // The `!` leaves the check to the callers: `id` must belong to an existing exercise.
  const { item, ...exercise } = exerciseDetail(exerciseWith(id)!);
  return {
    ...exercise,
    score: scoreOf({ items: item }),
    contentID: 60_000 + id,
    coachingTexts,
    item: item.map((one) => ({
      ...one,
      question: one.question.map((question) => {
        // A question with options is a choice and needs no scoring points.
        if ('options' in question) return { ...question, type: 1 };
        // Rounds down and gives the remainder to the method: a score of 5 becomes 3 for the steps
        // and 2 for the result, so the points still add up to the item's score.
        const half = Math.floor(one.score / 2);
        // The score belongs to the item, so it can be split into points only if the item has a
        // single question. An item worth 1 has a `half` of 0 and gets none, since one point would
        // be worth nothing.
        const hasPoints = exercise.type === '3' && one.question.length === 1 && half > 0;
        return {
          ...question,
          type: hasPoints ? 3 : 2,
          ...(hasPoints && {
            points: [
              { id: question.id * 10 + 1, text: '思路正确，步骤完整', score: one.score - half },
              { id: question.id * 10 + 2, text: '结果正确', score: half },
            ],
          }),
        };
      }),
    })),
  };
};

/** Returns a pupil's favourite exercises, the newest first. */
const favouritesOf = (school: School, pupil: number) =>
  [...favoriteQuestions(school)].reverse().flatMap((marked) => {
    // Entries have the form `uid-exercise`, and a set keeps them in the order they were added,
    // hence the reversal above. Entries of other pupils and of unknown exercises give an empty
    // list, which `flatMap` drops.
    const [owner, exercise] = marked.split('-').map(Number);
    const found = owner === pupil && exerciseWith(exercise!);
    return found ? [found] : [];
  });

/**
 * The key must be built exactly as in `exerFavorite`, or marked exercises won't be recognised.
 */
const isFavourite = ({ school, asker }: Call, exercise: unknown) =>
  Number(favoriteQuestions(school).has(`${asker}-${exercise}`));

const fresh: Route = {
  for: 'pupil',
  // An unknown exercise gives an empty list instead of an error. `Number(id)` matters: `practised`
  // adds 60,000 to the id, and a string would be joined to it instead.
  answer: (call): Reply<typeof freshReply> & Reply<typeof found> => {
    const { id } = call.params;
    return {
      data: { exercises: exerciseWith(id) ? [{ ...practised(Number(id)), isFavorite: isFavourite(call, id) }] : [] },
    };
  },
};

/** Formats a practice exercise with the pupil's answer. */
export function answeredPractice(school: School, aqid: unknown) {
  // `aqid` identifies one given answer, not the exercise; the exercise is taken from the answer.
  const given = givenWith(school, Number(aqid));
  if (!given) return undefined;
  const { item, ...exercise } = practised(given.exercise.id);
  return {
    ...exercise,
    aqid,
    item: item.map((one, index) => {
      // Answers are matched to items by position, so `practised` must keep the items in the
      // exercise's order.
      const { aexid, answers, score } = given.items[index]!;
      // For a choice, `answers` as a whole is the answer to the question. For a written item it
      // has one entry per question, picked by `place`. Only written items get `self`, the field
      // for the pupil's own score.
      const isChoice = given.exercise.items[index]!.options.length > 0;
      return {
        ...one,
        answerExerciseID: aexid,
        myscore: score,
        ...(!isChoice && { self: score }),
        question: one.question.map((question, place) => ({
          ...question,
          myAnswer: isChoice ? answers : answers[place],
        })),
      };
    }),
  };
}

const answered: Route = {
  for: 'pupil',
  answer(call): Reply<typeof answeredReply> {
    const exercise = answeredPractice(call.school, call.params.aqid);
    return exercise ? { data: { exercise: { ...exercise, isFavorite: isFavourite(call, exercise.id) } } } : {};
  },
};

/**
 * Route that stores a practice answer. The `data` parameter is either a list with one answer
 * or a JSON string, and the reply's format depends on which it is.
 */
export const submit: Route = {
  for: 'pupil',
  answer({ school, asker, params: { data } }): Reply<typeof receipt> | Reply<typeof itemAnswers> {
    const isText = typeof data === 'string';
    // Missing data becomes an empty object, so the lines below can read its fields and the request
    // ends in the error reply.
    const sent = (isText ? JSON.parse(data) : data?.[0]) ?? {};
    // Some apps don't know the run's `aeid`, so fall back to finding the run by `wrongID`.
    const aeid = sent.aeid || latestRun(school, asker, similarTo(sent.wrongID))?.aeid;
    // `aeid` comes after the spread so that the run found by `wrongID` replaces an empty one that
    // was sent.
    const taken = takeAnswer(school, { ...sent, aeid });
    if (!taken) return { status: 1, msg: '练习已失效，请重新打开' };
    // For a string, `data` is only the answer and `aqid` stands beside it; for a list, `data` is
    // everything that `takeAnswer` returned.
    return isText ? { data: taken.answer, aqid: taken.aqid } : { data: taken };
  },
};

const appraise: Route = {
  for: 'pupil',
  // `aexid` is the id that `answeredPractice` sends as `answerExerciseID`, so the score applies to
  // one item, not to the whole exercise.
  answer: ({ school, params }) =>
    scorePractised(school, Number(params.aexid), Number(params.myScore)) ? {} : { status: 1, msg: '没有找到这个答案' },
};

export const notBought = { status: 66, msg: '您还未购买课程' };
/** True if the pupil has bought a course that has not expired. */
export function hasBought({ school, asker }: Call) {
  const learning = learningOf(school.learning, asker);
  // One unexpired course is enough, whichever it is; callers don't learn which one.
  return boughtOf(learning).some((course) => serviceOf(learning, course).status === 1);
}

/** Begins or resumes a practice run, and returns its ids and exercises for the reply. */
export function begin(call: Call, plan: RunPlan) {
  const run = courseRunFor(call, plan);
  return { aeid: run.aeid, examID: run.aeid, situation: situationOf(run) };
}

/** Routes for practice on the academy platform, one exercise at a time. */
export const routes: Routes = {
  'selvo/task/study': {
    for: 'pupil',
    answer(call): Reply<typeof begunTest> {
      const scheduleID = Number(call.params.scheduleID);
      const unit = unitWith(scheduleID);
      if (!unit) return { status: 1, msg: '没有找到这个单元' };
      // Free units skip the purchase check. It comes before `begin`, so a refused pupil gets no
      // run.
      if (!isFree(scheduleID) && !hasBought(call)) return notBought;
      return { data: { content: { ...begin(call, testOf(unit, Number(call.params.typeID))), scheduleID } } };
    },
  },
  'selvo/passer/study': {
    for: 'pupil',
    // The parameters decide what is practised: `scheduleID` goes first and is handled by the
    // strengthening routes, then `tagID` selects a section, then `reviewRecordID` a weak point. A
    // `tagID` without a matching section falls through to the last case.
    answer: (call): Reply => {
      const { scheduleID, tagID } = call.params;
      if (scheduleID) return study(call);
      const section = tagID && sectionWith(call, Number(tagID));
      if (section) return { data: begin(call, { purpose: `section-${tagID}`, section: section.title, length: 3 }) };
      const point = weakPointWith(Number(call.params.reviewRecordID));
      if (!point) return { status: 1, msg: '没有找到这个考点' };
      return hasBought(call) ? { data: begin(call, point.practice) } : notBought;
    },
  },
  'selvo/passer/comprehensiveStudy': {
    for: 'pupil',
    answer(call): Reply {
      // An unknown weakness is reported before the purchase is checked.
      const weakness = weaknessWith(Number(call.params.weaknessID));
      if (!weakness) return { status: 1, msg: '没有找到这个考点' };
      return hasBought(call) ? { data: begin(call, weakness.practice) } : notBought;
    },
  },

  'selvo/study/getExer': fresh,
  'selvo/passer/getExer': fresh,
  'selvo/assess/getExer': fresh,
  'rvsapi/totalReview/getExer': fresh,
  'selvo/study/getExerResult': answered,
  'selvo/passer/getExerResult': answered,
  'selvo/assess/getExerResult': answered,
  'rvsapi/totalReview/getExerResult': answered,
  'selvo/task/post': submit,
  'selvo/passer/post': submit,
  'selvo/passer/comprehensivePost': submit,
  'selvo/study/submitWrong': submit,
  'selvo/study/post': submit,
  'selvo/assess/post': submit,
  'rvsapi/totalReview/post': submit,

  'selvo/assess/selfAppraise': appraise,
  'rvsapi/totalReview/selfAppraise': appraise,
  'selvo/study/exerFavoriteList': {
    for: 'pupil',
    answer({ school, asker, params }): Reply<typeof favouriteList> {
      const start = Number(params.start);
      // The page is cut before formatting, so `index` counts within the page. Adding `start` makes
      // the dates go on from page to page: with `start` 10, the third entry is dated 12 days ago.
      // `source` is left blank for each fourth entry of a page.
      const list = favouritesOf(school, asker)
        .slice(start, start + Number(params.len))
        .map(({ id, text, items, point }, index) => ({
          id,
          text: [text, items[0]?.text].filter(Boolean).join('<br>'),
          favoriteDate: Date.now() - (start + index) * day,
          source: index % 4 === 3 ? '' : `${point} 测评`,
        }));
      return { data: { list } };
    },
  },
  'selvo/user/getFarCnt': {
    for: 'pupil',
    answer: ({ school, asker }): Reply<typeof counter> => ({ data: { total: favouritesOf(school, asker).length } }),
  },
  'selvo/study/exerFavorite': {
    for: 'account',
    answer({ school, asker, params }) {
      const marked = favoriteQuestions(school);
      // Only the string '1' adds; any other `action` removes. Adding an exercise that is already
      // in the set keeps its old place, so it doesn't move to the front of the list.
      if (params.action === '1') marked.add(`${asker}-${params.eid}`);
      else marked.delete(`${asker}-${params.eid}`);
      return {};
    },
  },
};
