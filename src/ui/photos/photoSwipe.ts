import type { Directive } from 'vue';
import { useOverlays } from '@/core/overlays';

/** Opens the full-screen photo viewer, with swipe and zoom. Resolves when it is closed. */
export const showPhotos = (photos: string[], index = 0, isOpaque = false) =>
  useOverlays().open(() => import('./PhotoViewer.vue'), { photos, index, isOpaque }, 'photo');

/** Matches images that the viewer can show. Pasted texts may contain others, which have lost their address. */
const hasAddress = 'img[src]:not([src=""])';

function openTapped(event: Event) {
  const root = event.currentTarget as Element;
  const pictures: Element[] = root.matches(hasAddress) ? [root] : [...root.querySelectorAll(hasAddress)];
  const index = pictures.indexOf(event.target as Element);
  if (index < 0) return;
  event.stopPropagation();
  event.preventDefault();
  void showPhotos(
    pictures.map((picture) => picture.getAttribute('src')!),
    index,
  );
}

/** Directive for an image or a container of images: a tap opens them all in the photo viewer. */
export const vPhotoSwipe: Directive<HTMLElement, void> = {
  mounted: (element) => element.addEventListener('click', openTapped),
};
