/*
 * Adapts the shared `courses` dialect to one app. An entry after the spread replaces the shared
 * one for that route whole: `getScoreDetail` here removes all of `records`, not just
 * `records.end.scoreRate`.
 */
import { courses } from './courses';
import { alike, under, type Dialect } from './dialect';

/**
 * A route that sets only `by: 'POST'` still takes `at: 'course'` from the inherited "*" entry.
 */
export const dremo: Dialect = {
  ...courses,
  ...alike(
    { by: 'POST' },
    'selvo/user/joinProduct',
    'teachCourse/passer/post',
    'teachCourse/passer/selfAppraises',
    'teachCourse/passer/SaveAnswers',
  ),

  'selvo/user/getUserCourseStat': { tells: ['joinStat.mathClearance', 'joinStat.scoreCourse', 'buyStat.scoreCourse'] },
  'selvo/evaluation/getBaseSchedule': { lacks: ['schedulePass'] },
  'selvo/evaluation/getScoreDetail': { lacks: ['records'] },

  'selvo/passer/tagIndex': { lacks: under('tagList', ['isFree', 'childNode.childNode.isFree']) },
  'selvo/passer/report': { lacks: ['nextScheduleID'] },
  'teachCourse/passer/getExercise': {
    lacks: ['coachingTexts', ...under('item', ['type', 'weike', 'ideaweike', 'question.points.text'])],
  },
};
