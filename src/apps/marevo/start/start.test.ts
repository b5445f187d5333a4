import { beforeEach, describe, expect, it, vi } from 'vitest';
import { appConf } from '@/core/config/appConf';
import { useUser } from '@/core/session';
import { useFamily } from '@/kits/pupil';
import { localStorage } from '@/core/storage';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { firstScreen } from './firstScreen';
import { openRedirect } from './redirect';

describe('the first screen', () => {
  const profile = { key: 'Marevo1', appTitle: 'Marevo测试服', domain: 'https://test.test' };
  it.each([
    ['native, new version', { terminalType: 0 }, {}, 'single.welcomePage'],
    ['native, welcome slides already seen', { terminalType: 0 }, { tutorial_off: '2.5.2.1952' }, 'single.login'],
    ['browser', { terminalType: 1 }, {}, 'single.login'],
    ['test build', { isTest: 1 }, {}, 'selectLogin'],
    ['test build, server chosen', { isTest: 1 }, { appName: 'Marevo1' }, 'single.login'],
    ['test build, unknown server', { isTest: 1 }, { appName: 'gone' }, 'selectLogin'],
    ["partner's test build", { isTest: 1, loginState: 'goodEducation' }, {}, 'goodEducation'],
  ])('%s', (_name, settings, stored, state) => {
    Object.assign(
      appConf,
      { terminalType: 1, isTest: 0, loginState: 'single.login', appConfigs: { Marevo1: profile } },
      settings,
    );
    Object.entries(stored).forEach(([key, value]) => localStorage.set(key, value));
    expect(firstScreen()).toBe(state);
  });
});

describe('a link from WeChat', () => {
  let go: ReturnType<typeof fakeNavigation>;

  beforeEach(() => {
    vi.useFakeTimers();
    go = fakeNavigation();
    useUser().loginEnd({ data: { uid: 1, children: [{ uid: 1 }, { uid: 2, bvinfo: { uid: 20, ssk: 'x' } }] } });
  });

  const redirect = (type: number, chID: number | string) =>
    localStorage.set('redirect', { type, param: { chID, examinationID: 7 } });

  it('selects the child and opens the screen', () => {
    redirect(3, '20');
    openRedirect();
    vi.advanceTimersByTime(200);
    expect(useFamily().childS?.uid).toBe(2);
    expect(go).toHaveBeenCalledExactlyOnceWith('main.examInfo', { uid: '20', examinationID: 7 });
    expect(localStorage.get('redirect')).toBe('');
  });

  it.each([
    [9, 20],
    [3, 99],
  ])('of type %i for child %i opens nothing and is forgotten', (type, chID) => {
    redirect(type, chID);
    openRedirect();
    vi.advanceTimersByTime(60_000);
    expect(go).not.toHaveBeenCalled();
    expect(localStorage.get('redirect')).toBe('');
  });

  it('stays stored if the classroom session does not arrive in time', () => {
    useFamily().children[1]!.bvinfo!.ssk = '';
    redirect(2, 20);
    openRedirect();
    vi.advanceTimersByTime(31_000);
    useFamily().children[1]!.bvinfo!.ssk = 'late';
    vi.advanceTimersByTime(1_000);
    expect(go).not.toHaveBeenCalled();
    expect(localStorage.get('redirect')).not.toBe('');
  });
});
