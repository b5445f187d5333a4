import { useAppState } from '@/core/launcher/appState';
import { link, type Link } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import type { LiveCourseOptions } from '@/features/academy/liveCourse/options';
import { pupil } from '@/kits/pupil';

/** Opens the report of a finished live-course paper in Pluvo. Parents cannot answer a paper themselves. */
export const openLivePaper: LiveCourseOptions['openPaper'] = ({ id, status, aeid }) => {
  if (status === 1)
    useAppState().goPluvo('main.scanReport', { answerExamID: aeid, taskRecordID: id, ssk: pupil.record?.ssk });
  else usePrompt().showTip('家长端暂不支持诊断测试');
};

export const livePage = (): Link => link('main.courseLive');
