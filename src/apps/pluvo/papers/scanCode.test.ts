import { expect, it, vi } from 'vitest';
import { useAppProfile } from '@/core/profile';
import { $camera } from '@/device/camera';
import { playedLesson } from '@/features/academy/liveCourse/work/courseWork';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { platform } from '../../../../tests/platform';
import { scanCode } from './scanCode';

const review = { id: 70, url: 'https://a.test/whole.mp4' };

it.each([
  ['a recorded lesson', { rtype: 47, courseCatalog: { courseCatalogID: 7, name: '函数', review } }, ['main.video']],
  ['a paper', { rtype: 7, diagnosis: { examID: 5 } }, ['main.do', { examID: 5, sceneID: 135 }]],
  ['a lesson without its recording', { rtype: 47, courseCatalog: { id: 7, review: null } }, undefined],
  ['nothing known', null, undefined],
])('opens or rejects a code for %s', async (_, data, place) => {
  useAppProfile().pupil.current = () => ({ uid: 1, isBuyCourse: 1 });
  vi.spyOn($camera, 'scan').mockResolvedValue('printed');
  platform.answer('selvo/scan/examTraining', { data });
  playedLesson.value = undefined;
  const go = fakeNavigation();
  await scanCode();
  expect(go.mock.calls).toEqual(place ? [place] : []);
  if (place?.[0] === 'main.video') expect(playedLesson.value).toMatchObject({ id: 7, name: '函数', review });
});
