import { shallowRef } from 'vue';
import { enterClassroom, type Classroom } from '@/kits/pupil';
import { usePage } from '@/ui/frame/usePage';

/** For a screen that needs the selected child's classroom before anything else. */
export function useClassroomPage() {
  const classroom = shallowRef<Classroom>();
  const page = usePage(async (isCurrent) => {
    const entered = await enterClassroom({});
    if (isCurrent()) classroom.value = entered;
  });
  return { classroom, page };
}
