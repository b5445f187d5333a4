import { useAppState } from '@/core/launcher/appState';
import { link } from '@/core/navigation';
import type { LiveCourseProfile } from '@/core/profile';
import { usePrompt } from '@/core/prompt';
import { requestPV, useFamily } from '@/kits/pupil';
import { refreshCourseFlags } from '../signIn/finishSignIn';

/** Parents look on: the selected child takes the course, and answers its papers in Pluvo. */
export const liveCourse: LiveCourseProfile = {
  request: requestPV,
  hasBought: () => Boolean(useFamily().childS?.isBuyCourse),
  refreshPurchase: refreshCourseFlags,
  offer: link('main.buyIntroduce', { type: 0 }),
  weekdayWord: '星期',
  openPaper({ isDone, ...paper }) {
    if (isDone) useAppState().goPluvo('main.scanReport', { ...paper, ssk: useFamily().childS?.ssk });
    else usePrompt().showTip('家长端暂不支持诊断测试');
  },
};
