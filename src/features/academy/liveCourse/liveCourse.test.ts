import { effectScope, reactive } from 'vue';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { useOverlays } from '@/core/overlays';
import { useAppProfile } from '@/core/profile';
import { usePrompt } from '@/core/prompt';
import { startLive } from '@/device/meeting';
import { finishVideo } from '@/features/academy/reviewCourse/api';
import { finishLecture } from '@/features/academy/testResults/api';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import { finishTask, getCourse, reportReplay, type LiveLesson, type TaskRecord } from './api';
import CommentFormScreen from './CommentFormScreen.vue';
import { enterLesson } from './enterLesson';
import { liveCourseOptions } from './options';
import { useReplayReport } from './replayReport';
import { lessonsOn } from './schedule';
import { openTask } from './taskRecords';

vi.mock('@/device/meeting', () => ({ startLive: vi.fn() }));
vi.mock('./ReplayViewer.vue', () => ({ default: {} }));
vi.mock('@/kits/resources/ResourceViewer.vue', () => ({ default: {} }));

const join = 'selvo/liveCourse/joinCourse';
const openPaper = vi.fn();
const refreshPurchase = vi.fn(async () => {});
let hasBought = true;

beforeEach(() => {
  hasBought = true;
  openPaper.mockReset();
  vi.mocked(startLive).mockReset().mockResolvedValue(true);
  useAppProfile().pupil.current = () => ({ uid: 1, isBuyCourse: Number(hasBought) });
  liveCourseOptions.choose({
    weekdayWord: '星期',
    refreshPurchase,
    openPaper,
    page: () => ({ state: 'main.home', params: {} }),
  });
});
afterEach(() => void vi.useRealTimers());

async function lessonWith(fields: object) {
  platform.answer('selvo/liveCourse/getCourses', { data: { upcoming: { id: 7, name: '函数', ...fields } } });
  const lesson = (await getCourse()).upcoming!;
  platform.calls = [];
  return reactive(lesson) as LiveLesson;
}

it.each([
  ['a live lesson', { liveStatus: 1 }, 'room'],
  ['a lesson about to begin', { liveStatus: '3', review: { url: '/a.mp4' } }, 'room'],
  ['a recording', { liveStatus: 2, review: { url: '/a.mp4' } }, 'replay'],
  ['nothing for a lesson that is over and has no recording', { liveStatus: 2, review: [] }, 'nothing'],
])('opens %s', async (_, fields, opens) => {
  platform.answer(join);
  const lesson = await lessonWith(fields);
  const entering = [enterLesson(lesson), enterLesson(lesson)];
  await vi.dynamicImportSettled();
  expect(startLive).toHaveBeenCalledTimes(Number(opens === 'room'));
  expect(platform.calls.map(({ params }) => params.joinType)).toEqual(opens === 'room' ? ['1'] : []);
  expect(useOverlays().overlays).toHaveLength(Number(opens === 'replay'));
  useOverlays().closeAll();
  await Promise.all(entering);
});

it('does not report attendance if the meeting app is missing, and opens nothing until the course is bought', async () => {
  vi.mocked(startLive).mockResolvedValue(false);
  const lesson = await lessonWith({ liveStatus: 1 });
  await enterLesson(lesson);
  const recording = await lessonWith({ liveStatus: 2, review: { url: '/a.mp4' } });
  hasBought = false;
  const go = fakeNavigation();
  for (const unpaid of [lesson, recording]) {
    const entering = enterLesson(unpaid);
    await expect.poll(() => usePrompt().dialogs).toHaveLength(1);
    const [dialog] = usePrompt().dialogs;
    dialog!.tap(dialog!.buttons.find(({ text }) => text === '购买课程')!);
    await entering;
  }
  expect(go.mock.calls).toEqual([lesson, recording].map(() => ['main.buyIntroduce', { type: 0 }]));
  expect([platform.calls, vi.mocked(startLive).mock.calls.length]).toEqual([[], 1]);
  refreshPurchase.mockImplementationOnce(async () => {
    hasBought = true;
  });
  await enterLesson(lesson);
  expect(startLive).toHaveBeenCalledTimes(2);
});

it('reports a recording as watched after half its length, retrying one request at a time until one succeeds', async () => {
  const lesson = await lessonWith({ review: { url: '/a.mp4', duration: 20 } });
  vi.useFakeTimers();
  const answers = [() => new Promise((resolve) => setTimeout(resolve, 5000)).then(() => ({ status: 1 })), () => ({})];
  platform.answer(join, () => answers.shift()!() as never);
  const scope = effectScope();
  scope.run(() => useReplayReport(lesson));
  await vi.advanceTimersByTimeAsync(9_000);
  expect(platform.calls).toEqual([]);
  await vi.advanceTimersByTimeAsync(5_500);
  expect([platform.calls.length, lesson.finishStatus]).toEqual([1, false]);
  await vi.advanceTimersByTimeAsync(20_000);
  expect(
    platform.calls.map(({ params: { courseCatalogID, joinType, playTime } }) => [courseCatalogID, joinType, playTime]),
  ).toEqual([
    ['7', '2', '10000'],
    ['7', '2', '16000'],
  ]);
  expect(lesson.finishStatus).toBe(true);
  scope.stop();
});

it('reports nothing once a recording is closed, or if its length is unknown', async () => {
  const [known, unknown] = [
    await lessonWith({ review: { url: '/a.mp4', duration: 10 } }),
    await lessonWith({ review: { url: '/a.mp4' } }),
  ];
  vi.useFakeTimers();
  const scope = effectScope();
  scope.run(() => [known, unknown].forEach(useReplayReport));
  await vi.advanceTimersByTimeAsync(4_000);
  scope.stop();
  effectScope().run(() => useReplayReport(unknown));
  await vi.advanceTimersByTimeAsync(60_000);
  expect(platform.calls).toEqual([]);
});

it('finishes an image task as soon as it opens, and passes papers to `openPaper`', async () => {
  const task = (fields: object) =>
    reactive({
      id: 9,
      name: '图',
      type: 37,
      url: 'https://media.test/a.png',
      duration: 0,
      status: 0,
      scoreRate: 0,
      needToSelf: false,
      ...fields,
    });
  platform.answer('selvo/liveCourse/finishTaskRecord');
  const pictures = task({});
  void openTask(pictures);
  await vi.waitFor(() => expect(pictures.status).toBe(1));
  await openTask(task({ type: 7, status: 1, aeid: 3 }));
  expect(openPaper).toHaveBeenCalledWith(expect.objectContaining({ id: 9, status: 1, aeid: 3 }));
});

it('opens a paper by its present state, because it may have been handed in since the list loaded', async () => {
  const paper = { id: 9, type: 7, status: 0, needToSelf: false } as TaskRecord;
  async function tap(present?: object) {
    const tasks = [{ records: [{ id: 8 }, { id: 9, type: 7, ...present }] }];
    if (present) platform.answer('selvo/liveCourse/getCourseTasks', { data: { list: [{ children: [{ tasks }] }] } });
    openPaper.mockClear();
    await openTask(paper);
    return openPaper.mock.calls.map(([{ status, needToSelf }]) => [status, needToSelf]);
  }
  expect([await tap(), usePrompt().tips.length]).toEqual([[], 1]);
  expect(await tap({ status: 0 })).toEqual([[0, false]]);
  expect(await tap({ status: 1, needToSelf: 1 })).toEqual([[1, true]]);
  expect(await tap({ status: 1 })).toEqual([[1, false]]);
  platform.reset();
  expect([await tap(), platform.calls]).toEqual([[[1, false]], []]);
});

it('reports the position that a pupil reached in a video, but nothing for a parent who watched only briefly', async () => {
  const finish = 'selvo/liveCourse/finishTaskRecord';
  platform.answer(finish);
  const video = reactive({
    id: 9,
    name: '函数',
    type: 25,
    url: 'https://media.test/a.mp4',
    duration: 600,
    status: 0,
    scoreRate: 0,
    needToSelf: false,
  });
  async function watchTo(position?: number) {
    const visit = openTask(video);
    await vi.waitFor(() => expect(useOverlays().overlays).toHaveLength(1));
    if (position !== undefined)
      (useOverlays().overlays[0]!.props.onProgress as (at: number, length: number) => void)(position, 600);
    useOverlays().closeAll();
    await visit;
  }
  await watchTo(400);
  liveCourseOptions.chosen.work = { playRecording: vi.fn(), openSection: vi.fn() };
  await watchTo();
  await watchTo(0);
  await watchTo(400.7);
  await vi.waitFor(() =>
    expect(platform.calls.filter(({ route }) => route === finish).map(({ params }) => params.playTime)).toEqual([
      '1000',
      '400000',
    ]),
  );
  await vi.waitFor(() => expect(video.status).toBe(1));
});

it('sends the report of a watched recording or video, or of a finished task, again if it was lost', async () => {
  vi.useFakeTimers();
  const reports = Promise.all([reportReplay(7, 1000), finishTask(9), finishVideo(3), finishLecture(7, 3, 1000)]);
  await vi.advanceTimersByTimeAsync(1000);
  const lost = platform.routes();
  lost.forEach((route) => platform.answer(route));
  await vi.advanceTimersByTimeAsync(3000);
  await reports;
  expect(platform.routes()).toEqual([...lost, ...lost]);
});

it('finds the lessons of a day up to its last minute', () => {
  const on = (day: number, hours = 0, minutes = 0) => new Date(2024, 2, day, hours, minutes);
  const days = [on(5, 23, 59), on(7)].map((date) => ({ date: date.getTime(), plans: [] }));
  expect([4, 5, 6, 7].map((day) => Boolean(lessonsOn(on(day), days)))).toEqual([false, true, false, true]);
});

it('posts a review only once, even if its reply and the first check for it are both lost, and as the same child', async () => {
  const [look, post] = ['selvo/liveCourse/getCourseComments', 'selvo/liveCourse/submitCourseComment'];
  const lost = () => {
    throw new Error('lost');
  };
  const back = vi.fn();
  fakeNavigation({ back });
  platform.answer(look, { data: { list: [{ createTime: 1, text: '很好' }] } });
  platform.answer(post, () => {
    platform.answer(look, lost);
    return lost();
  });
  const { pupil } = useAppProfile();
  pupil.find = (uid) => ({ uid, ssk: `session of ${uid}` });
  const { root, submit, close } = openScreen(CommentFormScreen);
  await expect.poll(() => root.querySelector('textarea')).not.toBeNull();
  const field = root.querySelector('textarea')!;
  field.value = '很好';
  field.dispatchEvent(new Event('input'));
  submit();
  pupil.current = () => ({ uid: 2 });
  await expect.poll(() => platform.routes()).toEqual([look, post, look]);
  await expect.poll(() => root.querySelector('[aria-busy]')).toBeNull();
  expect(back).not.toHaveBeenCalled();

  platform.answer(look, {
    data: {
      list: [
        { createTime: 2, text: '很好', isSelf: 1 },
        { createTime: 1, text: '很好' },
      ],
    },
  });
  submit();
  await expect.poll(() => back.mock.calls.length).toBe(1);
  expect(platform.routes()).toEqual([look, post, look, look]);
  expect(new Set(platform.calls.map(({ params }) => params.ssk))).toEqual(new Set(['session of 1']));
  close();
});

it('edits the existing review instead of posting a second one', async () => {
  const [own, edit] = ['selvo/liveCourse/getMyComment', 'selvo/liveCourse/editComment'];
  const back = vi.fn();
  fakeNavigation({ back });
  platform.answer(own, { data: { comment: { id: 6, star: 4, text: '很好' } } });
  platform.answer(edit);
  const { root, submit, close } = openScreen(CommentFormScreen, { type: '1' });
  await expect.poll(() => root.querySelector('textarea')?.value).toBe('很好');
  submit();
  await expect.poll(() => platform.routes()).toEqual([own, edit]);
  expect(JSON.parse(platform.calls[1]!.params.data!)).toEqual({ id: 6, star: 4, text: '很好' });
  await expect.poll(() => back.mock.calls.length).toBe(1);
  close();
});
