import { SchoolStage } from '@/core/session';
import { pupil } from '@/kits/pupil';
import { PracticeModule } from '@/kits/questions/practice/practiceModule';

export function kindNames(): Record<number, string> {
  const names: Record<number, string> = {
    [PracticeModule.examPoint]: '考点强化',
    [PracticeModule.checkAndFill]: '考点查补',
  };
  const stage = pupil.record?.schoolTypeID;
  // Primary pupils have no entrance exam ahead, so they get no exam review course.
  if (stage !== SchoolStage.primary)
    names[PracticeModule.greatReview] = stage === SchoolStage.junior ? '中考总复习' : '高考总复习';
  return names;
}
