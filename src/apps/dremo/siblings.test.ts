import { expect, it, vi } from 'vitest';
import { useAppState } from '@/core/launcher/appState';
import { usePrompt } from '@/core/prompt';
import type { TaskRecord } from '@/features/academy/liveCourse/api';
import { platform } from '../../../tests/platform';
import { liveWithPluvo } from './siblings';

it('opens a live-course paper by its present state, which Pluvo may have changed since the list loaded', async () => {
  const goPluvo = vi.spyOn(useAppState(), 'goPluvo').mockReturnValue();
  const paper = { id: 9, status: 0, needToSelf: false } as TaskRecord;
  async function tap(present?: object) {
    const tasks = [{ records: [{ id: 8 }, { id: 9, ...present }] }];
    if (present) platform.answer('selvo/liveCourse/getCourseTasks', { data: { list: [{ children: [{ tasks }] }] } });
    goPluvo.mockClear();
    liveWithPluvo.openPaper(paper);
    await expect.poll(() => usePrompt().loadingText).toBe('');
    return goPluvo.mock.lastCall?.[0];
  }
  expect([await tap(), usePrompt().tips.length]).toEqual([undefined, 1]);
  expect(await tap({ status: 0 })).toBe('main.do');
  expect(await tap({ status: 1, needToSelf: 1 })).toBe('main.stuTestSelf');
  expect(await tap({ status: 1 })).toBe('main.scanReport');
  platform.reset();
  expect([await tap(), platform.calls]).toEqual(['main.scanReport', []]);
});
