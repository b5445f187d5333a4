import { ref, shallowRef } from 'vue';
import { onScreenEnter, onScreenLeave } from '@/core/navigation';
import { usePolling } from '@/core/polling';
import { usePrompt } from '@/core/prompt';
import { usePage } from '@/ui/frame/usePage';
import { getSchedule, type Course } from './api';

const pause = 5000;

/** The newest states of the lessons that are shown. */
export const withStates = (shown: Course[], fresh: Course[]): Course[] => shown.map((course, index) => ({
  ...course,
  plans: course.plans.map((plan, place) => ({ ...plan, liveRoomStatus: fresh[index]?.plans[place]?.liveRoomStatus ?? plan.liveRoomStatus })),
}));

/** The live lessons of one day, whose states are asked for again and again while they are in sight. */
export function useTimetable() {
  const day = ref(new Date().setHours(0, 0, 0, 0));
  const courses = shallowRef<Course[]>([]);
  let wanted = day.value;

  const states = usePolling({
    every: pause,
    ask: () => getSchedule(day.value),
    take: (fresh) => {
      courses.value = withStates(courses.value, fresh);
    },
  });

  const page = usePage(async (isCurrent) => {
    const asked = wanted;
    const found = await getSchedule(asked);
    if (!isCurrent()) return;
    // The date changes with its lessons, never before them.
    day.value = asked;
    courses.value = found;
    return found.length > 0;
  });

  onScreenEnter(states.start);
  onScreenLeave(states.stop);

  async function show(chosen: number) {
    wanted = chosen;
    states.stop();
    await usePrompt().loading.during(page.reload());
    states.start();
  }

  return { day, courses, page, show };
}
