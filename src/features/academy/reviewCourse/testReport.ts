import { link } from '@/core/navigation';
import type { ID } from '@/core/requests';
import { StageType, type Stage } from './api';

/** Returns the link to the report of a unit's assessment or final test, if the test is finished. */
export function testReport(scheduleID?: ID, test?: Pick<Stage, 'type' | 'typeStatus' | 'aeid'>) {
  if (test?.typeStatus !== 1) return undefined;
  const report = test.type === StageType.assessment ? 'main.studySituation' : 'main.synthesisReport';
  return link(report, { scheduleID, aeid: test.aeid, scheduleType: 2 });
}
