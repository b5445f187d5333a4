/*
 * Serves a pupil's review course: choosing a part, listing its units, and reporting scores and
 * awards for each unit. The chosen part is kept per pupil and decides which units the chapter and
 * achievement lists show. Results come from finished practice runs, read through the courseRuns
 * helpers. Asking for strengthening results can itself generate a run, so some of these reads add
 * data.
 */
import type { achievementList, chapterAchievement, stageAchievement } from '@/apps/svapp/achievements/api';
import type { analysis } from '@/apps/svapp/practice/api';
import type { chapterList, reviewPlan, strengthenedSection, targetList } from '@/apps/svapp/review/tasks';
import { earlierRun, finishedRuns, resultOf, resultWith } from '../school/courseRuns';
import { parts, Progress, unitOf, unitsOf, type ReviewSection, type ReviewUnit } from '../school/reviewCourse';
import type { Call, Reply, Route, Routes } from '../types';

/**
 * The chapter list takes its title from here by matching scheduleID with the pupil's chosen part.
 */
const targets = [
  { scheduleID: parts.basics, name: '基础篇', subName: '按章节复习' },
  { scheduleID: parts.topics, name: '专题篇', subName: '' },
];

/** Returns the part of the course that the pupil has chosen to study. */
export const targetOf = ({ school, asker }: Call) =>
  school.feature(`courseTarget-${asker}`, () => ({ part: parts.basics as number }));

/**
 * These codes apply only to units whose target is not reached, because the chapter list checks
 * isReached first.
 */
const states = { [Progress.open]: 0, [Progress.mastered]: 1, [Progress.running]: 2 };

/**
 * Returns the result of the latest strengthening practice of a section. If there
 * is none and the unit's target is reached, generates one.
 */
export function strengthenedIn(call: Call, { isReached }: ReviewUnit, { tagID, title }: ReviewSection) {
  // The purpose ties runs to a section, so tagID 12 looks for runs stored under section-12.
  const plan = { purpose: `section-${tagID}`, section: title, length: 3 };
  // A real finished run takes precedence over a generated one. If the unit's target is not
  // reached, nothing is generated and the result is undefined.
  const run = finishedRuns(call, plan.purpose).at(-1) ?? (isReached ? earlierRun(call, plan, 0.75) : undefined);
  return run && resultOf(run);
}

/**
 * A missing result counts as 0 and still adds to the divisor, so 90, missing and 60 average to 50.
 * An empty list gives 0 instead of NaN.
 */
const rateOf = (results: ({ scoreRate: number } | undefined)[]) =>
  results.length ? Math.round(results.reduce((sum, result) => sum + (result?.scoreRate ?? 0), 0) / results.length) : 0;
/**
 * Each full 18 points earn one award, up to 5. A rate of 17 earns 0, 89 earns 4, and 90 or more
 * earns 5.
 */
const awardFor = (rate: number) => Math.min(5, Math.floor(rate / 18));

/**
 * Builds the full report of a unit. The unit's own award rests on its synthesis result alone,
 * while base and enhance average over all its sections. The enhance stage calls strengthenedIn for
 * each section and so may generate runs.
 */
function achievementOf(call: Call, unit: ReviewUnit) {
  const stage = (results: Parameters<typeof rateOf>[0]) => ({
    scoreRate: rateOf(results),
    award: awardFor(rateOf(results)),
  });
  return {
    title: unit.title,
    award: awardFor(unit.synthesis?.scoreRate ?? 0),
    profile: unit.assessment,
    synthesis: unit.synthesis,
    base: stage(unit.sections.map(({ diagnosis }) => diagnosis)),
    enhance: stage(unit.sections.map((section) => strengthenedIn(call, unit, section))),
  };
}

/**
 * Creates a route for one stage of a unit. The function passed in picks a section's result, so the
 * base and enhance routes differ only in that choice.
 */
const stageResults = (resultIn: typeof strengthenedIn): Route => ({
  for: 'pupil',
  answer(call): Reply<typeof stageAchievement> {
    const unit = unitOf(call, Number(call.params.scheduleID));
    // Sections without a result are dropped, so the average covers practised sections only.
    // Results of 80 and none give 80 here, while achievementOf gives 40. An unknown unit gives an
    // empty list.
    const sections =
      unit?.sections
        .map((section) => ({ section, result: resultIn(call, unit, section) }))
        .filter(({ result }) => result) ?? [];
    // With no results the scoreRate is undefined, not 0, so that "not practised" differs from a
    // score of zero. The filter above guarantees a result in each row.
    return {
      data: {
        scoreRate: sections.length ? rateOf(sections.map(({ result }) => result)) : undefined,
        record: sections.map(({ section: { tagID, title }, result }) => ({
          tagID,
          title,
          aeid: result!.aeid,
          scoreRate: result!.scoreRate,
        })),
      },
    };
  },
});

/** Route that returns the answers of a finished practice. */
const answers: Route = {
  for: 'pupil',
  answer({ school, params }): Reply<typeof analysis> {
    const result = resultWith(school, params.aeid);
    return result ? { data: { ...result, situation: result.situation } } : { status: 1, msg: '没有找到这次练习' };
  },
};

export const routes: Routes = {
  'selvo/task/targetList': {
    for: 'pupil',
    answer: (call): Reply<typeof targetList> => ({
      data: {
        textbook: targets.map((target) => ({ ...target, current: Number(target.scheduleID === targetOf(call).part) })),
      },
    }),
  },
  'selvo/task/setTarget': {
    for: 'pupil',
    answer(call) {
      // This writes to the stored object that targetOf returns, so the next chapter list already
      // uses the new part.
      targetOf(call).part = Number(call.params.scheduleID);
      return {};
    },
  },
  'selvo/task/ChapterList': {
    for: 'pupil',
    // A reached target outweighs the progress: a unit that is still running but has reached its
    // target reports 1, not 2.
    answer: (call): Reply<typeof chapterList> => ({
      data: {
        title: targets.find(({ scheduleID }) => scheduleID === targetOf(call).part)?.name,
        chapterList: unitsOf(call, targetOf(call).part).map(({ scheduleID, title, progress, isReached }) => ({
          scheduleID,
          title,
          status: isReached ? 1 : states[progress],
        })),
      },
    }),
  },
  'selvo/task/reviewProgram': {
    for: 'pupil',
    answer(call): Reply<typeof reviewPlan> {
      const unit = unitOf(call, Number(call.params.scheduleID));
      // A unit without an assessment has no score or rank to report, so it gets the same empty
      // list as an unknown unit.
      if (!unit?.assessment) return { data: [] };
      const { scoreRate, rank } = unit.assessment;
      // Every section that is not mastered counts as weak, including one that has no diagnosis yet
      // and therefore no scoreRate.
      return {
        data: {
          title: unit.title,
          scoreRate,
          rank,
          weak: unit.sections
            .filter(({ progress }) => progress !== Progress.mastered)
            .map(({ tagID, title, diagnosis }) => ({ tagID, title, scoreRate: diagnosis?.scoreRate })),
        },
      };
    },
  },
  'selvo/task/enhanceReport': {
    for: 'pupil',
    answer({ school, params }): Reply<typeof strengthenedSection> {
      const result = resultWith(school, params.aeid);
      return { data: result ?? [] };
    },
  },
  'selvo/achievement/situation': {
    for: 'pupil',
    // The achievement is worked out only for units that reached their target. The others get award
    // 0, and no runs are generated for them.
    answer: (call): Reply<typeof achievementList> => ({
      data: {
        list: unitsOf(call, targetOf(call).part).map((unit) => ({
          scheduleID: unit.scheduleID,
          title: unit.title,
          status: Number(unit.isReached),
          award: unit.isReached ? achievementOf(call, unit).award : 0,
        })),
      },
    }),
  },
  'selvo/achievement/detail': {
    for: 'pupil',
    answer(call): Reply<typeof chapterAchievement> {
      const unit = unitOf(call, Number(call.params.scheduleID));
      return { data: unit ? achievementOf(call, unit) : [] };
    },
  },
  'selvo/achievement/base': stageResults((_call, _unit, { diagnosis }) => diagnosis),
  'selvo/achievement/enhance': stageResults(strengthenedIn),
  'selvo/passer/prase': answers,
  'selvo/task/prase': answers,
};
