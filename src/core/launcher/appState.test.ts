import { beforeEach, expect, it } from 'vitest';
import { appConf } from '../config/appConf';
import { pressBack } from '../navigation';
import { setAppProfile, useAppProfile } from '../profile';
import { sessions } from '../session/sessions';
import { useAppState } from './appState';
import { readLaunchData } from './launchData';

const handOff = () => {
  const [page, query] = useAppState().frameUrl.split('#/init?');
  const params = new URLSearchParams(query);
  return { page, ssk: params.get('ssk'), outside: params.get('outside'), data: readLaunchData(params.get('data')!) };
};

beforeEach(() => {
  sessions.ssk = 'parent';
  appConf.subAppHosts = {
    course: ['course', 'course test'],
    academy: ['academy', 'academy test'],
    teaching: ['teaching', 'teaching test'],
  };
});

it('hands a sub-app its session, its server and the screen to open', () => {
  appConf.serverType = 0;
  const params = { ssk: 'child', examID: '5&a=%' };
  useAppState().goPluvo('main.do', params);
  expect(handOff()).toEqual({
    page: 'module/pluvo/www/index.html',
    ssk: 'child',
    outside: 'true',
    data: { state: 'main.do', param: { examID: '5&a=%' }, svHost: 'course', hostType: 3, hostSsk: 'parent' },
  });
  expect(params.ssk).toBe('child');
  pressBack();
  expect(useAppState().frameUrl).toBe('');
});

it('opens a sub-app from another sub-app by its sibling path, without a parent session', () => {
  setAppProfile({ ...useAppProfile(), name: 'dremo' });
  const base = Object.assign(document.createElement('base'), {
    href: 'https://app.test/v2/module/dremo/www/index.html',
  });
  document.head.append(base);
  useAppState().goZor('tab.main', { ssk: 'pupil' });
  base.remove();
  expect(handOff()).toMatchObject({
    page: 'https://app.test/v2/module/zor/www/index.html',
    ssk: 'pupil',
    data: { hostType: 1, hostSsk: '' },
  });
});

it('passes serverType only to Dremo', () => {
  appConf.serverType = 1;
  const { goDremo, goZor, goSvapp } = useAppState();
  const told = [goDremo, goZor, goSvapp].map((open) => {
    open('x', {});
    const { serverType, svHost } = handOff().data!;
    return [serverType, svHost];
  });
  expect(told).toEqual([
    [1, 'course test'],
    [undefined, 'teaching test'],
    [undefined, 'academy test'],
  ]);
});

it('reads launch data whether or not it is percent-encoded', () => {
  const text = '{"state":"a","param":{"rate":"50%"}}';
  expect(readLaunchData(text)).toEqual(readLaunchData(encodeURIComponent(text)));
  expect(readLaunchData('{')).toBeUndefined();
});
