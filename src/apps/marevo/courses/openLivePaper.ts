import { useAppState } from '@/core/launcher/appState';
import { usePrompt } from '@/core/prompt';
import type { LiveCourseOptions } from '@/features/liveCourse/options';
import { pupil } from '@/kits/pupil';

/** Parents look on: a child answers the live course's papers in Pluvo. */
export const openLivePaper: LiveCourseOptions['openPaper'] = ({ isDone, ...paper }) => {
  if (isDone) useAppState().goPluvo('main.scanReport', { ...paper, ssk: pupil.record?.ssk });
  else usePrompt().showTip('家长端暂不支持诊断测试');
};
