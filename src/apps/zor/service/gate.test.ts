import { expect, it } from 'vitest';
import { useUser } from '@/core/session';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { platform } from '../../../../tests/platform';
import { openLesson } from './gate';

const lesson = { id: 7, title: '', author: '', duration: 60, playNum: 0 };
const middle = { syncWeikeExpire: { middle: { status: 1 } } };
const [mainApp, otherApp] = [3, 1];

it.each([
  ['plays a lesson of an unlocked school stage', otherApp, middle, 2, ['main.video', { id: 7 }]],
  [
    'opens the course card screen for a locked school stage',
    otherApp,
    middle,
    1,
    ['main.changeCourse', { schoolTypeID: 1 }],
  ],
  [
    'plays a lesson for a member inside the main app',
    mainApp,
    { serviceStatus365: { status: 1 } },
    1,
    ['main.video', { id: 7 }],
  ],
  [
    'opens the membership screen for a non-member inside the main app',
    mainApp,
    { ...middle, serviceStatus365: { status: 2 } },
    2,
    ['main.buyIntroduce365'],
  ],
])('%s', async (_what, hostType, info, stage, wanted) => {
  const go = fakeNavigation();
  useUser().loginEnd({ ssk: 'pupil', data: { uid: 1, utype: 1, ...info } });
  useUser().user.hostType = hostType;
  await openLesson(lesson, stage);
  expect(go.mock.calls).toEqual([wanted]);
});

it('requests the membership status once, and does not open the purchase screen if the request fails', async () => {
  const go = fakeNavigation();
  useUser().loginEnd({ ssk: 'pupil', data: { uid: 1, utype: 1 } });
  useUser().user.hostType = mainApp;
  platform.answer('selvo/user/getServiceStatus', { status: 9, msg: '稍后再试' });
  await openLesson(lesson);
  expect(go).not.toHaveBeenCalled();
  platform.answer('selvo/user/getServiceStatus', { data: { status: 1 } });
  await openLesson(lesson);
  await openLesson(lesson);
  expect([go.mock.calls.length, platform.calls.length]).toEqual([2, 2]);
});
