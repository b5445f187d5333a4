import { effectScope, nextTick, shallowRef } from 'vue';
import { expect, it, vi } from 'vitest';
import { pressBack } from '@/core/navigation';
import { setAppProfile, useAppProfile } from '@/core/profile';
import { callsOf, fakeDevice } from '../../../tests/fakeDevice';
import { useScreenTurn } from './screenTurn';
import { statusText } from './source';

it.each([
  ['https://media.test/lesson.mp4', undefined],
  ['//media.test/lesson.mp4', undefined],
  ['11.3', '课程暂未开始，敬请期待'],
  ['20', '课程已结束，未发布录像'],
  ['39.9', '课程暂未开放，敬请期待'],
  ['49', '转码失败'],
  ['59.2', '转码中，请等待'],
])('maps the source %s to the message %s', (value, text) => expect(statusText(value)).toBe(text));

it('locks an iPhone to landscape in full screen, and back to portrait on exit or unmount', async () => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('iPhone');
  const device = fakeDevice({ 'ScreenOrientationPlugin.lock': () => {} });
  const turns = () => callsOf(device, 'ScreenOrientationPlugin.lock').map(([orientation]) => orientation);
  const video = shallowRef<HTMLVideoElement | null>(null);
  const scope = effectScope();
  scope.run(() => useScreenTurn(video));
  video.value = document.createElement('video');
  await nextTick();

  const fire = (name: string) => video.value!.dispatchEvent(new Event(name));
  window.dispatchEvent(new Event('orientationchange'));
  fire('webkitbeginfullscreen');
  window.dispatchEvent(new Event('orientationchange'));
  fire('webkitendfullscreen');
  window.dispatchEvent(new Event('orientationchange'));
  expect(turns()).toEqual(['landscape', 'landscape', 'portrait']);

  fire('webkitbeginfullscreen');
  scope.stop();
  expect(turns().slice(3)).toEqual(['landscape', 'portrait']);
});

it('on Android, the back key leaves full screen, and is free again even if the player is closed meanwhile', async () => {
  setAppProfile({ ...useAppProfile(), turnsVideos: true });
  const video = shallowRef<HTMLVideoElement | null>(null);
  const exitFullscreen = vi.fn(async () => {});
  Object.assign(document, { fullscreenElement: document.body, exitFullscreen });
  const scope = effectScope();
  scope.run(() => useScreenTurn(video));
  video.value = document.createElement('video');
  await nextTick();
  const enter = () => video.value!.dispatchEvent(new Event('fullscreenchange'));

  enter();
  pressBack();
  pressBack();
  expect(exitFullscreen).toHaveBeenCalledOnce();
  enter();
  scope.stop();
  pressBack();
  expect(exitFullscreen).toHaveBeenCalledOnce();
});
