import { useOverlays } from '@/core/overlays';

/**
 * Lets the user pick a day up to today and a time in half-hour steps. Resolves with the timestamp in milliseconds, or with
 * undefined if the user cancels. `currentDate` is the local midnight of the initially selected day.
 */
export const $timePicker = (currentDate: number, title?: string): Promise<number | undefined> =>
  useOverlays().open(() => import('./TimePicker.vue'), { day: currentDate, title });
