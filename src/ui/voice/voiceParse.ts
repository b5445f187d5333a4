import { h, render } from 'vue';
import VoicePlay from './VoicePlay.vue';

/** Replaces the `<audio duration>` elements under `root` with voice bubbles. Returns a function that unmounts them. */
export function voiceParse(root: Element) {
  const places = [...root.querySelectorAll('audio[duration]')].map((tag) => {
    const place = document.createElement('span');
    place.className = 'voice-content';
    render(h(VoicePlay, { src: tag.getAttribute('src') ?? undefined, duration: tag.getAttribute('duration')! }), place);
    tag.replaceWith(place);
    return place;
  });
  return () => places.forEach((place) => render(null, place));
}
