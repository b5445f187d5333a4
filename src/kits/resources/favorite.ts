import { computed, reactive, ref } from 'vue';
import { useAppProfile } from '@/core/profile';
import { usePrompt } from '@/core/prompt';
import { showFailure } from '@/core/requests';
import type { ResourceRecord } from './types';

/** Returns the name of the record's favourite flag, which the platforms spell in two ways. */
const fieldOf = (record: ResourceRecord) =>
  record.isfavorite === undefined && record.isFavorite !== undefined ? 'isFavorite' : 'isfavorite';

/**
 * Returns a resource's favourite state and a function that toggles it on the server. Toggling
 * also updates `studyTask`, the study task that contains the resource.
 */
export function useFavorite(resource: ResourceRecord, studyTask?: ResourceRecord) {
  const record = reactive(resource);
  const task = studyTask && reactive(studyTask);
  const isBusy = ref(false);
  const isFavorite = computed(() => Boolean(Number(record[fieldOf(record)])));

  async function toggle() {
    if (isBusy.value) return;
    isBusy.value = true;
    const wasFavorite = isFavorite.value;
    try {
      const request = await useAppProfile().resourceService();
      const { msg } = await request.jsonp('resource/favorite', {
        type: record.type,
        id: record.id,
        action: wasFavorite ? 2 : 1,
      });
      record[fieldOf(record)] = Number(!wasFavorite);
      if (task) task.isFavorite = Number(!wasFavorite);
      if (msg) usePrompt().showTip(msg);
    } catch (error) {
      showFailure(error);
    } finally {
      isBusy.value = false;
    }
  }

  return { isFavorite, isBusy, toggle };
}
