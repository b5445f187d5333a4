import type { Screens } from '@/core/navigation';
import { examPapersOptions, type ExamPapersOptions } from './options';

const states = { 'main.examPaperList': '/examPaperList?type&subjectID' } as const;

const screens: Screens<typeof states> = { 'main.examPaperList': () => import('./PaperListScreen.vue') };

/** Feature that lists past and mock papers of the college entrance exam. */
export function examPapers(options: ExamPapersOptions) {
  examPapersOptions.choose(options);
  return { states, screens };
}
