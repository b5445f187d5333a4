import { expect, it, vi } from 'vitest';
import * as choice from '@/ui/choices/chooseOption';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import StudyPlanScreen from './StudyPlanScreen.vue';

it('saves only the pace that was chosen here', async () => {
  fakeNavigation();
  vi.spyOn(choice, 'chooseOption').mockResolvedValue({ id: 3, name: '3节' });
  const part = { value: 2, total: 8, finishTotal: 1, start: 0, end: 0 };
  platform.answer('selvo/evaluation/getSchedulePlan', { data: { 1: part, 2: part, 3: part } });
  platform.answer('selvo/evaluation/saveSchedulePlan');
  const { root } = openScreen(StudyPlanScreen, { scheduleID: '100', aeid: '5', type: '0' });
  const tap = (text: string) =>
    [...root.querySelectorAll('button')].find(({ textContent }) => textContent?.includes(text))!.click();
  await vi.waitFor(() => tap('计划每天学习微课节数'));
  await vi.waitFor(() => expect(root.textContent).toContain('3节'));
  tap('设定');
  await vi.waitFor(() => expect(platform.calls).toHaveLength(3));
  expect(platform.calls[1]!.params).toMatchObject({ scheduleType: '1', value: '3' });
  expect(platform.routes()[2]).toBe('selvo/evaluation/getSchedulePlan');
});
