import {
  dataOf,
  flag,
  id,
  listOf,
  maybe,
  maybeId,
  maybeNumber,
  number,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import { pupil } from '@/kits/pupil';

/** Identifies what a printed sheet is for: a chapter (`scheduleID`) and one of its learning stages (`typeID`). */
export interface SheetStage {
  typeID?: ID;
  scheduleID?: ID;
}

/**
 * The server's check of a photographed paper.
 * - `checkStatus`: 0 if the paper belongs to the learning stage, otherwise an error code.
 * - `finishStatus`: 0 unanswered, 1 answered but replaceable, 2 answered for good.
 */
export const paperCheck = shape({ checkStatus: number, finishStatus: number, checkMsg: text });
export type PaperCheck = Clean<typeof paperCheck>;

/**
 * A question of a marked paper. `status` is 1 right, 2 wrong or 3 unanswered. It is 0 for a written
 * answer, which is scored by the teacher (`tscore`) or by the pupil (`score`).
 */
const exercise = shape({
  eid: id,
  type: number,
  status: number,
  self: flag,
  score: number,
  tscore: maybeNumber,
  aqid: maybeId,
  reviewContentID: maybeId,
});
export type MarkedExercise = Clean<typeof exercise>;
export const markedPaper = shape({ detail: maybe(shape({ title: text, eid: maybeId, exercise: listOf(exercise) })) });
export type MarkedPaper = NonNullable<Clean<typeof markedPaper>['detail']>;

export const boundStep = shape({ status: number, tagID: maybeId, type: number });

const { request } = pupil;

/** Asks the server whether a paper belongs to the learning stage. `resource` holds extra ids that were read from the photographed card. */
export const checkPaper = async (eid: ID, resource: object | undefined, { typeID, scheduleID }: SheetStage) =>
  dataOf(paperCheck, await request.jsonp('task/checkStatus', { ...resource, eid, scheduleID, curTypeID: typeID }));

export const sentSheet = shape({ aeid: maybeId });

/** Sends the sheet and resolves with the id of its answer record. */
export const sendSheet = async (submission: object) =>
  dataOf(sentSheet, await request.post('sjob/submitExam2', { _host: 'BV_HOST', data: submission })).aeid;

export const getMarkedPaper = async (aeid?: ID) =>
  dataOf(markedPaper, await request.jsonp('exam/detail', { _host: 'BV_HOST', aeid })).detail;

/** Saves a sheet that was sent (`aeid`) as the pupil's answer to a chapter's assessment or final test. */
export const bindTest = (aeid: ID | undefined, { typeID, scheduleID }: SheetStage) =>
  request.jsonp('task/saveBinding', { aeid, scheduleID, curTypeID: typeID, force: 1 });

/**
 * Saves a sheet that was sent (`aeid`) as the pupil's answer to a practice in a chapter's
 * section. Resolves with the section's `tagID` and the practice's `type`.
 */
export const bindStep = async (aeid: ID | undefined, value: ID | undefined, scheduleID?: ID) =>
  dataOf(
    boundStep,
    await request.jsonp('totalReview/saveBinding', {
      _host: 'RA_HOST',
      aeid,
      value,
      scheduleID,
      scheduleType: Number(Number(scheduleID) > 0),
      force: 1,
    }),
  );
