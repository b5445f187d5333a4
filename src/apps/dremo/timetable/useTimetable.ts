import { ref, shallowRef } from 'vue';
import { onLongAbsence, onScreenEnter, onScreenLeave } from '@/core/navigation';
import { usePolling } from '@/core/polling';
import { usePrompt } from '@/core/prompt';
import { usePage } from '@/ui/frame/usePage';
import { getSchedule, hasRoom, type Course } from './api';

const pause = 5000;

/**
 * Returns the displayed courses with the live statuses from `fresh`, and with the rooms that have
 * opened, so that a pupil who has been waiting can enter.
 */
export const withStates = (shown: Course[], fresh: Course[]): Course[] =>
  shown.map((course, index) => {
    const now = fresh[index];
    return {
      ...course,
      live: now?.courseName === course.courseName && hasRoom(now) ? now.live : course.live,
      plans: course.plans.map((plan, place) => ({
        ...plan,
        liveRoomStatus: now?.plans[place]?.liveRoomStatus ?? plan.liveRoomStatus,
      })),
    };
  });

const today = () => new Date().setHours(0, 0, 0, 0);

/** Loads one day's live lessons, and polls their status while the screen is visible. */
export function useTimetable() {
  const day = ref(today());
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
    // Change the displayed date only after its lessons have loaded, so that the date and the lessons always match.
    day.value = asked;
    courses.value = found;
    return found.length > 0;
  });

  onScreenEnter(states.start);
  onScreenLeave(states.stop);

  async function load(chosen: number) {
    wanted = chosen;
    states.stop();
    await page.reload();
    states.start();
  }

  const show = (chosen: number) => usePrompt().loading.during(load(chosen));

  // If the pupil comes back the next morning, show the new day, unless the day that they have just chosen is loading.
  onLongAbsence(() => {
    const isChoiceLoading = page.isLoading && wanted >= today();
    if (day.value < today() && !isChoiceLoading) void load(today());
  });

  /** Stops polling while the pupil is in a lesson's room, which `open` opens in another app. */
  async function enterRoom(open: () => Promise<void>) {
    states.stop();
    document.addEventListener('resume', states.start, { once: true });
    try {
      await open();
    } catch (error) {
      document.removeEventListener('resume', states.start);
      states.start();
      throw error;
    }
  }

  return { day, courses, page, states, show, enterRoom };
}
