import { computed, onScopeDispose, shallowRef } from 'vue';
import { convertProxyUrl } from '@/device/plugins/webviewRefererProxy';

/** One clip plays at a time, through one element for the whole app. */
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

/** Silences every voice clip. */
export function stopVoices() {
  playing.value = undefined;
  audio?.pause();
}

/** Plays a voice clip from its start, or silences it. */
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
      // An abort comes from the next tap, which has decided already.
      if (name !== 'AbortError' && isPlaying.value) playing.value = undefined;
    });
  }

  onScopeDispose(() => {
    if (isPlaying.value) stopVoices();
  });

  return { isPlaying, toggle };
}
