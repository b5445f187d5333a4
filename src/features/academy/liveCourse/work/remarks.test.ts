import { effectScope, reactive } from 'vue';
import { beforeEach, expect, it, vi } from 'vitest';
import { useOverlays } from '@/core/overlays';
import { usePrompt } from '@/core/prompt';
import { fakeNavigation } from '../../../../../tests/fakeNavigation';
import { platform } from '../../../../../tests/platform';
import type { Remark } from './discussion';
import { useRemarks } from './useRemarks';

vi.mock('@/ui/inputs/WriteSheet.vue', () => ({ default: {} }));

const remark = (id: number, fields: object = {}) =>
  ({ id, name: '一位同学', text: '听懂了', isSelf: false, isHasAppraise: false, appraiseNum: 0, childCommentNum: 0, ...fields }) as Remark;

const said = () => platform.routes().filter((route) => route === 'selvo/liveCourse/submitCourseComment').length;

/** Opens the replies to a remark and the sheet to add one. */
async function openReplies(asked: Remark) {
  const replies = effectScope().run(() => useRemarks(7, asked))!;
  await expect.poll(() => replies.total.value).toBe(1);
  void replies.write();
  await expect.poll(() => useOverlays().overlays.length).toBe(1);
  const [sheet] = useOverlays().overlays;
  return { ...replies, send: (text: string) => (sheet!.props.send as (text: string, close: () => void) => Promise<boolean>)(text, sheet!.close) };
}

beforeEach(() => {
  fakeNavigation();
  platform.answer('selvo/liveCourse/getCourseCatalogComments', { data: { total: 1, list: [remark(2)] } });
});

it('counts what the pupil replies and takes back, also where the remark is shown', async () => {
  const asked = reactive(remark(1, { childCommentNum: 1 }));
  const { list, total, send, remove } = await openReplies(asked);
  expect([await send(' '), said()]).toEqual([false, 0]);
  platform.answer('selvo/liveCourse/submitCourseComment', { data: { comment: remark(3) } });
  expect(await send('我也是')).toBe(true);
  expect([list.rows.map(({ id }) => id), total.value, asked.childCommentNum]).toEqual([[3, 2], 2, 2]);
  remove(list.rows[0]!);
  expect([list.rows.map(({ id }) => id), total.value, asked.childCommentNum]).toEqual([[2], 1, 1]);
});

it('shows whether a reply has arrived whose answer was lost', async () => {
  const { list, send } = await openReplies(remark(1));
  platform.answer('selvo/liveCourse/getCourseCatalogComments', { data: { total: 2, list: [remark(3), remark(2)] } });
  await expect(send('我也是')).rejects.toMatchObject({ kind: 'silent' });
  expect([list.rows.map(({ id }) => id), useOverlays().overlays.length, usePrompt().dialogs[0]!.title, said()]).toEqual([[3, 2], 0, '结果未知', 1]);
});
