import { shallowRef } from 'vue';
import { enterClassroom, type Classroom } from '@/kits/pupil';
import { usePage } from '@/ui/frame/usePage';

/** Loads the selected child's classroom, for a screen that needs it before showing anything. */
export function useClassroomPage() {
  const classroom = shallowRef<Classroom>();
  const page = usePage(async (isCurrent) => {
    const entered = await enterClassroom({});
    if (isCurrent()) classroom.value = entered;
  });
  return { classroom, page };
}
