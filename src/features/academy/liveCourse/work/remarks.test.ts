import { effectScope, reactive } from 'vue';
import { beforeEach, expect, it, vi } from 'vitest';
import { useOverlays } from '@/core/overlays';
import { usePrompt } from '@/core/prompt';
import type { UnconfirmedSend } from '@/core/sendOnceCheckingList';
import { fakeNavigation } from '../../../../../tests/fakeNavigation';
import { platform } from '../../../../../tests/platform';
import type { Remark } from './discussion';
import { useRemarks } from './useRemarks';

vi.mock('@/ui/inputs/WriteSheet.vue', () => ({ default: {} }));

const remark = (id: number, fields: object = {}) =>
  ({
    id,
    name: '一位同学',
    text: '听懂了',
    isSelf: false,
    isHasAppraise: false,
    appraiseNum: 0,
    childCommentNum: 0,
    ...fields,
  }) as Remark;

const said = () => platform.routes().filter((route) => route === 'selvo/liveCourse/submitCourseComment').length;

/** Loads the replies to a comment and opens the editor for a new reply. */
async function openReplies(asked: Remark) {
  const replies = effectScope().run(() => useRemarks(7, asked))!;
  await expect.poll(() => replies.total.value).toBe(1);
  void replies.write();
  await expect.poll(() => useOverlays().overlays.length).toBe(1);
  const [sheet] = useOverlays().overlays;
  const attempt = {};
  return {
    ...replies,
    send: (text: string) =>
      (sheet!.props.send as (text: string, attempt: UnconfirmedSend) => Promise<boolean>)(text, attempt),
  };
}

beforeEach(() => {
  fakeNavigation();
  platform.answer('selvo/liveCourse/getCourseCatalogComments', { data: { total: 1, list: [remark(2)] } });
});

it("updates the reply counts, including the parent comment's, when the pupil adds or deletes a reply", async () => {
  const asked = reactive(remark(1, { childCommentNum: 1 }));
  const { list, total, send, remove } = await openReplies(asked);
  expect([await send(' '), said()]).toEqual([false, 0]);
  platform.answer('selvo/liveCourse/submitCourseComment', { data: { comment: remark(3) } });
  expect(await send('我也是')).toBe(true);
  expect([list.rows.map(({ id }) => id), total.value, asked.childCommentNum]).toEqual([[3, 2], 2, 2]);
  remove(list.rows[0]!);
  expect([list.rows.map(({ id }) => id), total.value, asked.childCommentNum]).toEqual([[2], 1, 1]);
});

it.each<[string, arrives: boolean, lostLook: number, posts: number]>([
  ['arrived, but its response was lost', true, 0, 1],
  ['arrived, but its response was lost and the check for it failed', true, 2, 1],
  ['did not arrive the first time', false, 0, 2],
])('posts exactly one reply when the request %s', async (_, arrives, lostLook, posts) => {
  const asked = reactive(remark(1, { childCommentNum: 1 }));
  const { list, total, send } = await openReplies(asked);
  const [there, mine] = [[remark(2, { text: '我也是' })], remark(3, { text: '我也是', isSelf: true })];
  let looks = 0;
  platform.answer('selvo/liveCourse/getCourseCatalogComments', () => {
    if (++looks === lostLook) throw new Error('lost');
    return { data: { total: there.length, list: [...there] } };
  });
  platform.answer('selvo/liveCourse/submitCourseComment', () => {
    const isFirst = said() === 1;
    if (arrives || !isFirst) there.unshift(mine);
    if (isFirst) throw new Error('lost');
    return { data: { comment: mine } };
  });
  expect((await send('我也是').catch(() => false)) || (await send('我也是'))).toBe(true);
  await expect.poll(() => list.rows.map(({ id }) => id)).toEqual([3, 2]);
  expect([total.value, asked.childCommentNum, said(), usePrompt().dialogs.length]).toEqual([2, 2, posts, 0]);
});
