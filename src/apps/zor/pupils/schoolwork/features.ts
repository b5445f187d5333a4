import { atPaths } from '@/core/navigation';
import { answerSheet } from '@/features/school/answerSheet/feature';
import { classTests } from '@/features/school/classTests/feature';
import { homework, openHomework } from '@/features/school/homework/feature';
import { sheetScan } from '@/features/school/sheetScan/feature';
import { results } from '@/features/school/testResults/feature';
import { forFamilies } from '../../roles';
import { answeringWork } from './answering';
import { testsWork } from './classTests';
import { homeworkWork } from './homework';
import { resultsWork } from './results';
import { scanningWork } from './scanning';

/** Pupils' homework and class tests, and their results. */
export const pupilWork = [
  forFamilies(openHomework('main.stuHomework', '/stuHomework?uid&schoolTypeID')),
  forFamilies(
    atPaths(homework(homeworkWork), {
      'main.homeworkAll': '/stuHomeworkAll',
      'main.homeworkDetail': '/stuHomeworkDetail',
    }),
  ),
  forFamilies(answerSheet(answeringWork)),
  forFamilies(sheetScan(scanningWork)),
  forFamilies(atPaths(classTests(testsWork), { 'main.correctRecord': '/stuCorrectRecord' })),
  atPaths(results(resultsWork), { 'main.testResults': '/stuTestResults', 'main.testDetail': '/stuTestDetail' }),
] as const;
