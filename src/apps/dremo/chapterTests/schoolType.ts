import { computed, shallowRef } from 'vue';
import { sameId, type ID } from '@/core/requests';
import { pupil } from '@/kits/pupil';
import { chooseOption } from '@/ui/choices/chooseOption';

const types = [{ id: 1, name: '小学' }, { id: 2, name: '初中' }, { id: 3, name: '高中' }];

/** The chosen school stage. It applies only to the account (`by`) that chose it. */
const chosen = shallowRef<{ by?: ID; id: number }>();

/** The kind of school whose tests are shown: the pupil's own until another one is chosen. */
export const schoolType = computed(() => {
  const id = chosen.value && sameId(chosen.value.by, pupil.uid) ? chosen.value.id : pupil.record?.schoolTypeID;
  return { id, name: types.find((type) => type.id === id)?.name ?? '' };
});

export async function chooseSchoolType() {
  const choice = await chooseOption('选择学段', types, schoolType.value.id);
  if (choice) chosen.value = { by: pupil.uid, id: choice.id };
}
