import { expect, it, vi } from 'vitest';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import RecordListScreen from './RecordListScreen.vue';

it('lists a practice that was repeated from an earlier one', async () => {
  fakeNavigation();
  const record = [{ value: 1, name: '勾股定理', date: 1 }];
  platform.answer('selvo/study/record', () => ({ data: { record } }));
  const { root, comeBack } = openScreen(RecordListScreen, { type: '101' });
  await vi.waitFor(() => expect(root.textContent).toContain('勾股定理'));
  record.unshift({ value: 2, name: '多边形', date: 2 });
  await comeBack();
  await vi.waitFor(() => expect(root.textContent).toMatch(/多边形.*勾股定理/));
});
