/*
 * Follows one wrong question through `keepWrongQuestions`: a failed load, a successful one, then
 * the cause sheet and its `save`, using a fake request function.
 */
import { expect, it, vi } from 'vitest';
import { useOverlays } from '@/core/overlays';
import type { Classroom } from '@/kits/pupil';
import { keepWrongQuestions } from './keepWrongQuestions';

it("caches a wrong question's record and saves the causes of the mistake", async () => {
  const data = {
    analysis: { options: [{ id: 2, text: '审题错误' }, { id: 5, text: '计算错误' }, { id: 6 }] },
    reviewedExercise: [{ id: 7 }],
  };
  const jsonp = vi.fn().mockImplementation(async (route: string) => ({ data: route === 'wrong/detail' ? data : null }));
  const book = keepWrongQuestions(async () => ({ request: { jsonp } }) as unknown as Classroom);

  // One `load` sends two requests, the lesson's first and then the record's, so these two
  // rejections use up exactly the first call.
  jsonp.mockRejectedValueOnce(new Error('no lesson')).mockRejectedValueOnce(new Error('offline'));
  await book.load(1, 9);
  expect(book.at(1)).toEqual({ state: 'failed' });
  await book.load(1, 9);
  // Loaded with the number 1 and found with the string '1', because the cache turns ids into
  // strings.
  expect(book.at('1')).toMatchObject({ state: 'there', record: { reviewed: false } });

  const open = vi.spyOn(useOverlays(), 'openSheet').mockResolvedValue(undefined);
  // Simulate a note added on another device.
  Object.assign(data.analysis, { note: '看清符号' });
  await book.analyse(1);
  expect(open.mock.calls[0]![1]).toMatchObject({ note: '看清符号' });
  // The sheet is never shown; its `save` is called directly from the props passed to `openSheet`.
  await (open.mock.calls[0]![1] as { save: (causes: number[], note: string) => Promise<void> }).save([2, 5], '先画图');
  expect(jsonp).toHaveBeenLastCalledWith('wrong/review', { wrongID: 1, typeID: '2,5,', note: '先画图' });
  expect(book.at(1)!.record!.analysis).toMatchObject({
    note: '先画图',
    options: [{ checked: true }, { checked: true }, { checked: false }],
  });
});
