import { shallowRef } from 'vue';
import type { ID } from '@/core/requests';
import { getExam, getExamClasses, isPreparing, type ExamInfo } from '@/features/school/exams/exam';
import { getClassroom, type Classroom } from '@/kits/pupil';
import { usePage } from '@/ui/frame/usePage';

interface Wanted {
  examinationID?: ID;
  /** The pupil whose exam is shown. */
  uid?: ID;
}

interface LoadedExam<Subject> {
  exam: ExamInfo;
  subjects: Subject[];
  classes: Awaited<ReturnType<typeof getExamClasses>>;
}

/**
 * Loads an exam, its subjects and the classes that sit it. The caller supplies
 * `getSubjects`, because teachers and pupils get different data.
 */
export function useExam<Subject>(
  wantedBy: (classroom: Classroom) => Wanted,
  getSubjects: (classroom: Classroom, wanted: Wanted) => Promise<Subject[]>,
) {
  const shown = shallowRef<LoadedExam<Subject>>();
  const page = usePage(async (isCurrent) => {
    const classroom = await getClassroom();
    const wanted = wantedBy(classroom);
    const [exam, subjects, classes] = await Promise.all([
      getExam(classroom, wanted),
      getSubjects(classroom, wanted),
      getExamClasses(classroom, wanted),
    ]);
    if (isCurrent() && exam) shown.value = { exam, subjects, classes };
    return exam !== undefined && !isPreparing(exam);
  });
  return { shown, page };
}
