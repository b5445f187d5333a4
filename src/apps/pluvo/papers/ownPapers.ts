import { link } from '@/core/navigation';
import type { ExamPapersOptions } from '@/features/academy/examPapers/options';
import { keptTab } from '../home/showTab';
import { reportOf } from './reportOf';

export const ownPapers: ExamPapersOptions = {
  sheet: ({ examID }) => link('main.do', { examID }),
  selfScoring: ({ aeid }) => link('main.stuTestSelf', { aeid, view: 'needself' }),
  report: ({ aeid }) => reportOf({ aeid: String(aeid) }),
  offer: link('main.buyIntroduce'),
  left: () => {
    keptTab.value = 'home';
  },
};
