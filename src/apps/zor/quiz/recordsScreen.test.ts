import { expect, it, vi } from 'vitest';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import * as choice from '@/ui/choices/chooseOption';
import RecordsScreen from './RecordsScreen.vue';

it("shows each subject's own totals, also when the user returns to a list that is kept", async () => {
  fakeNavigation();
  platform.answer('tsapi/exam/getExamRecord', {
    data: { list: [{ aeid: 1, weikeName: '声音' }], subjects: [{ id: 4, name: '物理' }] },
  });
  platform.answer('tsapi/exam/getExamTotal', ({ params }): object => ({
    total: { questionTotal: params.subjectID ? 12 : 345 },
  }));
  const { root } = openScreen(RecordsScreen);
  const shows = (total: string) =>
    vi.waitFor(() => expect(root.querySelector('.totals')?.textContent).toContain(`${total}答题数`));
  await shows('345');
  for (const [id, total] of [
    [4, '12'],
    [0, '345'],
  ] as const) {
    vi.spyOn(choice, 'chooseOption').mockResolvedValue({ id, name: '' });
    root.querySelector<HTMLElement>('.filter-choice')!.click();
    await shows(total);
  }
});
