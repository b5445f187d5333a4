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
 * `resource` is a getter, because a list that is reloaded replaces its records.
 */
export function useFavorite(resource: () => ResourceRecord, studyTask?: ResourceRecord) {
  const record = computed(() => reactive(resource()));
  const task = studyTask && reactive(studyTask);
  const isBusy = ref(false);
  const isFavorite = computed(() => Boolean(Number(record.value[fieldOf(record.value)])));

  async function toggle() {
    if (isBusy.value) return;
    isBusy.value = true;
    const wasFavorite = isFavorite.value;
    try {
      const request = await useAppProfile().resourceService();
      const { msg } = await request.jsonp('resource/favorite', {
        type: record.value.type,
        id: record.value.id,
        action: wasFavorite ? 2 : 1,
      });
      record.value[fieldOf(record.value)] = Number(!wasFavorite);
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
