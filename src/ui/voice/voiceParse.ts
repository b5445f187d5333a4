import { h, render } from 'vue';
import VoicePlay from './VoicePlay.vue';

/** Replaces the recordings under `root` with voice bubbles. Audio with `controls`, such as a listening exercise, is a recording only if it has a `duration`. Returns a function that unmounts them. */
export function voiceParse(root: Element) {
  const places = [...root.querySelectorAll('audio[duration], audio:not([controls])')].map((tag) => {
    const place = document.createElement('span');
    place.className = 'voice-content';
    render(
      h(VoicePlay, { src: tag.getAttribute('src') ?? undefined, duration: tag.getAttribute('duration') ?? undefined }),
      place,
    );
    tag.replaceWith(place);
    return place;
  });
  return () => places.forEach((place) => render(null, place));
}
