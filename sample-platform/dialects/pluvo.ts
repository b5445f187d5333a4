/*
 * Builds one app's table of route entries by copying the shared `courses` table and then adding or
 * replacing entries. An entry gives the request method or narrows the reply: `tells` lists the
 * fields to keep, `lacks` those to leave out.
 */
import { courses } from './courses';
import { alike, under, type Dialect } from './dialect';

/**
 * Goes into two report entries and, below `header`, into the `rvsapi/totalReview/situation` entry,
 * so a change here alters three replies.
 */
const compared = ['scoreRate', 'rank', 'siteRank'];
/** The fields that the app needs to open the questions of a report. */
const answered = ['examID', 'situation'];
const section = under('weak', ['tagID', 'title', 'status', 'curMod']);

/**
 * `...courses` must stay first: the later key wins in an object literal, and it replaces the whole
 * entry instead of merging with it. The `!` lookups also need their two routes to exist in
 * `courses`.
 */
export const pluvo: Dialect = {
  ...courses,
  ...alike({ by: 'POST' }, 'selvo/task/post', 'selvo/passer/comprehensivePost', 'rvsapi/totalReview/post'),
  ...alike(courses['selvo/passer/getExer']!, 'rvsapi/totalReview/getExer'),
  ...alike(courses['selvo/passer/getExerResult']!, 'selvo/study/getExerResult', 'rvsapi/totalReview/getExerResult'),

  'selvo/user/getUserCourseStat': { tells: ['buyStat.scoreCourse'] },
  'selvo/user/setGrade': { tells: ['schoolTypeID', 'subSubject', 'subSubjectID'] },
  'selvo/order/getCourseProducts': { lacks: ['list.priceServices'] },

  'selvo/study/wrong': { lacks: ['subjects'] },
  'selvo/evaluation/getExamListByType': { lacks: ['^subject'] },
  'selvo/evaluation/getBaseSchedule': { lacks: ['scheduleFin'] },

  'selvo/task/index': { lacks: ['survey'] },
  'selvo/task/page': {
    lacks: ['title', 'task.title', 'task.situation.eid', ...under('task.situation.list', ['aeid', 'scoreRate'])],
  },
  'selvo/task/profileReport': { tells: [...compared, 'right', 'wrong', ...answered, ...section] },
  'selvo/task/synthesisReport': {
    tells: [...compared, 'aeid', 'accessRank', 'isFinish', 'right', 'halfRight', 'wrong', ...answered, 'weaknesses'],
  },
  ...alike(
    { tells: ['title', 'scoreRate', 'score', 'duration', 'preRecord', ...answered] },
    'selvo/task/getPointReport',
    'selvo/task/getWeaknessReport',
  ),
  'rvsapi/totalReview/situation': { tells: ['title', 'menu', 'page', ...under('header', compared), 'weakPoint'] },
  'rvsapi/totalReview/prase': { tells: ['type', 'tagID', 'scoreRate', 'score', 'duration', 'nextType', ...answered] },
};
