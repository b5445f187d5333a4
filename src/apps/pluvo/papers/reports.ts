import { link } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import type { TestReportsOptions } from '@/features/academy/testResults/options';
import { showTab } from '../home/showTab';

const showPlan = () => showTab('course');

/** Pluvo's report options, with links to weak point practice, self-scoring and the study plan. */
export const ownReports: TestReportsOptions = {
  showPlan,
  async leaveNewReport() {
    await showPlan();
    await usePrompt().alert({
      body: '我们已经为你设定合理的学习计划你也可以根据自身情况\n对学习计划进行调整',
      ok: '好的，知道了',
    });
  },
  practice: {
    sheet: (paper) => link('main.do', paper),
    scoring: (paper) => link('main.stuTestSelf', paper),
    scans: link('main.examScan'),
  },
};
