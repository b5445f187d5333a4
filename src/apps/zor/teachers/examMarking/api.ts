import { dataOf, flag, id, listOf, maybe, maybeId, maybeNumber, number, shape, text, type Clean, type ID } from '@/core/requests';
import { enterClassroom } from '@/kits/pupil';

const ask = async (route: string, params: Record<string, unknown>) => (await enterClassroom()).request.jsonp(route, { _host: 'TMS_HOST', ...params });

const markingItem = shape({
  exerciseItemID: id,
  exerciseID: id,
  /** Its exercise's number in the paper; one of them is there. */
  exerNo: text,
  exerciseNo: text,
  subNo: text,
  exerciseType: number,
  submitNum: number,
  correctNum: number,
  blurNum: number,
  /** Scored by whoever asks. */
  myCorrectNum: number,
  userList: listOf(shape({ uid: id, uname: text })),
});
export type MarkingItem = Clean<typeof markingItem>;

export const taskList = shape({ correctTaskList: listOf(markingItem) });

/** All items of a subject, with the teachers who mark each. */
export const getTasks = async (examinationRecordID?: ID) =>
  dataOf(taskList, await ask('correct/getCorrectTaskList', { access: 1, examinationRecordID, correctRate: 1 })).correctTaskList;

export const ownItems = shape({
  items: listOf(markingItem),
  /** Items that are marked together. */
  group: listOf(shape({ exerciseItems: listOf(shape({ exerciseItemID: id })) })),
});
export type OwnItems = Clean<typeof ownItems>;

/** What the signed-in teacher has to mark. */
export const getOwnItems = async (examinationRecordID?: ID, correctRate?: 1) =>
  dataOf(ownItems, await ask('correct/GetMyCorrectList', { access: 1, examinationRecordID, correctRate }));

const answer = shape({
  aexid: id,
  exerciseItemID: id,
  /** Pieces of markup. */
  answer: listOf(text),
  /** The item's full marks, and what was given. */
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

/** The next student's answers to an item and those that are marked with it; empty when there is nobody left. */
export const getBatch = async (place: Place) => dataOf(batch, await ask('correct/getCorrection', { access: 1, ...place })).list;

/** What the teacher has scored, student by student. */
export const getScored = async (place: Place) => dataOf(batches, await ask('correct/getAlreadyCorrectList', { ...place })).list;

/** What was set aside, by anybody. */
export const getAside = async (place: Place) => dataOf(batches, await ask('correct/getBlurList', { access: 1, ...place })).list.flat();

export const references = maybe(listOf(shape({ id: maybeId, subjectives: listOf(shape({ text })) })));

export const getReferences = async (items: MarkingItem[]) =>
  dataOf(references, await ask('correct/getReferenceAnswer', { exerciseItemIDs: items.map(({ exerciseItemID }) => `${exerciseItemID},`).join('') })) ?? [];

/** How an answer stands before it is scored. */
export const enum Stage { open, aside, scored }

export const submitScore = (aexid: ID, score: number, status: Stage) => ask('correct/submitScore', { access: 1, aexid, score, status });
export const markAsBlur = (aexid: ID) => ask('correct/markAsBlur', { access: 1, aexid });
