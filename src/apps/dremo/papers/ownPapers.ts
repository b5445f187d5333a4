import { link, useNavigation } from '@/core/navigation';
import type { ExamPapersOptions } from '@/features/academy/examPapers/options';
import { AnswerSceneCode } from '@/kits/questions/answering/submission';
import { homeTab } from '../home/tabs';
import { isAdmitted } from './membership';
import { reportOf, titles } from './reportOf';

export const sheetOf = (paper: { examID?: string | number; subjectID?: string }) =>
  link('main.do', { ...paper, sceneID: AnswerSceneCode.paper, title: titles.paper });

export const ownPapers: ExamPapersOptions = {
  sheet: sheetOf,
  selfScoring: (paper) => link('main.stuTestSelf', { ...paper, view: 'needself' }),
  report: ({ aeid, examID, subjectID }) => reportOf({ aeid: String(aeid), examID: String(examID), subjectID }),
  offer: link('main.buyIntroduce'),
  isAdmitted,
  left: () => {
    if (!useNavigation().canGoBack) homeTab.show('study');
  },
};
