import { expect, it, vi } from 'vitest';
import { commonKinds } from '@/features/academy/practice/kinds';
import { practiceOptions } from '@/features/academy/practice/options';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import '../features';
import ReportScreen from './ReportScreen.vue';

it.each([
  ['101', 'selvo/passer/report'],
  ['130', 'selvo/task/getPointReport'],
  ['137', 'selvo/task/getWeaknessReport'],
])('opens the matching report after a practice of module %s', async (module, route) => {
  fakeNavigation();
  const kind = { ...commonKinds, ...practiceOptions.chosen.kinds }[module];
  const next = await kind?.next({ aeid: 7, situation: [] });
  platform.answer(route, { data: { title: '全等三角形', scoreRate: 60 } });
  const { root } = openScreen(ReportScreen, next!.params as Record<string, string>);
  await vi.waitFor(() => expect(root.textContent).toContain('全等三角形'));
});

it('a report shows no figures that the reply leaves out', async () => {
  fakeNavigation();
  platform.answer('selvo/passer/report', { data: { aeid: 7, curScheduleID: 3, scheduleID: 1 } });
  const { root } = openScreen(ReportScreen, { aeid: '7' });
  await vi.waitFor(() => expect(root.textContent).toContain('再练一次'));
  expect(root.textContent).not.toMatch(/掌握|0/);
});
