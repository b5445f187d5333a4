import { beforeEach, expect, it } from 'vitest';
import { platform } from '../../../../tests/platform';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { appConf } from '@/core/config/appConf';
import { launchQuery, receiveHandOff, takeHandOff, type LaunchData } from '@/core/launcher/launchData';
import { setAppProfile, useAppProfile, type AppProfile } from '@/core/profile';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import { untilSignOut } from '@/core/storage';
import { enterHandOff } from './enterHandOff';

const course = ['https://course.test', 'http://course-b.test'] as [string, string];
const teaching = ['https://teaching.test', 'https://teaching-b.test'] as [string, string];
let returned: string;

const become = (change: Partial<AppProfile>) => setAppProfile({ ...useAppProfile(), ...change });

beforeEach(() => {
  returned = 'child';
  fakeNavigation({ opensByLink: (name) => ['main.do', 'outsideLogin'].includes(name) });
  become({ name: 'pluvo' });
  Object.assign(appConf, {
    domain: course[0],
    serverType: 0,
    subAppHosts: { course, teaching },
    subAppSocket: ['push', 'push-b'],
    socket: 'push',
    UPLOAD_HOST: 'upload',
  });
  window.appConf!.UPLOAD_HOST = 'upload';
  platform.answer('parents/user/login', () => ({ ssk: returned }));
  platform.answer('parents/user/signinBySsk', { data: { uid: 2 } });
});

const enter = (data: LaunchData) => enterHandOff({ ssk: 'child', data });

/** Pretends to be the native app, in which only our own apps can open this one. */
function becomeNative() {
  window.deviceBridge = { exec: () => {} };
}

it('signs in on the server that the main app names, and opens the requested screen without the data of the account before', async () => {
  becomeNative();
  const earlier = untilSignOut<string>();
  earlier.value = "a sibling's";
  const target = await enter({
    state: 'main.do',
    param: { examID: 5 },
    svHost: course[1],
    hostSsk: 'parent',
    hostType: 3,
  });
  expect(target).toEqual({ state: 'main.do', params: { examID: 5 } });
  expect(earlier.value).toBeUndefined();
  expect(platform.calls.map(({ host, params }) => [host, params.ssk])).toEqual(Array(2).fill([course[1], 'child']));
  expect(useUser().user).toMatchObject({ ssk: 'child', hostSsk: 'parent', hostType: 3, info: { uid: 2 } });

  // If the main app opens the sub-app again without a parent's session, the earlier one is cleared.
  await enter({});
  expect(useUser().user).toMatchObject({ hostSsk: undefined, hostType: undefined, info: { uid: 2 } });
});

it.each([
  [undefined, 'main.home', 0],
  ['tab.task', 'main.do', 0],
  ['outsideLogin', 'main.home', 1],
  ['main.unknown', 'main.home', 1],
])('a request for "%s" opens %s, with a toast if that screen is only a fallback', async (state, opened, tips) => {
  become({ outerNames: { 'tab.task': 'main.do' } });
  expect((await enter({ state })).state).toBe(opened);
  expect(usePrompt().tips).toHaveLength(tips);
});

it('switches the upload and push hosts with the server, and switches them back', async () => {
  const places = () => [appConf.domain, appConf.domain_sv, appConf.UPLOAD_HOST, appConf.socket];
  becomeNative();
  become({ name: 'zor', followsServer: ['uploads', 'push'] });
  await enter({ svHost: teaching[1] });
  expect(places()).toEqual([teaching[1], course[1], `${teaching[1]}/index.php?r=file/upload`, 'push-b']);
  await enter({ svHost: teaching[0] });
  expect(places()).toEqual([teaching[0], course[0], 'upload', 'push']);
});

it.each([['https://evil.test'], ['https://course.test.evil.test'], [teaching[0]]])(
  'sends no session to %s',
  async (svHost) => {
    becomeNative();
    await expect(enter({ svHost })).rejects.toThrow('打开方式无效');
    expect(platform.calls).toEqual([]);
  },
);

it('lets a link name the present server, but not another one', async () => {
  for (const data of [{ svHost: course[1] }, { serverType: 1 }]) {
    await expect(enter(data)).rejects.toThrow('打开方式无效');
    expect([platform.calls, appConf.domain, appConf.serverType]).toEqual([[], course[0], 0]);
  }
  await enter({ svHost: course[0], serverType: 0 });
  expect(useUser().info).toMatchObject({ uid: 2 });
});

it('clears the earlier account when the platform rejects the session', async () => {
  useUser().loginEnd({ ssk: 'earlier', data: { uid: 1 } });
  returned = 'another';
  becomeNative();
  await expect(enter({})).rejects.toThrow('登录已失效,请重新登录');
  expect(useUser().user).toEqual({ ssk: 'another' });
});

it.each([
  [launchQuery('child', { state: 'main.do' }), { data: { state: 'main.do' } }],
  ['#/outsideLogin?ssk=child', { data: {} }],
  ['#/main/do?ssk=child&title=a%26b', { data: {}, path: '/main/do?title=a%26b' }],
])('removes the session from the URL %s and returns it only once', (hash, rest) => {
  location.hash = hash;
  expect(receiveHandOff()).toBe(true);
  expect(location.href).not.toContain('child');
  expect(takeHandOff()).toEqual({ ssk: 'child', ...rest });
  expect([receiveHandOff(), takeHandOff()]).toEqual([false, undefined]);
  location.hash = '';
});
