import { computed, onScopeDispose, shallowRef } from 'vue';
import { convertProxyUrl } from '@/device/plugins/webviewRefererProxy';

/** Id of the clip being played. The whole app shares one audio element, so only one clip plays at a time. */
const playing = shallowRef<symbol>();
let audio: HTMLAudioElement | undefined;

function player() {
  if (audio) return audio;
  audio = new Audio();
  const end = () => {
    if (audio!.ended || audio!.error || audio!.paused) playing.value = undefined;
  };
  for (const event of ['ended', 'error', 'pause']) audio.addEventListener(event, end);
  return audio;
}

export function stopVoices() {
  playing.value = undefined;
  audio?.pause();
}

/** Controls one voice clip: `toggle` plays it from the start, or stops it. */
export function useVoice(source: () => string | undefined) {
  const own = Symbol('voice');
  const isPlaying = computed(() => playing.value === own);

  function toggle() {
    const wasPlaying = isPlaying.value;
    stopVoices();
    const address = source();
    if (wasPlaying || !address) return;
    const element = player();
    element.src = convertProxyUrl(address);
    playing.value = own;
    element.play().catch(({ name }) => {
      // Ignore `AbortError`: it is caused by a later tap, which has already updated `playing`.
      if (name !== 'AbortError' && isPlaying.value) playing.value = undefined;
    });
  }

  onScopeDispose(() => {
    if (isPlaying.value) stopVoices();
  });

  return { isPlaying, toggle };
}
