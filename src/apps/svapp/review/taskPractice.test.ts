import { expect, it } from 'vitest';
import type { ExerciseSet } from '@/kits/questions/practice/exerciseSet';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import { kinds } from '../practice/kinds';
import { useTaskPractice } from './useTaskPractice';

it("begins a section's practice only if it isn't finished, sends answers with the exercises' own scheduleID, but opens the report with the task's", async () => {
  const go = fakeNavigation();
  const unit = (status: number) => ({
    data: { task: { situation: [{ type: 3, list: [{ tagID: 3, status, aeid: 7 }] }] } },
  });
  platform.answer('selvo/task/page', unit(0));
  platform.answer('selvo/passer/study', { data: { scheduleID: 9, aeid: 7, situation: [{ eid: 1 }] } });
  let practice: ReturnType<typeof useTaskPractice>;
  openScreen({
    setup: () => {
      practice = useTaskPractice();
      return () => '';
    },
  });
  await practice!.strengthen(5, { tagID: 3 });
  const set = JSON.parse((go.mock.lastCall![1] as { data: string }).data) as ExerciseSet;
  expect(set.scheduleID).toBe(9);
  expect(await kinds[102]!.next(set)).toMatchObject({ params: { scheduleID: 5, aeid: 7 } });

  platform.answer('selvo/task/page', unit(1));
  await practice!.strengthen(5, { tagID: 3 });
  expect(go.mock.lastCall!.slice(0, 2)).toEqual(['main.sectionReport', { scheduleID: 5, aeid: 7, type: 3 }]);
  // Once all tasks are finished, the platform lists none.
  platform.answer('selvo/task/page', { data: {} });
  await practice!.strengthen(5, { tagID: 3 });
  expect(platform.routes().filter((route) => route === 'selvo/passer/study')).toHaveLength(1);
});
