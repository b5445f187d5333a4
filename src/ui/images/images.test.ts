import { expect, it } from 'vitest';
import { createApp, h, nextTick } from 'vue';
import DefaultImage from './DefaultImage.vue';

it.each([
  [{ src: '/a.png', fallbackImage: '/b.png' }, ['/a.png', '/b.png', '/default.png', '/default.png']],
  [{ src: '/a.png' }, ['/a.png', '/default.png', '/default.png']],
  [{ src: null }, ['/default.png', '/default.png']],
])('falls back to the next image when one fails: %o', async (props, expected) => {
  const root = document.createElement('div');
  createApp(() => h(DefaultImage, { ...props, defaultImage: '/default.png' })).mount(root);
  const shown: (string | null)[] = [];
  while (shown.length < expected.length) {
    shown.push(root.querySelector('img')!.getAttribute('src'));
    root.querySelector('img')!.dispatchEvent(new Event('error'));
    await nextTick();
  }
  expect(shown).toEqual(expected);
});
