import type { ID } from '@/core/requests';
import { AnswerSceneCode } from '@/kits/questions/answering/submission';

/** What a teacher scans the answer cards of: a class's tests, a part of a homework, or an exam. */
export interface ScanTarget {
  classID?: ID;
  /** The homework's part. */
  itemID?: ID;
  /** The exam. */
  recordID?: ID;
  examID?: ID;
  title?: string;
  /** From photos; these name the class of a homework, too. */
  isPhotographed?: true;
}

/** How the platform knows what the answers belong to. */
export function sceneOf({ classID, itemID, recordID }: ScanTarget) {
  if (recordID) return { sceneID: AnswerSceneCode.exam, examinationRecordID: recordID };
  if (itemID) return { sceneID: AnswerSceneCode.homework, assignmentItemID: itemID };
  return { sceneID: AnswerSceneCode.classTest, classID };
}
