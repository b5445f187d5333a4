import { computed, ref } from 'vue';
import type { ID } from '@/core/requests';
import { pupil } from '@/kits/pupil';

/**
 * The school stage that the user picked, and the `uid` of the pupil that it was
 * picked for. It is ignored while another pupil is selected.
 */
const chosen = ref<{ stage: number; uid?: ID }>();

export const stages = [
  { id: 1, name: '小学' },
  { id: 2, name: '初中' },
  { id: 3, name: '高中' },
];

/** The school stage whose textbooks and lessons are shown: the pupil's own until another one is chosen. */
export const schoolStage = computed({
  get: () => (chosen.value && chosen.value.uid === pupil.uid ? chosen.value.stage : pupil.record?.schoolTypeID),
  set(stage) {
    chosen.value = stage === undefined ? undefined : { stage, uid: pupil.uid };
  },
});
