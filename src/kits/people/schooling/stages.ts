import { SchoolStage } from '@/core/session';

export const stageNames: Record<number, string> = {
  [SchoolStage.primary]: '小学',
  [SchoolStage.junior]: '初中',
  [SchoolStage.senior]: '高中',
};
