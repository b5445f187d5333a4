import { link, type Link } from '@/core/navigation';
import type { PaperParams } from '@/features/academy/testResults/options';

/** Returns the link to an answered paper's report, which depends on the kind of paper. */
export function reportOf({ aeid, type, view, tagID, pAeid, sceneID, taskRecordID }: PaperParams): Link {
  if (type === 'assessment') return link('main.assessmentReport', { answerExamID: aeid, type, view });
  if (tagID) return link('main.tagReport', { answerExamID: pAeid, tagID });
  if (sceneID || taskRecordID) return link('main.scanReport', { answerExamID: aeid, taskRecordID });
  return link('main.studentReport', { answerExamID: aeid, type: 'exam' });
}
