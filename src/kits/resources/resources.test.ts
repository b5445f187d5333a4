import { afterEach, expect, it, vi } from 'vitest';
import { appConf } from '@/core/config/appConf';
import { useOverlays } from '@/core/overlays';
import { useAppProfile } from '@/core/profile';
import { usePrompt } from '@/core/prompt';
import { callsOf, fakeDevice } from '../../../tests/fakeDevice';
import { platform } from '../../../tests/platform';
import { findSection } from './courses';
import { openItem } from './openItem';
import { openResource } from './openResource';
import { sharePlayerPage } from './addresses';
import type { ResourceRecord, ResourceViewRequest, StudyTaskItem } from './types';

vi.mock('./ResourceViewer.vue', () => ({ default: {} }));
vi.mock('./SharePlayer.vue', () => ({ default: {} }));
vi.mock('@/ui/photos/PhotoViewer.vue', () => ({ default: {} }));

afterEach(() => void vi.useRealTimers());

const overlayProps = () => useOverlays().overlays.at(-1)?.props;
const url = 'https://media.test/one.mp4';
const tooShort = '学习时间太短，该学习任务未完成';

it.each<
  [string, ResourceViewRequest, StudyTaskItem | undefined, seconds: number, outcome: 'done' | 'too short' | 'nothing']
>([
  ['watching half of a video completes the task', { itype: 'video' }, { status: 0, duration: 120 }, 60, 'done'],
  [
    'watching less than half of a video is too short',
    { itype: 'video' },
    { status: 0, duration: 120 },
    59,
    'too short',
  ],
  [
    'the duration in the request takes precedence over that of the task',
    { itype: 'video', duration: 20 },
    { status: '0', duration: 120 },
    10,
    'done',
  ],
  [
    'without a given duration, the length reported by the player is used',
    { itype: 'audio' },
    { status: 0 },
    25,
    'too short',
  ],
  [
    'a task that is already done is not completed again',
    { itype: 'video' },
    { status: 1, duration: 120 },
    1,
    'nothing',
  ],
  ['no task', { itype: 'video', duration: 120 }, undefined, 100, 'nothing'],
  ['reading a document for 30 s completes the task', { itype: 'file' }, { status: 0 }, 30, 'done'],
  ['reading a document for less than 30 s is too short', { itype: 'file' }, { status: 0 }, 29.9, 'too short'],
])('%s', async (_, request, task, seconds, outcome) => {
  vi.useFakeTimers();
  const finishItem = vi.fn();
  const visit = openResource({ url, ...request, finishItem }, task);
  await vi.dynamicImportSettled();
  await vi.advanceTimersByTimeAsync(0);
  (overlayProps()!.onProgress as (position: number, length: number) => void)(seconds, 60);
  await vi.advanceTimersByTimeAsync(seconds * 1000);
  useOverlays().closeAll();
  expect(await visit).toMatchObject({ elapsed: seconds * 1000, position: seconds, length: 60 });
  expect(finishItem).toHaveBeenCalledTimes(Number(outcome === 'done'));
  expect(usePrompt().tips.map(({ text }) => text)).toEqual(outcome === 'too short' ? [tooShort] : []);
});

it.each([
  ['https://media.test/old.SWF', '不能播放flash格式视频'],
  ['javascript:alert(1)', '资源地址无效，无法打开'],
  ['', '资源地址无效，无法打开'],
])('does not open "%s"', async (address, tip) => {
  await openResource({ itype: 'video', url: address });
  expect(usePrompt().tips.map(({ text }) => text)).toEqual([tip]);
  expect(useOverlays().overlays).toEqual([]);
});

it.each([
  [0, 1, 0],
  [1, 0, 1],
])(
  "a document opens in the phone's reader, or in the app if the reader is unavailable (status %i)",
  async (status, outside, pages) => {
    vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Android');
    useAppProfile().documentsOpenIn = 'phoneReader';
    const device = fakeDevice({ 'OfficePlugin.canOpen': () => ({ status }) });
    void openResource({ itype: 'file', url: 'https://media.test/a.docx' });
    await vi.waitFor(() =>
      expect(callsOf(device, 'OfficePlugin.openOffice').length + useOverlays().overlays.length).toBe(1),
    );
    expect([callsOf(device, 'OfficePlugin.openOffice').length, useOverlays().overlays.length]).toEqual([
      outside,
      pages,
    ]);
    vi.restoreAllMocks();
  },
);

it.each([
  ['plays a video in the native player', () => ({ duration: 90_000 }), { position: 90 }, 0],
  [
    'falls back to the web player if the native player fails',
    () => Promise.reject(new Error('no codec')),
    { position: 0 },
    1,
  ],
])('%s', async (_, play, visit, pages) => {
  const device = fakeDevice({ 'VideoPlayPlugin.play': play, 'ToastPlugin.show': () => {} });
  const opened = openResource({ itype: 'video', title: '一元一次方程', url });
  await vi.waitFor(() => expect(callsOf(device, 'VideoPlayPlugin.play')).toHaveLength(1));
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(useOverlays().overlays).toHaveLength(pages);
  useOverlays().closeAll();
  expect(await opened).toMatchObject(visit);
  expect(callsOf(device, 'VideoPlayPlugin.play')).toEqual([
    [{ isFullScreen: true, autoPlay: true, videos: [{ title: '一元一次方程', size: '22', duration: 0, url }] }],
  ]);
});

it('counts images as studied when they open, and drops invalid URLs', async () => {
  const finishItem = vi.fn();
  void openResource({ itype: 'pictures', url: [url, 'javascript:alert(1)', ''], index: 0, finishItem });
  expect(finishItem).toHaveBeenCalledOnce();
  await vi.dynamicImportSettled();
  expect(overlayProps()).toMatchObject({ photos: [url], isOpaque: true });
});

it.each<[ResourceRecord, object]>([
  [
    { type: '7', id: 5, examID: 88, name: '期中试卷' },
    { id: 88, title: '期中试卷' },
  ],
  [
    { type: 2, id: 5, text: '朗读', url, cache: 'file:///data/one.mp3' },
    { title: '朗读', url: 'file:///data/one.mp3' },
  ],
  [{ type: 17, id: 5, url, cache: 'file:///data/one.doc' }, { url }],
  [{ type: 85, id: 5 }, { courseId: 5 }],
])('opens %o in the viewer for its kind without modifying the record', async (record, expected) => {
  const before = structuredClone(record);
  void openItem(record);
  await vi.dynamicImportSettled();
  await vi.waitFor(() => expect(overlayProps()).toMatchObject(expected));
  expect(record).toEqual(before);
});

it.each(['https://play.test/p?skin=1', 'http://play.test/p?skin=1', '//play.test/p?skin=1', 'play.test/p?skin=1'])(
  "builds the external player's URL from %s, preserving the query",
  (host) => {
    appConf.lessonHosts = ['https://play.test'];
    expect(sharePlayerPage({ host, swlid: 7, uname: '陈 & 林' })).toBe(
      'https://play.test/p?skin=1&swlid=7&uname=%E9%99%88+%26+%E6%9E%97&moblieOpenQueation=true',
    );
  },
);

it.each([
  [4, 1, 4, true],
  ['4', 1, 4, true],
  [99, 0, 1, false],
  [undefined, 0, 1, false],
])('finds where to start a course if section %s is requested', (wanted, lecture, section, isFound) => {
  const lectures = [
    [1, 2],
    [3, 4],
  ].map((ids) => ({
    title: '',
    sections: ids.map((id) => ({ id, typeID: 25, title: '', url })),
  }));
  expect(findSection(lectures, wanted)).toEqual({
    lecture: lectures[lecture],
    section: expect.objectContaining({ id: section }),
    isFound,
  });
});

it('resumes a video where it was left, in apps whose academy stores the position', async () => {
  useAppProfile().keepsOfVideos = 'position';
  platform.answer('selvo/user/lastPlayRecord', { data: { dura: 42 } });
  platform.answer('selvo/user/savePlayRecord');
  const unplayed = openResource({ itype: 'video', id: 5, type: 25, url });
  await vi.waitFor(() => expect(overlayProps()).toMatchObject({ startAt: 42 }));
  useOverlays().closeAll();
  await unplayed;
  const visit = openResource({ itype: 'video', id: 5, type: 25, url });
  await vi.waitFor(() => expect(overlayProps()).toMatchObject({ startAt: 42 }));
  (overlayProps()!.onProgress as (position: number, length: number) => void)(61.5, 90);
  useOverlays().closeAll();
  expect(await visit).toMatchObject({ position: 61.5 });
  await vi.waitFor(() =>
    expect(platform.calls.map(({ route, params }) => [route, params['data[dura]'] ?? params.cid])).toEqual([
      ['selvo/user/lastPlayRecord', '5'],
      ['selvo/user/lastPlayRecord', '5'],
      ['selvo/user/savePlayRecord', '61'],
    ]),
  );
});

it.each([
  [10, []],
  [50, ['50']],
])(
  'if the stored position loads late and the video is left at %i s, keeps whichever position is later',
  async (position, saved) => {
    useAppProfile().keepsOfVideos = 'position';
    let answer = (_reply: object) => {};
    platform.answer(
      'selvo/user/lastPlayRecord',
      () =>
        new Promise((resolve) => {
          answer = resolve;
        }),
    );
    platform.answer('selvo/user/savePlayRecord');
    vi.useFakeTimers();
    const visit = openResource({ itype: 'video', id: 5, type: 25, url });
    await vi.advanceTimersByTimeAsync(3000);
    vi.useRealTimers();
    await vi.waitFor(() => expect(overlayProps()).toBeDefined());
    answer({ data: { dura: 42 } });
    await new Promise((resolve) => setTimeout(resolve));
    (overlayProps()!.onProgress as (at: number, length: number) => void)(position, 90);
    useOverlays().closeAll();
    await visit;
    await new Promise((resolve) => setTimeout(resolve));
    expect(platform.calls.flatMap(({ params }) => params['data[dura]'] ?? [])).toEqual(saved);
  },
);

it.each([
  ['could not be loaded', 10, undefined, []],
  ['could not be loaded', 50, undefined, ['50']],
  ['was refused, because there is none', 10, { status: 1 }, ['10']],
])(
  'if the stored position %s and the video is left at %i s, keeps the later one',
  async (_why, position, reply, saved) => {
    useAppProfile().keepsOfVideos = 'position';
    platform.answer('selvo/user/savePlayRecord');
    if (reply) platform.answer('selvo/user/lastPlayRecord', reply);
    const visit = openResource({ itype: 'video', id: 5, type: 25, url });
    await vi.waitFor(() => expect(overlayProps()).toBeDefined());
    platform.answer('selvo/user/lastPlayRecord', { data: { dura: 42 } });
    (overlayProps()!.onProgress as (at: number, length: number) => void)(position, 90);
    useOverlays().closeAll();
    await visit;
    await new Promise((resolve) => setTimeout(resolve));
    expect(platform.calls.flatMap(({ params }) => params['data[dura]'] ?? [])).toEqual(saved);
  },
);

it.each([
  ['https://play.test/p', 1],
  ['https://elsewhere.test/p', 0],
])('a lesson on %s opens %i player', async (host, players) => {
  appConf.lessonHosts = ['https://play.test'];
  void openResource({ type: 25, swlid: 7, host });
  await vi.dynamicImportSettled();
  expect(useOverlays().overlays).toHaveLength(players);
});

it.each([
  [false, 0],
  [true, 1],
])(
  'a document for another app on the phone counts as studied as soon as that app has opened it (%s), not after 30 s',
  async (isOpened, times) => {
    useAppProfile().documentsOpenIn = 'otherApp';
    fakeDevice();
    vi.useFakeTimers();
    const finishItem = vi.fn();
    const visit = openResource({ itype: 'file', url: 'https://media.test/plan.doc', finishItem }, {});
    await vi.dynamicImportSettled();
    await vi.advanceTimersByTimeAsync(30_000);
    if (isOpened) (overlayProps()!.onOpened as () => void)();
    expect(finishItem).toHaveBeenCalledTimes(times);
    useOverlays().closeAll();
    await visit;
    expect([finishItem.mock.calls.length, usePrompt().tips.length]).toEqual([times, 0]);
  },
);
