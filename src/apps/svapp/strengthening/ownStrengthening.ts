import { link } from '@/core/navigation';
import type { StrengtheningOptions } from '@/features/academy/strengthening/options';
import { stageNames } from '@/kits/people/schooling/stages';
import { pupil } from '@/kits/pupil';
import { PracticeModule } from '@/kits/questions/practice/practiceModule';
import { isAdmitted } from '../membership';

const finished = 2;

export const ownStrengthening: StrengtheningOptions = {
  title: () => `${stageNames[pupil.record?.schoolTypeID ?? 0] ?? ''}考点`,
  startRoute: 'passer/study',
  module: PracticeModule.examPoint,
  isFinished: ({ status }) => status === finished,
  useAdmission:
    () =>
    async ({ isFree }) =>
      isFree || isAdmitted(),
  records: ({ tagID }) => link('main.srList', { type: PracticeModule.examPoint, tagID }),
  hasStars: true,
  answers: (aeid) => link('main.reviewDetail', { tagID: aeid, module: PracticeModule.examPoint }),
};
