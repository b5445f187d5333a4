import { computed, shallowRef } from 'vue';
import { sameId, type ID } from '@/core/requests';
import { pupil } from '@/kits/pupil';
import { chooseOption } from '@/ui/choices/chooseOption';

const types = [
  { id: 1, name: '小学' },
  { id: 2, name: '初中' },
  { id: 3, name: '高中' },
];

/**
 * The school stage that the user picked (`id`), and the uid of the pupil that it
 * was picked for (`by`). It is ignored for any other pupil.
 */
const chosen = shallowRef<{ by?: ID; id: number }>();

/** The school stage (primary, junior or senior) whose tests are shown. It is the pupil's own until the user picks another. */
export const schoolType = computed(() => {
  const id = chosen.value && sameId(chosen.value.by, pupil.uid) ? chosen.value.id : pupil.record?.schoolTypeID;
  return { id, name: types.find((type) => type.id === id)?.name ?? '' };
});

export async function chooseSchoolType() {
  const choice = await chooseOption('选择学段', types, schoolType.value.id);
  if (choice) chosen.value = { by: pupil.uid, id: choice.id };
}
