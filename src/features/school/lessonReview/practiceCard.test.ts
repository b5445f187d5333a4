import { expect, it, vi } from 'vitest';
import { openScreen } from '../../../../tests/openScreen';
import PracticeCard from './PracticeCard.vue';

it('shows the new score when the user returns from scoring an answer', async () => {
  let score = 3;
  const request = { jsonp: async () => ({ data: { total: 10, result: [{ uid: 1, score }] } }) };
  const place = { classroom: { request }, uid: 1, teachingID: 2 };
  const { root, comeBack } = openScreen(PracticeCard, {}, { resource: { examID: 5, title: '堂练' }, place });
  await vi.waitFor(() => expect(root.textContent).toContain('3分'));
  score = 7;
  await comeBack();
  await vi.waitFor(() => expect(root.textContent).toContain('7分'));
});
