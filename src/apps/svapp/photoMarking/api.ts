import { dataOf, flag, id, listOf, maybe, maybeId, maybeNumber, number, shape, text, type Clean, type ID } from '@/core/requests';
import { pupil } from '@/kits/pupil';

/** The task stage that a sheet belongs to, as given in the URL. */
export interface SheetStage {
  typeID?: ID;
  scheduleID?: ID;
}

/** `checkStatus`: 0 if the paper matches the stage. `finishStatus`: 1 already answered but replaceable, 2 final. */
export const paperCheck = shape({ checkStatus: number, finishStatus: number, checkMsg: text });
export type PaperCheck = Clean<typeof paperCheck>;

/** `status`: 0 scored by the teacher (`tscore`) or by the pupil (`score`), 1 right, 2 wrong, 3 unanswered. */
const exercise = shape({ eid: id, type: number, status: number, self: flag, score: number, tscore: maybeNumber, aqid: maybeId, reviewContentID: maybeId });
export type MarkedExercise = Clean<typeof exercise>;
export const markedPaper = shape({ detail: maybe(shape({ title: text, eid: maybeId, exercise: listOf(exercise) })) });
export type MarkedPaper = NonNullable<Clean<typeof markedPaper>['detail']>;

export const boundStep = shape({ status: number, tagID: maybeId, type: number });

const { request } = pupil;

/** Checks whether a paper belongs to the stage. `resource` is read from the card. */
export const checkPaper = async (eid: ID, resource: object | undefined, { typeID, scheduleID }: SheetStage) =>
  dataOf(paperCheck, await request.jsonp('task/checkStatus', { ...resource, eid, scheduleID, curTypeID: typeID }));

export const sentSheet = shape({ aeid: maybeId });

/** Sends the sheet and resolves with the id of its answer record. */
export const sendSheet = async (submission: object) =>
  dataOf(sentSheet, await request.post('sjob/submitExam2', { _host: 'BV_HOST', data: submission })).aeid;

export const getMarkedPaper = async (aeid?: ID) => dataOf(markedPaper, await request.jsonp('exam/detail', { _host: 'BV_HOST', aeid })).detail;

/** Makes the sheet the pupil's answer to a test of the task. */
export const bindTest = (aeid: ID | undefined, { typeID, scheduleID }: SheetStage) =>
  request.jsonp('task/saveBinding', { aeid, scheduleID, curTypeID: typeID, force: 1 });

/** Makes the sheet the pupil's answer to a step of a section, and resolves with that step. */
export const bindStep = async (aeid: ID | undefined, value: ID | undefined, scheduleID?: ID) => dataOf(boundStep, await request.jsonp('totalReview/saveBinding', {
  _host: 'RA_HOST', aeid, value, scheduleID, scheduleType: Number(Number(scheduleID) > 0), force: 1,
}));
