import { shallowRef } from 'vue';
import { getClassroom, type Classroom } from '@/kits/pupil';
import { usePage } from '@/ui/frame/usePage';

/** Loads the selected child's `Classroom` for a screen that can't show anything without it. Returns it with the loading state (`page`). */
export function useClassroomPage() {
  const classroom = shallowRef<Classroom>();
  const page = usePage(async (isCurrent) => {
    const entered = await getClassroom({});
    if (isCurrent()) classroom.value = entered;
  });
  return { classroom, page };
}
