import { computed, reactive, ref, shallowRef, watch } from 'vue';
import { sameId, type ID } from '@/core/requests';
import type { Option } from '@/ui/choices/chooseOption';

export const allSubjects: Option = { id: 'all', name: '全部学科' };

/**
 * Holds a list's filter by class and subject, which `ClassFilter` renders. The subjects on offer
 * are those that the caller has passed to `learn` for the selected class.
 */
export function useClassFilter() {
  const classes = shallowRef<Option[]>([]);
  const classID = ref<ID>();
  const subjectID = ref<ID>(allSubjects.id);
  watch(
    classID,
    () => {
      subjectID.value = allSubjects.id;
    },
    { flush: 'sync' },
  );

  /** Subjects by class id. */
  const known = reactive<Record<ID, Option[]>>({});
  const subjectsOf = (id: ID = '') => known[id] ?? [];

  function learn(id: ID, subjects: Option[]) {
    known[id] = [
      ...subjectsOf(id),
      ...subjects.filter((one) => !subjectsOf(id).some((other) => sameId(one.id, other.id))),
    ];
  }

  return reactive({
    classes,
    classID,
    subjectID,
    subjects: computed(() => [allSubjects, ...subjectsOf(classID.value)]),
    /** The subject as a request parameter: undefined means all subjects. */
    subject: computed(() => (subjectID.value === allSubjects.id ? undefined : subjectID.value)),
    subjectsOf,
    learn,
  });
}
