/*
 * Tests which tabs home offers and picks, how late replies are treated, and which buttons the
 * account safety dialog shows. The tab tests call plain functions with a child record, while the
 * others go through the session or a mocked `requestPV`.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { appConf } from '@/core/config/appConf';
import { type ReplyEnvelope } from '@/core/requests';
import { readAccount, useUser, type ChildRecord } from '@/core/session';
import { requestPV } from '@/kits/pupil';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { followLearning } from './childLearning';
import { showSafetyPrompt } from './safetyPrompt';
import { tabFor, tabsFor, type TabName } from './tabs';

/**
 * `readAccount` turns the raw account data into the child records that the tab functions expect.
 */
const [inClassroom, outside] = readAccount({ children: [{ uid: 1, bvinfo: { uid: 10 } }, { uid: 2 }] }).children as [
  ChildRecord,
  ChildRecord,
];

// The last tab is kept only if the child still has it. For example, `bvTab` needs a classroom, so
// a child without one falls back to `growTab`.
it.each<[string, object | undefined, TabName | undefined, TabName, number]>([
  ['no child', undefined, 'growTab', 'meTab', 2],
  ['a first visit', inClassroom, undefined, 'bvTab', 3],
  ['a later visit, keeping the last tab', inClassroom, 'meTab', 'meTab', 3],
  ['a child without a classroom', outside, 'bvTab', 'growTab', 2],
  ['a child without a classroom, keeping the last tab', outside, 'meTab', 'meTab', 2],
])('picks the tab for %s', (_what, child, last, tab, count) => {
  expect(tabFor(child as ChildRecord, last)).toBe(tab);
  expect(tabsFor(child as ChildRecord)).toHaveLength(count);
});

it('shows the course centre tab if the settings enable it', () => {
  appConf.courseCentre = 1;
  const names = (child?: ChildRecord) => tabsFor(child).map(({ name }) => name);
  expect([names(inClassroom), names(outside)]).toEqual([
    ['bvTab', 'svTab', 'growTab', 'meTab'],
    ['svTab', 'growTab', 'meTab'],
  ]);
  // `appConf` is shared, so the setting is switched off again for the tests that follow.
  appConf.courseCentre = 0;
});

it('ignores replies for a previously selected child', async () => {
  // Collects the resolvers in request order, so index 0 answers `membership` and index 1 answers
  // `recentPractice`, at a moment the test chooses.
  const answers: ((reply: ReplyEnvelope) => void)[] = [];
  vi.spyOn(requestPV, 'jsonp').mockImplementation(() => new Promise((resolve) => answers.push(resolve)));
  const { record, load, follow } = followLearning();
  follow(inClassroom);
  load('membership', 'recentPractice');
  answers[0]!({ data: { status: 1 } });
  await vi.waitFor(() => expect(record.value.currentStatus.trevin.status).toBe(1));
  // Replaces the record while `recentPractice` is still waiting, so its reply belongs to the
  // earlier child.
  follow(outside);
  answers[1]!({ data: { wrongNum: 7 } });
  // Waits for a timer so that the promise callbacks of the late reply have run; without this, the
  // check could pass before the reply was handled.
  await new Promise((resolve) => setTimeout(resolve));
  expect(record.value).toMatchObject({ wrongExam: { total: 0 }, currentStatus: { trevin: { status: 0 } } });
});

describe('the account safety dialog', () => {
  beforeEach(() => void fakeNavigation());

  // Without a phone or e-mail the dialog offers binding, even when `isWeakPwd` is 1. The password
  // button appears once a contact exists, and the unbinding button needs a child.
  it.each([
    ['neither phone nor e-mail', {}, ['绑定邮箱', '绑定手机', '退出']],
    [
      'neither phone nor e-mail, and a child',
      { children: [outside], isWeakPwd: 1 },
      ['绑定邮箱', '绑定手机', '解绑孩子', '退出'],
    ],
    ['the initial password unchanged', { phone: '1', isWeakPwd: 1 }, ['退出', '修改密码']],
    ['an e-mail address and a changed password', { email: 'a@b.c', isWeakPwd: 0 }, undefined],
  ])('with %s', (_what, info, buttons) => {
    useUser().loginEnd({ data: { uid: 9, ...info } });
    // Undefined stands for no dialog at all, which the optional chaining passes on.
    expect(showSafetyPrompt()?.buttons.map(({ text }) => text)).toEqual(buttons);
  });
});
