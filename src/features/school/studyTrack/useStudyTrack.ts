import { computed, reactive, ref, watch } from 'vue';
import type { RequestOptions } from '@/core/requests';
import { RequestFailure } from '@/core/requests';
import { deviceStore } from '@/core/storage';
import type { TrackSelection } from './api';
import { changesDaily } from './periods';
import { sectionLoaders, type Track } from './sections';

const keyOf = ({ classroom, classID, subjectID, period }: TrackSelection) =>
  [classroom.uid, classID, subjectID, period.date].join();

/** Cached figures from the last visit and the start of their period, shown while the current ones load. */
const lastTracks = deviceStore<Track & { begin: number }>('studyTracks', { isCache: true });
const keptAs = ({ classroom, classID, subjectID, period }: TrackSelection) =>
  [classroom.uid, classID, subjectID, period.name].join();

/**
 * Loads the study track's sections for the selected pupil, class, subject and period. Sections load one after another
 * as they come into view. Data is cached per selection, so that switching back shows it at once.
 */
export function useStudyTrack(selection: () => TrackSelection | undefined, options: RequestOptions) {
  const tracks = reactive(new Map<string, Track>());
  const wanted = ref<number[]>([]);
  /**
   * Creates the state of one loading pass over the sections. Each restart gets a new
   * object, so that a late reply from an earlier pass cannot affect it.
   */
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
    void lastTracks.get(keptAs(asked)).then((last) => {
      if (changesDaily(asked.period) && last?.begin !== asked.period.date) return;
      Object.assign(track, { ...last, ...track });
    });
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
      void lastTracks.set(keptAs(asked), { ...shown, begin: asked.period.date });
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

  /** Call when a section scrolls into view: loads it and the sections before it. */
  function see(index: number) {
    wanted.value = sectionLoaders
      .map((_, section) => section)
      .filter((section) => section <= index || wanted.value.includes(section));
    void loadNext();
  }

  /** Call when only this section is shown: loads it without waiting for the others. */
  function show(index: number) {
    wanted.value = [index];
    pass.value = newPass(pass.value.done);
    void loadNext();
  }

  const hasFailed = (index: number) => pass.value.failed === index;

  watch(() => {
    const current = selection();
    return current && keyOf(current);
  }, refresh);

  return { track, see, show, refresh, hasFailed, retry: loadNext };
}
