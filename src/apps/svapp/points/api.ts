import { dataOf, flag, id, listOf, maybe, maybeId, number, shape, text, type Clean, type ID } from '@/core/requests';
import { pupil } from '@/kits/pupil';

const stage = shape({ status: number, scoreRate: number, aeid: maybeId });

const point = shape({
  id, name: text,
  /** 1: the point can be restarted. */
  status: number,
  assessmentid: maybeId,
  /** The three stages in their order. */
  detail: listOf(stage),
});
export type Point = Clean<typeof point>;

export const pointList = shape({ situation: shape({ tag: listOf(point) }) });

/** If the next stage is already finished, `nextFinish` is set and `nextAeid` identifies its report. */
const following = { nextFinish: flag, nextAeid: maybeId };

export const treatment = shape({
  scoreRate: number, tagName: text, tagID: id,
  /** The weak parts of the point; those with `status` 1 are treated. */
  tags: listOf(shape({ name: text, status: number, scoreRate: number, aeid: maybeId })),
  ...following,
});
export type Treatment = Clean<typeof treatment>;

export const stageReport = maybe(shape({
  aeid: id, type: number,
  /** 1: the whole treatment is done. */
  status: number,
  scoreRate: number, tagName: text, tagID: id,
  /** The part of the point that was treated. */
  lev3TagID: maybeId, lev3TagName: text,
  lev: number, time: number,
  /** The weak parts that were found. */
  tags: listOf(text),
  situation: shape({ consultationScoreRate: number, cureScoreRate: number, detectionScoreRate: number, msg: text }),
  isCanReview: flag, assessmentid: maybeId,
  ...following,
}));
export type StageReport = NonNullable<Clean<typeof stageReport>>;

const ask = (action: string, params: object = {}) => pupil.request.jsonp(`assess/${action}`, { ...params });

export const getPoints = async () => dataOf(pointList, await ask('')).situation.tag;
export const getTreatment = async (assessmentid?: ID) => dataOf(treatment, await ask('cureReport', { assessmentid }));
export const getStageReport = async (aeid?: ID) => dataOf(stageReport, await ask('report', { aeid }));
export const resetPoint = (tagID: ID) => ask('reset', { tagID });

/** Returns the exercises of a point's current stage. `diff` is the starting level of a diagnosis. */
export const getExercises = (request: { tagID: ID; diff?: ID }) => ask('study', request);
export const getTreatmentExercises = (tagID: ID) => ask('study', { _host: 'CB_HOST', tagID });
/** Returns the exercises for repeating a stage. */
export const getExercisesAgain = (request: { tagID?: ID; type: number }) => ask('studyReview', { _host: 'CB_HOST', ...request });
