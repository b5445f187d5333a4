import { onWatcherCleanup, shallowRef, watchEffect, type Ref } from 'vue';

/** Loads a picture outside the page; rejects when it cannot be shown. */
export function preLoader(address: string): Promise<void> {
  return new Promise((resolve, reject) => {
    const image = new Image();
    image.onload = () => resolve();
    image.onerror = () => reject(new Error('The picture cannot be loaded'));
    image.src = address;
  });
}

/**
 * The address to show where only an address can be given, as for a video's poster:
 * the placeholder until the picture has loaded, and when it fails.
 */
export function useLoadedPicture(source: () => string | undefined, placeholder: string): Readonly<Ref<string>> {
  const shown = shallowRef(placeholder);
  watchEffect(() => {
    const address = source();
    let isCurrent = true;
    onWatcherCleanup(() => {
      isCurrent = false;
    });
    shown.value = placeholder;
    if (address) preLoader(address).then(() => isCurrent && (shown.value = address), () => {});
  });
  return shown;
}
