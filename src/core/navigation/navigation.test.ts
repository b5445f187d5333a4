import { beforeEach, describe, expect, it, vi } from 'vitest';
import { createMemoryHistory, type RouterHistory } from 'vue-router';
import { usePrompt } from '../prompt';
import { holdBackButton, pressBack } from './backButton';
import { createNavigation, type GoOptions, type Navigation } from './navigation';

const states = {
  init: '/init',
  'single.login': '/login?reLogin',
  'main.home': '/home',
  'main.list': '/list?uid',
  'main.detail': '/detail/:id?tab',
  'main.sheet': '/sheet?exam',
  'main.sheet.exam': '/exam',
  'main.sheet.do': '/do',
  'main.broken': '/broken',
  'main.twin': '/list',
  'main.chat': '/chat?uid',
};

const screen = (name: string) => vi.fn(async () => ({ default: { name } }));

let history: RouterHistory;
let navigation: Navigation;
let enterMain: () => void;
let broken: ReturnType<typeof screen>;
let onLoadError: () => void;
let pupil: number;

/** Navigates with `open`, because these test states belong to no app and `go` would fail the type check. */
const go = (state: string, params = {}, how?: GoOptions) => navigation.open({ state, params }, how);
const path = () => navigation.router.currentRoute.value.fullPath;
const settle = () => new Promise((resolve) => setTimeout(resolve, 20));

const open = () =>
  createNavigation({
    features: [
      {
        states,
        screens: {
          ...Object.fromEntries(
            Object.keys(states)
              .filter((name) => name.split('.').length < 3)
              .map((name) => [name, screen(name)]),
          ),
          'main.broken': broken,
        },
        uncached: ['single.login', 'main.detail', 'main.sheet'],
        followsPupil: ['main.home'],
        inner: ['main.chat'],
        steps: { '/detailSheet': { state: 'main.detail', params: { id: 7, tab: 'sheet' } } },
      },
    ],
    shells: { single: { url: '/single' }, main: { url: '/main', enter: enterMain } },
    homeState: 'main.home',
    startState: 'init',
    history,
    pupil: {
      current: () => ({ uid: pupil }),
      select: (uid) => {
        pupil = Number(uid);
      },
    },
    onLoadError,
  });

beforeEach(async () => {
  history = createMemoryHistory();
  pupil = 1;
  enterMain = vi.fn<() => void>();
  broken = screen('broken');
  onLoadError = vi.fn<() => void>();
  navigation = open();
  await navigation.start();
});

describe('URLs', () => {
  it('starts at init when the URL matches no state', () => {
    expect(navigation.state?.name).toBe('init');
  });

  it("fills the parameters into the state's URL pattern", async () => {
    await go('main.detail', { id: 7, tab: 'a b', gone: undefined });
    expect(path()).toBe('/main/detail/7?tab=a+b');
    expect(navigation.current?.params).toEqual({ id: '7', tab: 'a b' });
  });

  it('passes a screen only the parameters that its state declares, because a link may bring others', async () => {
    await navigation.router.push('/main/list?uid=5&ssk=forged&r=user/bind&id=7');
    expect(navigation.current?.params).toEqual({ uid: '5' });
  });

  it('redirects a URL listed in `steps` to its state', async () => {
    await navigation.router.push('/detailSheet');
    expect([path(), navigation.current?.params]).toEqual(['/main/detail/7?tab=sheet', { id: '7', tab: 'sheet' }]);
  });

  it('restores the same state after a reload, even if another state has the same URL', async () => {
    for (const name of ['main.twin', 'main.list']) {
      await go(name);
      const reloaded = open();
      await reloaded.start();
      expect(reloaded.state?.name).toBe(name);
    }
  });

  it('opens an inner state for the app, and again after a reload, but not for a link', async () => {
    await go('main.chat', { uid: 5 });
    const reloaded = open();
    await reloaded.start();
    expect(reloaded.current?.params).toEqual({ uid: '5' });
    history.replace('/main/chat?uid=6');
    const linked = open();
    await linked.start();
    expect(linked.state?.name).toBe('main.home');
    expect(['main.chat', 'main.list', 'main.gone'].map(linked.opensByLink)).toEqual([false, true, false]);
  });

  it('opens a screen whose path lacks a parameter', async () => {
    await go('main.detail', { id: '' });
    expect(navigation.current?.params).toEqual({ id: '' });
  });
});

describe('screen caching', () => {
  it('reuses a cached screen and rebuilds an uncached one', async () => {
    await go('main.home');
    const home = navigation.current;
    await go('main.detail', { id: 1 });
    const detail = navigation.current;
    await go('main.list');
    expect(detail?.isGone).toBe(true);
    await navigation.back();
    expect(navigation.current?.state.name).toBe('main.detail');
    expect(navigation.current).not.toBe(detail);
    await navigation.back();
    expect(navigation.current).toBe(home);
  });

  it('drops a screen that was left by going back', async () => {
    await go('main.home');
    await go('main.list');
    const list = navigation.current;
    await navigation.back();
    expect(list?.isGone).toBe(true);
  });

  it("shows the parent state's screen for a child state that has no screen", async () => {
    await go('main.sheet', { exam: 5 });
    const sheet = navigation.current;
    await go('main.sheet.exam');
    await go('main.sheet.do', {}, { replace: true });
    expect(navigation.current).toBe(sheet);
    expect(path()).toBe('/main/sheet/do?exam=5');
    await go('main.list');
    await navigation.back();
    const rebuilt = navigation.current;
    expect(rebuilt).not.toBe(sheet);
    await navigation.back();
    expect(navigation.state?.name).toBe('main.sheet');
    expect(navigation.current).toBe(rebuilt);
  });

  it("runs a shell's enter hook only when coming from another shell, and drops that other shell's screens", async () => {
    await go('main.home');
    const home = navigation.current;
    await go('main.list');
    expect(enterMain).toHaveBeenCalledTimes(1);
    await go('single.login');
    expect(home?.isGone).toBe(true);
    await go('main.home');
    expect(enterMain).toHaveBeenCalledTimes(2);
  });
});

describe('going back', () => {
  beforeEach(async () => {
    for (const name of ['main.home', 'main.list', 'main.sheet', 'main.detail']) await go(name, { id: 1 });
  });

  const cases: [what: string, act: () => unknown, steps: number, target: string][] = [
    ['one screen', () => {}, 1, 'main.sheet'],
    ['several screens', () => {}, 3, 'main.home'],
    ['over one forgotten screen', () => navigation.clearBack(1), 1, 'main.list'],
    ['over the screen just behind', () => navigation.removePreView(), 1, 'main.list'],
    ['home when all is forgotten', () => navigation.clearHistory(), 1, 'main.home'],
    ['home by name unwinds the history', () => go('main.home'), 0, 'main.home'],
  ];

  it.each(cases)('%s', async (_what, act, steps, target) => {
    await act();
    if (steps) await navigation.back(steps);
    expect(navigation.state?.name).toBe(target);
    expect(path()).toContain(target.split('.')[1]);
  });

  it('still works after history entries were removed', async () => {
    navigation.clearBack(2);
    await go('main.list', { uid: 5 });
    await navigation.back(2);
    expect(navigation.state?.name).toBe('main.home');
    expect(path()).toBe('/main/home');
  });

  it('goes back even if the browser only moved within the history of a frame', async () => {
    vi.spyOn(history, 'go').mockImplementationOnce(() => {});
    await navigation.back();
    expect(path()).toBe('/main/sheet');
    await navigation.back();
    expect(path()).toBe('/main/list');
  });

  it('lets the browser leave the page when the app has no earlier screen', async () => {
    navigation.clearHistory();
    const { current } = navigation;
    const moves = vi.spyOn(history, 'go');
    history.go(-1);
    await settle();
    expect(moves.mock.calls).toEqual([[-1]]);
    expect(navigation.current).toBe(current);
    expect(path()).toBe('/main/detail/1');
  });

  it("treats the browser's back button as a back key that a dialog may take", async () => {
    const close = vi.fn();
    const release = holdBackButton('dialog', close);
    history.go(-1);
    await vi.waitFor(() => expect(close).toHaveBeenCalledOnce());
    expect(navigation.state?.name).toBe('main.detail');
    expect(path()).toContain('/main/detail');
    release();
  });
});

describe('a screen that cannot be loaded', () => {
  it("falls back to the start state if the app was opened at that screen's URL", async () => {
    broken.mockRejectedValueOnce(new Error('offline'));
    history.replace('/main/broken');
    const reloaded = open();
    await reloaded.start();
    expect(reloaded.state?.name).toBe('init');
  });

  it('leaves the user where they were and loads again at the next try', async () => {
    await go('main.home');
    broken.mockRejectedValueOnce(new Error('offline'));
    await go('main.broken');
    expect(navigation.state?.name).toBe('main.home');
    expect(onLoadError).toHaveBeenCalledOnce();
    await go('main.broken');
    expect(navigation.state?.name).toBe('main.broken');
  });

  async function pressBackWhileLoading() {
    await vi.waitFor(() => expect(usePrompt().loadingText).not.toBe(''));
    pressBack();
  }

  it.each([
    ['is superseded by a later navigation', {}, () => go('main.list'), 'main.list'],
    ['is given up if the user presses back', {}, pressBackWhileLoading, 'main.list'],
    [
      'replaces a finished screen, even if the user presses back',
      { replace: true },
      pressBackWhileLoading,
      'main.broken',
    ],
  ])('%s while it loads', async (_what, how, act, target) => {
    await go('main.list');
    let arrive = (_module: { default: { name: string } }) => {};
    broken.mockReturnValueOnce(new Promise((resolve) => (arrive = resolve)));
    const first = go('main.broken', {}, how);
    await act();
    arrive({ default: { name: 'broken' } });
    await first;
    await settle();
    expect([navigation.state?.name, usePrompt().loadingText]).toEqual([target, '']);
  });
});

it('reselects the pupil that a screen was opened with, unless the screen follows the selection', async () => {
  await go('main.home');
  await go('main.list');
  pupil = 2;
  await go('main.detail', { id: 1 });
  await navigation.back();
  expect(pupil).toBe(1);
  pupil = 2;
  await navigation.back();
  expect([path(), pupil]).toEqual(['/main/home', 2]);
});
