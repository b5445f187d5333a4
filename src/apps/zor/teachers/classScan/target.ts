import type { ID } from '@/core/requests';
import { AnswerSceneCode } from '@/kits/questions/answering/submission';

/** The occasion that the scanned cards belong to: a class test, a homework item or an exam. */
export interface ScanTarget {
  classID?: ID;
  /** Id of the homework item. */
  itemID?: ID;
  /** For an exam, the id of the exam subject (`examinationRecordID`). */
  recordID?: ID;
  examID?: ID;
  title?: string;
  /** Set if the cards are photographed. The submission then includes `classID`, even for homework. */
  isPhotographed?: true;
}

/** Returns the request fields that tell the server which exam, homework or class test the answers belong to. */
export function sceneOf({ classID, itemID, recordID }: ScanTarget) {
  if (recordID) return { sceneID: AnswerSceneCode.exam, examinationRecordID: recordID };
  if (itemID) return { sceneID: AnswerSceneCode.homework, assignmentItemID: itemID };
  return { sceneID: AnswerSceneCode.classTest, classID };
}
