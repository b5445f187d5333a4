import { expect, it, vi } from 'vitest';
import { createApp, h, nextTick, ref } from 'vue';
import DefaultImage from './DefaultImage.vue';
import { useLoadedPicture } from './preLoader';

it.each([
  [{ src: '/a.png', fallbackImage: '/b.png' }, ['/a.png', '/b.png', '/default.png', '/default.png']],
  [{ src: '/a.png' }, ['/a.png', '/default.png', '/default.png']],
  [{ src: null }, ['/default.png', '/default.png']],
])('shows what is left when pictures break: %o', async (props, expected) => {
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

it('shows an address once it has loaded, unless another one was asked for meanwhile', async () => {
  const images: { src: string; onload: () => void; onerror: () => void }[] = [];
  vi.stubGlobal('Image', function Image(this: any) {
    images.push(this);
  });
  const source = ref('/first.jpg');
  const shown = useLoadedPicture(() => source.value, '/placeholder.jpg');
  source.value = '/second.jpg';
  await nextTick();
  expect(shown.value).toBe('/placeholder.jpg');
  images[1]!.onload();
  images[0]!.onload();
  await nextTick();
  expect(shown.value).toBe('/second.jpg');
  source.value = '/broken.jpg';
  await nextTick();
  images[2]!.onerror();
  await nextTick();
  expect(shown.value).toBe('/placeholder.jpg');
  vi.unstubAllGlobals();
});
