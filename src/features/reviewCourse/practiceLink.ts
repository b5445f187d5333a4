import { link } from '@/core/navigation';
import { StageType, type LatestPractice } from './api';

/** Further kinds of stages, which only a latest practice has. */
const weaknesses = 7;
const lastTest = 9;

/** Where the latest practice is to be seen: in its report, or else in its unit. */
export function practiceLink({ scheduleID, scheduleName, currentType, status, curMod, aeid, tagID }: LatestPractice) {
  const scheduleType = 2;
  if ([StageType.assessment, StageType.synthesis, lastTest].includes(currentType)) {
    if (status === 1) return link(currentType === StageType.assessment ? 'main.studySituation' : 'main.synthesisReport', { aeid, scheduleID, scheduleType });
    return status === 2 && curMod === 1 ? link('main.sectionReport', { tagID, scheduleID, scheduleType }) : undefined;
  }
  const isInUnit = [StageType.consolidation, weaknesses].includes(currentType) && (status === 1 || curMod === 1);
  return isInUnit ? link('main.thematicDetails', { scheduleID, title: scheduleName }) : undefined;
}
