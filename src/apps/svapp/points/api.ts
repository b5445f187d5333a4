import { dataOf, flag, id, listOf, maybe, maybeId, number, shape, text, type Clean, type ID } from '@/core/requests';
import { pupil } from '@/kits/pupil';

const stage = shape({ status: number, scoreRate: number, aeid: maybeId });

const point = shape({
  id,
  name: text,
  /** 1 if the pupil may restart this knowledge point from the diagnosis. */
  status: number,
  assessmentid: maybeId,
  /** The pupil's progress in each of the three stages: diagnosis, treatment and final check. */
  detail: listOf(stage),
});
export type Point = Clean<typeof point>;

export const pointList = shape({ situation: shape({ tag: listOf(point) }) });

/** If the next stage is already finished, `nextFinish` is set and `nextAeid` identifies its report. */
const following = { nextFinish: flag, nextAeid: maybeId };

export const treatment = shape({
  scoreRate: number,
  tagName: text,
  tagID: id,
  /** The sub-points of this knowledge point in which the pupil is weak. `status` is 1 once a sub-point has been practised. */
  tags: listOf(shape({ name: text, status: number, scoreRate: number, aeid: maybeId })),
  ...following,
});
export type Treatment = Clean<typeof treatment>;

export const stageReport = maybe(
  shape({
    aeid: id,
    type: number,
    /** In the report of a treatment stage: 1 if all weak sub-points have been practised. */
    status: number,
    scoreRate: number,
    tagName: text,
    tagID: id,
    /** In the report of a treatment stage: the id and name of the sub-point that was practised. */
    lev3TagID: maybeId,
    lev3TagName: text,
    lev: number,
    time: number,
    /** In the report of a diagnosis: the names of the sub-points in which the pupil is weak. */
    tags: listOf(text),
    situation: shape({ consultationScoreRate: number, cureScoreRate: number, detectionScoreRate: number, msg: text }),
    isCanReview: flag,
    assessmentid: maybeId,
    ...following,
  }),
);
export type StageReport = NonNullable<Clean<typeof stageReport>>;

const ask = (action: string, params: object = {}) => pupil.request.jsonp(`assess/${action}`, { ...params });

export const getPoints = async () => dataOf(pointList, await ask('')).situation.tag;
export const getTreatment = async (assessmentid?: ID) => dataOf(treatment, await ask('cureReport', { assessmentid }));
export const getStageReport = async (aeid?: ID) => dataOf(stageReport, await ask('report', { aeid }));
export const resetPoint = (tagID: ID) => ask('reset', { tagID });

/**
 * Loads the exercises for the current stage of a knowledge point. When a diagnosis
 * starts, `diff` is the difficulty that the pupil chose (1 to 4).
 */
export const getExercises = (request: { tagID: ID; diff?: ID }) => ask('study', request);
export const getTreatmentExercises = (tagID: ID) => ask('study', { _host: 'CB_HOST', tagID });
/** Returns the exercises for repeating a stage. */
export const getExercisesAgain = (request: { tagID?: ID; type: number }) =>
  ask('studyReview', { _host: 'CB_HOST', ...request });
