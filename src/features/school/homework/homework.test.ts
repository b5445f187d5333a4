import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { effectScope } from 'vue';
import { setAppProfile, useAppProfile } from '@/core/profile';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import { homeworkDetail, readEntries } from './detail';
import HomeworkScreen from './HomeworkScreen.vue';
import { gradeOf, itemGroups } from './items';
import PaperActions from './PaperActions.vue';
import { testTimeLeft, timeLeft } from './timeLeft';
import { useFinishMarks } from './useFinishMarks';

const minute = 60_000;

it.each([
  [90 * minute, '剩1时30分'],
  [25 * 60 * minute, '剩1天1时'],
  [30_000, '剩0时0分'],
  [0, '已结束'],
  [-minute, '已结束'],
])('formats %i ms before the deadline as %s', (left, text) => expect(timeLeft(left)).toBe(text));

it("formats a test's remaining time in days, hours and minutes", () =>
  expect([1590.9, 5, -1].map((left) => testTimeLeft(left * minute))).toEqual([
    '【剩1天2小时30分】',
    '【剩0天0小时5分】',
    '【已截止】',
  ]));

const read = (type: number, items: object[]) => homeworkDetail({ detail: { type, items } }).detail!;

describe('the items of a homework', () => {
  it.each<[string, number, object[], unknown[][]]>([
    [
      'offline tasks come last',
      2,
      [
        { title: 'a', resourceType: 9997 },
        { title: 'b', resourceType: 26 },
        { title: 'c', examID: 5 },
      ],
      [
        ['', 'b', 'c'],
        ['', 'a'],
      ],
    ],
    [
      'an online lesson shows the explanation by the teacher before the slides',
      6,
      [
        { title: 'a', type: 6, resourceType: 18 },
        { title: 'b', type: 7, resourceType: 26 },
        { title: 'c', type: 3, resourceType: 0 },
      ],
      [
        ['预习', 'c'],
        ['任课老师讲解', 'b'],
        ['课件', 'a'],
      ],
    ],
    ['items of unknown kinds are left out', 2, [{ resourceType: 12 }, null as never], []],
  ])('%s', (_what, type, items, groups) => {
    expect(
      itemGroups(read(type, items)).map(({ title, items: own }) => [title, ...own.map((item) => item.title)]),
    ).toEqual(groups);
  });

  it('a watched lesson counts as done, but its paper only once that was handed in', () => {
    const lesson = { resourceType: 26, status: 1 };
    const items = [lesson, { ...lesson, examID: 5, aeid: 0 }, { ...lesson, examID: 5, aeid: 7 }];
    const [group] = itemGroups(read(2, items));
    expect(group!.items.map(({ status }) => status)).toEqual([true, false, true]);
  });

  it("reads a task's grade and stored entries", () => {
    const [item] = read(2, [{ score: '90', scoreType: 1 }]).items;
    expect(gradeOf(item!)).toBe('优');
    expect([
      readEntries('你好'),
      readEntries('[{"type":'),
      readEntries('[{"type":"2","value":"a.jpg"}]'),
    ]).toMatchObject([[], [], [{ type: 2, value: 'a.jpg' }]]);
  });
});

it('answers a finished paper again for the same homework item, and continues an attempt in progress', () => {
  const go = fakeNavigation();
  const [item] = read(2, [{ assignmentItemID: 1, examID: 2, aeid: 3, doingAeid: 4, status: 1 }]).items;
  const { root, close } = openScreen(PaperActions, {}, { item, assignmentId: 5 });
  root.querySelector('button')!.click();
  close();
  const sheet = { itemid: 1, examID: 2, aeid: 4, assignmentId: 5 };
  expect(go).toHaveBeenCalledWith('main.stuHomeworkAnswer.exam', expect.objectContaining(sheet));
});

describe('reporting an item as finished', () => {
  beforeEach(() => void vi.useFakeTimers());
  afterEach(() => void vi.useRealTimers());

  it.each([
    ['studied', 7, 15_000],
    ['again', 5, 9000],
    ['task', 3, 6000],
  ] as const)('in mode "%s" tries %i times within %i ms', async (occasion, times, span) => {
    const item = read(2, [{ assignmentItemID: 1 }]).items[0]!;
    const send = vi.fn().mockRejectedValue(new Error());
    const { pending, finish } = effectScope().run(() => useFinishMarks(send))!;
    const done = finish(item, occasion);
    await vi.advanceTimersByTimeAsync(span - 1);
    expect([send.mock.calls.length, pending.get(1)]).toEqual([times - 1, 'sending']);
    await vi.advanceTimersByTimeAsync(1);
    expect([await done, send.mock.calls.length, pending.get(1)]).toEqual([false, times, 'failed']);
    expect(usePrompt().tips).toMatchObject([{ text: '该学习任务完成状态提交失败，请重新提交' }]);

    send.mockResolvedValue({});
    expect([await finish(item, 'again'), item.status, pending.size]).toEqual([true, true, 0]);
  });
});

it('counts a viewed resource as done, but not if a parent who may only read has opened it', async () => {
  let mayAct = false;
  setAppProfile({ ...useAppProfile(), pupil: { ...useAppProfile().pupil, mayAct: () => mayAct } });
  fakeNavigation();
  const bvinfo = { uid: 10, ssk: 'room', host: 'https://school.test' };
  useUser().loginEnd({ ssk: 'parent', data: { uid: 9, children: [{ uid: 1, bvinfo }] } });
  const items = [1, 2].map((id) => ({ assignmentItemID: id, resourceType: 37, thumb: 'https://media.test/a.jpg' }));
  platform.answer('teachingV3/stuhomework/detail', { data: { detail: { type: 2, items } } });
  platform.answer('teachingV3/stuhomework/finishItem');
  const { root } = openScreen(HomeworkScreen, { assignmentId: '3' });
  await vi.waitFor(() => expect(root.querySelectorAll('.item-card')).toHaveLength(2));
  // A parent who may only read opens the first resource, and someone who may act the second.
  for (const card of root.querySelectorAll<HTMLElement>('.item-card')) {
    card.click();
    mayAct = true;
  }
  await vi.waitFor(() => expect(platform.routes()).toContain('teachingV3/stuhomework/finishItem'));
  expect(platform.calls.flatMap(({ params }) => params.assignmentItemID ?? [])).toEqual(['2']);
});
