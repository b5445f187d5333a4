import { link, type Link } from '@/core/navigation';
import { sameId, type ID } from '@/core/requests';
import type { PaperParams } from '@/features/academy/testResults/options';
import { AnswerSceneCode } from '@/kits/questions/answering/submission';
import type { Practice } from '@/kits/pupil/learning';

export const titles = { chapterTest: '同步测试报告', repeated: '同步测评报告', paper: '升学备考能力评估报告' };

/** Returns the link to an answered paper's report, with the parameters needed for a retake. */
export function reportOf({ aeid, tagID, pAeid, view, sceneID, subjectID, sync, examID, title }: PaperParams): Link {
  if (tagID) return link('main.tagReport', { answerExamID: pAeid, tagID });
  return link('main.studentReport', {
    answerExamID: aeid,
    type: 'exam',
    view,
    subjectID,
    sceneID,
    title: title ?? (sync ? titles.repeated : titles.paper),
    ...(sync ? { sync } : { examID }),
  });
}

/** Returns the link to the report of a listed practice record. */
export const reportOfRecord = ({ aeid, examID, sceneID }: Pick<Practice, 'aeid' | 'examID'> & { sceneID: ID }) =>
  link('main.studentReport', {
    answerExamID: aeid,
    examID,
    title: '测评记录报告',
    ...(sameId(sceneID, AnswerSceneCode.syncTest) && { sync: 'true' }),
  });
