import type { Screens } from '@/core/navigation';
import { examPapersOptions, type ExamPapersOptions } from './options';

const states = { 'main.examPaperList': '/examPaperList?type&subjectID' } as const;

const screens: Screens<typeof states> = { 'main.examPaperList': () => import('./PaperListScreen.vue') };

/** Papers of the college entrance exam, real and mock ones. */
export function examPapers(options: ExamPapersOptions) {
  examPapersOptions.choose(options);
  return { states, screens };
}
