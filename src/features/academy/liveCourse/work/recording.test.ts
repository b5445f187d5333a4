import { defineComponent, h, reactive } from 'vue';
import { afterEach, expect, it, vi } from 'vitest';
import { useAppProfile } from '@/core/profile';
import { requestSV } from '@/core/requests';
import { fakeNavigation } from '../../../../../tests/fakeNavigation';
import { openScreen } from '../../../../../tests/openScreen';
import { platform } from '../../../../../tests/platform';
import type { LiveLesson } from '../api';
import { playedLesson } from './courseWork';
import RecordingScreen from './RecordingScreen.vue';

let playTo = (_position: number) => {};
vi.mock('@/ui/video/VideoPlayer.vue', () => ({
  default: defineComponent({
    props: ['src', 'startAt'],
    emits: ['progress'],
    setup(props, { emit, expose }) {
      playTo = (position) => emit('progress', position, 100);
      expose({ pause() {} });
      return () => h('video', { 'data-src': props.src, 'data-start': props.startAt });
    },
  }),
}));

const settled = () => new Promise((resolve) => setTimeout(resolve, 20));

function openRecording(fields: object = {}) {
  useAppProfile().resourceService = async () => requestSV;
  platform.answer('selvo/user/lastPlayRecord', { data: { dura: 12 } });
  for (const route of ['user/savePlayRecord', 'liveCourse/joinCourse', 'liveCourse/getTaskNumByCatalogID'])
    platform.answer(`selvo/${route}`, { data: null });
  playedLesson.value = reactive({
    id: 7,
    name: '函数',
    speaker: '周老师',
    taskNum: 0,
    finishStatus: false,
    review: { id: 70, url: 'https://a.test/whole.mp4', duration: 100 },
    keyPoints: [{ name: '易错点', url: 'https://a.test/point.mp4', duration: 20 }],
    ...fields,
  }) as unknown as LiveLesson;
  return openScreen(RecordingScreen);
}

afterEach(() => {
  playedLesson.value = undefined;
});

const sent = (route: string, name: string) =>
  platform.calls.flatMap((call) => (call.route === `selvo/${route}` ? [call.params[name]] : []));

it.each([
  ['most of the recording was watched', [60], ['60'], '60000', true],
  ['the recording was left early', [30], ['30'], '30000', false],
  ['nothing was played', [], [], '0', false],
  ['a short clip was played last', [30, 'point', 5], ['30'], '5000', false],
])('saves the position and reports the play time when %s', async (_, course, saved, reported, isFinished) => {
  fakeNavigation();
  const screen = openRecording();
  await settled();
  expect(screen.root.querySelector('video')!.dataset).toEqual({ src: 'https://a.test/whole.mp4', start: '12' });
  for (const step of course) {
    if (typeof step === 'number') playTo(step);
    else
      [...screen.root.querySelectorAll('button')].find(({ textContent }) => textContent?.includes('易错点'))!.click();
    await settled();
  }
  screen.show(false);
  await settled();
  expect([
    sent('user/savePlayRecord', 'data[dura]'),
    sent('liveCourse/joinCourse', 'playTime'),
    playedLesson.value!.finishStatus,
  ]).toEqual([saved, [reported], isFinished]);
  screen.close();
});

it('goes back if no lesson was handed over', async () => {
  const back = vi.fn();
  fakeNavigation({ back });
  openScreen(RecordingScreen).close();
  expect(back).toHaveBeenCalled();
});
