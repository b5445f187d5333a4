import { computed, reactive, ref, shallowRef, watch } from 'vue';
import { sameId, type ID } from '@/core/requests';
import type { Option } from '@/ui/choices/chooseOption';

export const allSubjects: Option = { id: 'all', name: '全部学科' };

/** Narrows a list to a class, and to one of the subjects that this class's records have told of. `ClassFilter` shows it. */
export function useClassFilter() {
  const classes = shallowRef<Option[]>([]);
  const classID = ref<ID>();
  const subjectID = ref<ID>(allSubjects.id);
  watch(classID, () => { subjectID.value = allSubjects.id; }, { flush: 'sync' });

  /** By class; those of a list of no class have a place as well. */
  const known = reactive<Record<ID, Option[]>>({});
  const subjectsOf = (id?: ID) => known[id ?? 'none'] ?? [];

  function learn(id: ID | undefined, subjects: Option[]) {
    known[id ?? 'none'] = [...subjectsOf(id), ...subjects.filter((one) => !subjectsOf(id).some((other) => sameId(one.id, other.id)))];
  }

  return reactive({
    classes,
    classID,
    subjectID,
    subjects: computed(() => [allSubjects, ...subjectsOf(classID.value)]),
    /** As the platforms are asked for it: nothing stands for all. */
    subject: computed(() => (subjectID.value === allSubjects.id ? undefined : subjectID.value)),
    subjectsOf,
    learn,
  });
}
