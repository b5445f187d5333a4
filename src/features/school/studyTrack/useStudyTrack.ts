import { computed, reactive, ref, watch } from 'vue';
import type { RequestOptions } from '@/core/requests';
import { RequestFailure } from '@/core/requests';
import { deviceStore } from '@/core/storage';
import type { TrackSelection } from './api';
import { sectionLoaders, type Track } from './sections';

const keyOf = ({ classroom, classID, subjectID, period }: TrackSelection) => [classroom.uid, classID, subjectID, period.date].join();

/** Shown while today's figures load. */
const lastTracks = deviceStore<Track>('studyTracks', { isCache: true });
const keptAs = ({ classroom, classID, subjectID, period }: TrackSelection) => [classroom.uid, classID, subjectID, period.name].join();

/**
 * Loads the sections of the selection one after another, as far as they have been
 * seen. What was loaded for a selection is kept and shown again at once.
 */
export function useStudyTrack(selection: () => TrackSelection | undefined, options: RequestOptions) {
  const tracks = reactive(new Map<string, Track>());
  const wanted = ref<number[]>([]);
  /** One pass through the sections. An answer that comes after the next start moves only its own pass. */
  const newPass = (done: number[] = []) => ({ done, isBusy: false, failed: undefined as number | undefined });
  const pass = ref(newPass());

  const track = computed<Track>(() => {
    const current = selection();
    return (current && tracks.get(keyOf(current))) ?? {};
  });

  function trackOf(asked: TrackSelection) {
    const key = keyOf(asked);
    const known = tracks.get(key);
    if (known) return known;
    tracks.set(key, {});
    const track = tracks.get(key)!;
    void lastTracks.get(keptAs(asked)).then((last) => Object.assign(track, { ...last, ...track }));
    return track;
  }

  async function loadNext(): Promise<void> {
    const current = pass.value;
    const asked = selection();
    const section = wanted.value.find((one) => !current.done.includes(one));
    if (!asked || current.isBusy || section === undefined) return;
    current.isBusy = true;
    current.failed = undefined;
    try {
      const shown = trackOf(asked);
      await sectionLoaders[section]!(asked, shown, options);
      void lastTracks.set(keptAs(asked), shown);
      current.done.push(section);
    } catch (error) {
      current.failed = section;
      if (!(error instanceof RequestFailure)) throw error;
    } finally {
      current.isBusy = false;
    }
    if (current === pass.value && current.failed === undefined) await loadNext();
  }

  function refresh() {
    pass.value = newPass();
    return loadNext();
  }

  /** A section has come into view: it and those before it are wanted. */
  function see(index: number) {
    wanted.value = sectionLoaders.map((_, section) => section).filter((section) => section <= index || wanted.value.includes(section));
    void loadNext();
  }

  /** Only this section shows: it waits for no other one. */
  function show(index: number) {
    wanted.value = [index];
    pass.value = newPass(pass.value.done);
    void loadNext();
  }

  const hasFailed = (index: number) => pass.value.failed === index;

  watch(() => { const current = selection(); return current && keyOf(current); }, refresh);

  return { track, see, show, refresh, hasFailed, retry: loadNext };
}
