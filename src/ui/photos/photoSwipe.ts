import type { Directive } from 'vue';
import { BackPriority } from '@/core/navigation';
import { useOverlays } from '@/core/overlays';

/** Shows pictures over the whole screen, to swipe and to zoom. Resolves when it is closed. */
export const showPhotos = (photos: string[], index = 0, backPriority: number = BackPriority.photoViewer, isOpaque = false) =>
  useOverlays().open(() => import('./PhotoViewer.vue'), { photos, index, isOpaque }, backPriority, 'photo');

function openTapped(event: Event) {
  const root = event.currentTarget as Element;
  const pictures: Element[] = root.matches('img') ? [root] : [...root.querySelectorAll('img')];
  const index = pictures.indexOf(event.target as Element);
  if (index < 0) return;
  event.stopPropagation();
  event.preventDefault();
  void showPhotos(pictures.map((picture) => picture.getAttribute('src')!), index);
}

/** On a picture, or on an element that holds some: a tap on one shows them all large. */
export const vPhotoSwipe: Directive<HTMLElement, void> = {
  mounted: (element) => element.addEventListener('click', openTapped),
};
