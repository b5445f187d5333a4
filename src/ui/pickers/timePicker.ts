import { useOverlays } from '@/core/overlays';

/**
 * Asks for a day up to today and a time on the half hour; resolves with the moment
 * in milliseconds, or with nothing when the parent turns away. `currentDate` is the
 * local midnight of the day chosen at first.
 */
export const $timePicker = (currentDate: number, title?: string): Promise<number | undefined> =>
  useOverlays().open(() => import('./TimePicker.vue'), { day: currentDate, title });
