/*
 * Takes a pupil through the stages of a knowledge point: a diagnosis, a treatment for each weak
 * part, and a final check. Each stage is a practice run, and the point only keeps the runs'
 * `aeid`s, from which progress and score rates are worked out on request. The study routes hand
 * out runs; the reports find a point by its id or, through `stageWith`, by a run's `aeid`.
 * Resetting a point clears those `aeid`s, so the list and reports start again. Course cards are
 * activated here too, which extends the membership that later stages need.
 */
import type { pointList, stageReport, treatment } from '@/apps/svapp/points/api';
import type { analysis } from '@/apps/svapp/practice/api';
import { resultWith } from '../school/courseRuns';
import { extend, learningOf, serviceOf } from '../school/learning';
import {
  pointsOf,
  presentStage,
  progressOf,
  rate,
  repeatStage,
  Stage,
  stageWith,
  weakParts,
  isTreated,
  type BegunStage,
  type PointCheck,
} from '../school/pointChecks';
import { situationOf } from '../school/practice';
import { courseCards } from '../school/shop';
import type { Call, Reply, Route, Routes } from '../types';
import { notBought } from './practice';

/**
 * Packs a point and the index of one of its parts into one id: point 12, part 2 gives 123.
 * `studyReview` unpacks it with the same factor, so change both together. It leaves room for nine
 * parts; a tenth would run into the next point's ids.
 */
const partID = ({ id }: PointCheck, part: number) => id * 10 + part + 1;
/**
 * Counts the limits reached and adds 1, so levels go from 1 to 4: 59 gives 1, 60 gives 2, 75 gives
 * 3 and 90 gives 4.
 */
const levelOf = (scoreRate: number) => [60, 75, 90].filter((limit) => scoreRate >= limit).length + 1;
/**
 * Rounds to a whole number: 80 and 91 give 86. An empty list gives 0, because the divisor falls
 * back to 1.
 */
const average = (rates: number[]) => Math.round(rates.reduce((sum, one) => sum + one, 0) / (rates.length || 1));
/**
 * Averages only the parts that have an entry in `treatments`, so weak parts without a run don't
 * lower the rate.
 */
const treatmentRate = ({ school }: Call, point: PointCheck) =>
  average(Object.values(point.treatments).map((aeid) => rate(school, aeid)));

const unknown = { status: 1, msg: '没有找到这个考点' };

/**
 * The run's `aeid` is sent under two names, and `tagID` is the point's id even if the run treats a
 * single part.
 */
const exercisesOf = ({ point, type, run }: BegunStage) => ({
  aeid: run.aeid,
  examID: run.aeid,
  type,
  tagID: point.id,
  situation: situationOf(run),
});

/**
 * Route that begins or resumes the pupil's current `Stage` in a knowledge point.
 * The diagnosis is free; later stages need the membership.
 */
const study: Route = {
  for: 'pupil',
  answer(call): Reply {
    const { school, asker, params } = call;
    // Looks only among the asker's own points, so an id from elsewhere gives `unknown`.
    const point = pointsOf(school, asker).find(({ id }) => id === Number(params.tagID));
    if (!point) return unknown;
    // Progress 2 means finished. Until the diagnosis gets there, it can be begun and resumed
    // without a membership. The check must come before `presentStage`, which may begin the next
    // stage.
    if (progressOf(school, point, Stage.diagnosis) === 2 && serviceOf(learningOf(school.learning, asker)).status !== 1)
      return notBought;
    return { data: exercisesOf(presentStage(school, asker, point)) };
  },
};

/** Returns the report fields about a knowledge point's final check: whether it is finished, and its `aeid`. */
const following = ({ school }: Call, point: PointCheck) => ({
  nextFinish: Number(progressOf(school, point, Stage.check) === 2),
  nextAeid: point.check,
});

export const routes: Routes = {
  'selvo/assess/': {
    for: 'pupil',
    answer(call): Reply<typeof pointList> {
      const { school, asker } = call;
      // `detail` holds diagnosis, treatment and check in this order. The treatment has no `aeid`
      // of its own, because each treated part has a separate run; its rate is their average.
      const tag = pointsOf(school, asker).map((point) => ({
        id: point.id,
        name: point.name,
        status: Number(point.diagnosis !== undefined),
        assessmentid: point.id,
        detail: [
          {
            status: progressOf(school, point, Stage.diagnosis),
            scoreRate: rate(school, point.diagnosis),
            aeid: point.diagnosis,
          },
          { status: progressOf(school, point, Stage.treatment), scoreRate: treatmentRate(call, point) },
          { status: progressOf(school, point, Stage.check), scoreRate: rate(school, point.check), aeid: point.check },
        ],
      }));
      return { data: { situation: { tag } } };
    },
  },

  'selvo|asapi/assess/study': study,

  'asapi/assess/studyReview': {
    for: 'pupil',
    answer({ school, asker, params }): Reply {
      const [type, tag] = [Number(params.type), Number(params.tagID)];
      // For a treatment, `tagID` is a `partID`: 123 means point 12 and part index 2. For the other
      // stages it is the point's own id, and no part is passed on.
      const isPart = type === Stage.treatment;
      const point = pointsOf(school, asker).find(({ id }) => id === (isPart ? Math.floor(tag / 10) : tag));
      return point
        ? { data: exercisesOf(repeatStage(school, asker, point, type, isPart ? (tag % 10) - 1 : undefined)) }
        : unknown;
    },
  },

  'selvo/assess/reset': {
    for: 'pupil',
    answer({ school, asker, params }) {
      const point = pointsOf(school, asker).find(({ id }) => id === Number(params.tagID));
      if (!point) return unknown;
      // Changes the point in place. `treatments` must become an empty object instead of
      // `undefined`, because `treatmentRate` and the reports read from it without a check.
      Object.assign(point, { diagnosis: undefined, treatments: {}, check: undefined });
      return {};
    },
  },

  'selvo/assess/cureReport': {
    for: 'pupil',
    answer(call): Reply<typeof treatment> {
      const { school, asker, params } = call;
      // `assessmentid` is the point's id, just as the list of points sends it.
      const point = pointsOf(school, asker).find(({ id }) => id === Number(params.assessmentid));
      if (!point) return unknown;
      // `weakParts` gives indexes, which serve both for the names in `parts` and as keys of
      // `treatments`. A part without a run yet has no `aeid`.
      const tags = weakParts(school, point).map((part) => ({
        name: point.parts[part]!,
        status: Number(isTreated(school, point, part)),
        scoreRate: rate(school, point.treatments[part]),
        aeid: point.treatments[part],
      }));
      return {
        data: {
          scoreRate: treatmentRate(call, point),
          tagName: point.name,
          tagID: point.id,
          tags,
          ...following(call, point),
        },
      };
    },
  },

  'selvo/assess/report': {
    for: 'pupil',
    answer(call): Reply<typeof stageReport> {
      const { school, asker, params } = call;
      const stage = stageWith(school, asker, Number(params.aeid));
      if (!stage) return { status: 1, msg: '没有找到这份报告' };
      // Only a treatment concerns one part. The default has no effect in other stages, as `part`
      // is read only if `type` is `Stage.treatment`.
      const { point, type, run, part = 0 } = stage;
      // The level and the message both depend on this rate but have different limits: 78 is level
      // 3, yet gets the message that asks for another try, since praise begins at 80.
      const scoreRate = rate(school, run.aeid);
      return {
        data: {
          aeid: run.aeid,
          type,
          status: Number(progressOf(school, point, Stage.treatment) === 2),
          scoreRate,
          lev: levelOf(scoreRate),
          tagName: point.name,
          tagID: point.id,
          ...(type === Stage.treatment && { lev3TagID: partID(point, part), lev3TagName: point.parts[part]! }),
          time: Date.now(),
          tags: weakParts(school, point).map((one) => point.parts[one]!),
          isCanReview: 1,
          assessmentid: point.id,
          situation: {
            consultationScoreRate: rate(school, point.diagnosis),
            cureScoreRate: treatmentRate(call, point),
            detectionScoreRate: rate(school, point.check),
            msg:
              scoreRate >= 80
                ? '进步很大！隔几天再做一遍，记得更牢。'
                : '还差一点点。把错题的解析再看一遍，然后重新查补。',
          },
          ...following(call, point),
        },
      };
    },
  },

  'selvo/assess/prase': {
    for: 'pupil',
    answer({ school, asker, params }): Reply<typeof analysis> {
      const stage = stageWith(school, asker, Number(params.aeid));
      const result = resultWith(school, params.aeid);
      // Both lookups must succeed: the stage supplies the point and type, the result supplies the
      // answers' `situation`. The latter is spread last, so it replaces the one from
      // `exercisesOf`.
      return stage && result
        ? { data: { ...exercisesOf(stage), situation: result.situation } }
        : { status: 1, msg: '没有找到这次练习' };
    },
  },

  'croom/pay/activateCardApp': {
    for: 'pupil',
    answer({ school, asker, params }) {
      const card = school
        .feature('courseCards', courseCards)
        .find(({ cardID, password }) => cardID === params.cardID && password === params.password);
      // A wrong number and a wrong password give the same message; only a matching pair learns
      // that the card has been used.
      if (!card) return { status: 1, msg: '课程卡号或密码错误' };
      if (card.isUsed) return { status: 1, msg: '课程卡已被使用' };
      // `find` returns the list's own object, so this marks the stored card, and a second
      // activation stops at the check above.
      card.isUsed = true;
      extend(learningOf(school.learning, asker), 365);
      return { msg: '课程激活成功' };
    },
  },
};
