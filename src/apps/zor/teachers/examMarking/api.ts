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
import { getClassroom } from '@/kits/pupil';

const ask = async (route: string, params: Record<string, unknown>) =>
  (await getClassroom()).request.jsonp(route, { _host: 'TMS_HOST', ...params });

const markingItem = shape({
  exerciseItemID: id,
  exerciseID: id,
  /** The exercise's number in the paper. The reply has either `exerNo` or `exerciseNo`. */
  exerNo: text,
  exerciseNo: text,
  subNo: text,
  exerciseType: number,
  submitNum: number,
  correctNum: number,
  blurNum: number,
  /** Number of answers scored by the signed-in teacher. */
  myCorrectNum: number,
  userList: listOf(shape({ uid: id, uname: text })),
});
export type MarkingItem = Clean<typeof markingItem>;

export const taskList = shape({ correctTaskList: listOf(markingItem) });

/** Loads all items of an exam subject, each with the teachers who mark it. */
export const getTasks = async (examinationRecordID?: ID) =>
  dataOf(taskList, await ask('correct/getCorrectTaskList', { access: 1, examinationRecordID, correctRate: 1 }))
    .correctTaskList;

export const ownItems = shape({
  items: listOf(markingItem),
  /** Items that are marked together. */
  group: listOf(shape({ exerciseItems: listOf(shape({ exerciseItemID: id })) })),
});
export type OwnItems = Clean<typeof ownItems>;

/** Returns the items that the signed-in teacher has to mark. */
export const getOwnItems = async (examinationRecordID?: ID, correctRate?: 1) =>
  dataOf(ownItems, await ask('correct/GetMyCorrectList', { access: 1, examinationRecordID, correctRate }));

const answer = shape({
  aexid: id,
  exerciseItemID: id,
  /** The student's answer, as HTML fragments. */
  answer: listOf(text),
  /** `score` is the item's full marks, `tscore` the score given. */
  score: number,
  tscore: maybeNumber,
  isBlur: flag,
  class: text,
  examNo: text,
});
export type GivenAnswer = Clean<typeof answer>;

export const batch = shape({ list: listOf(answer) });
export const batches = shape({ list: listOf(listOf(answer)) });

interface Place {
  examinationRecordID?: ID;
  exerciseItemID: ID;
}

/** Loads the next student's answers to the given item and to the other items in its marking group. Empty if no student is left. */
export const getBatch = async (place: Place) =>
  dataOf(batch, await ask('correct/getCorrection', { access: 1, ...place })).list;

/** Returns the answers that the teacher has scored, grouped by student. */
export const getScored = async (place: Place) =>
  dataOf(batches, await ask('correct/getAlreadyCorrectList', { ...place })).list;

/** Loads the answers that any teacher has set aside as abnormal (for example illegible). Sets `isBlur`, because the reply may lack it. */
export const getAside = async (place: Place) =>
  dataOf(batches, await ask('correct/getBlurList', { access: 1, ...place }))
    .list.flat()
    .map((one) => ({ ...one, isBlur: true }));

export const references = maybe(listOf(shape({ id: maybeId, subjectives: listOf(shape({ text })) })));

export const getReferences = async (items: MarkingItem[]) =>
  dataOf(
    references,
    await ask('correct/getReferenceAnswer', {
      exerciseItemIDs: items.map(({ exerciseItemID }) => `${exerciseItemID},`).join(''),
    }),
  ) ?? [];

/**
 * An answer's marking status: unmarked, set aside as abnormal, or scored. `submitScore`
 * must be given the status that the answer had before the new score.
 */
export const enum Stage {
  open,
  aside,
  scored,
}

export const submitScore = (aexid: ID, score: number, status: Stage) =>
  ask('correct/submitScore', { access: 1, aexid, score, status });
export const markAsBlur = (aexid: ID) => ask('correct/markAsBlur', { access: 1, aexid });
