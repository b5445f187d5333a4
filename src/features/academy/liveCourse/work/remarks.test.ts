import { effectScope, reactive } from 'vue';
import { expect, it, vi } from 'vitest';
import { useOverlays } from '@/core/overlays';
import { platform } from '../../../../../tests/platform';
import type { Remark } from './discussion';
import { useRemarks } from './useRemarks';

vi.mock('./WriteSheet.vue', () => ({ default: {} }));

const remark = (id: number, fields: object = {}) =>
  ({ id, name: '一位同学', text: '听懂了', isSelf: false, isHasAppraise: false, appraiseNum: 0, childCommentNum: 0, ...fields }) as Remark;

it('counts what the pupil replies and takes back, also where the remark is shown', async () => {
  platform.answer('selvo/liveCourse/getCourseCatalogComments', { data: { total: 1, list: [remark(2)] } });
  const asked = reactive(remark(1, { childCommentNum: 1 }));
  const { list, total, write, remove } = effectScope().run(() => useRemarks(7, asked))!;
  await expect.poll(() => total.value).toBe(1);
  const writing = write();
  await expect.poll(() => useOverlays().overlays.length).toBe(1);
  useOverlays().overlays[0]!.close(remark(3));
  await writing;
  expect([list.rows.map(({ id }) => id), total.value, asked.childCommentNum]).toEqual([[3, 2], 2, 2]);
  remove(list.rows[0]!);
  expect([list.rows.map(({ id }) => id), total.value, asked.childCommentNum]).toEqual([[2], 1, 1]);
});
