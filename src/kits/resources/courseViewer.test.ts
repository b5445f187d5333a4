import { expect, it, vi } from 'vitest';
import { createApp } from 'vue';
import { setNavigation } from '@/core/navigation';
import { platform } from '../../../tests/platform';
import { callsOf, fakeDevice } from '../../../tests/fakeDevice';
import CourseViewer from './CourseViewer.vue';

it.each([
  ['plays the requested section', 2000, 1],
  ['plays nothing if the viewer was closed meanwhile', 500, 0],
])('a course that loads slowly %s', async (_, closedAfter, plays) => {
  vi.useFakeTimers();
  setNavigation({} as any);
  const device = fakeDevice({ 'VideoPlayPlugin.play': () => ({ duration: 1000 }) });
  const data = [
    { title: '第一讲', subSections: [{ id: 7, typeID: 25, title: '例题', url: 'https://media.test/7.mp4' }] },
  ];
  platform.answer(
    'repositories/TrevinCourse/getCourseWeikes',
    () => new Promise((resolve) => setTimeout(() => resolve({ data }), 1000)),
  );
  const app = createApp(CourseViewer, { courseId: 5, weiKeId: 7, record: { type: 85, id: 5 } });
  app.mount(document.createElement('div'));
  setTimeout(() => app.unmount(), closedAfter);
  await vi.advanceTimersByTimeAsync(3000);
  expect(callsOf(device, 'VideoPlayPlugin.play')).toHaveLength(plays);
});
