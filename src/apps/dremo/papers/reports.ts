import { link, type Link } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { requestSV } from '@/core/requests';
import type { ReportParams, TestReportsOptions } from '@/features/academy/testResults/options';
import { AnswerSceneCode } from '@/kits/questions/answering/submission';
import { showFailureOrOffer } from '@/kits/pupil';
import { repeatTest } from '../chapterTests/api';
import { chapterSheet } from '../chapterTests/sheet';
import { homeTab } from '../home/tabs';
import { entryForOthers } from '../webEntry';
import { sheetOf } from './ownPapers';
import { titles } from './reportOf';

/**
 * Returns the link for a retake. For a chapter test (`sync`), the server creates a new
 * test. Any other paper is taken again with the same questions.
 */
async function again({ answerExamID, examID, subjectID, sync }: ReportParams): Promise<Link | undefined> {
  const { loading } = usePrompt();
  if (sync)
    return chapterSheet({
      examID: await loading.during(repeatTest({ aeid: answerExamID })),
      subjectID,
      sync,
      title: titles.repeated,
    });
  try {
    const { data } = await loading.toOpen(
      requestSV.jsonp('evaluation/examDetail', { examID, sceneID: AnswerSceneCode.paper }),
    );
    return data ? sheetOf({ examID, subjectID }) : undefined;
  } catch (error) {
    await showFailureOrOffer(error, link('main.buyIntroduce'));
    return undefined;
  }
}

const showCourses = () => homeTab.show('study');

export const ownReports: TestReportsOptions = {
  showPlan: showCourses,
  leaveNewReport: showCourses,
  practice: {
    sheet: (paper) => link('main.do', { ...paper, ...(paper.tagID && { sceneID: AnswerSceneCode.tagPaper }) }),
    scoring: (paper) => link('main.stuTestSelf', paper),
    fromAllPoints: true,
    again,
    shared: (report) => entryForOthers(link('main.studentReport', report)),
  },
};
