import { useOverlays } from '@/core/overlays';

export interface DateLimits {
  /** Earliest selectable day, as a timestamp in ms. Defaults to ten years before today. */
  min?: number;
  max?: number;
}

/** Lets the user pick a day. Resolves with its local midnight in milliseconds, or with undefined if the user cancels. */
export function pickDate(title: string, chosen?: number, { min, max }: DateLimits = {}) {
  const today = new Date();
  const inYears = (years: number) => new Date(today.getFullYear() + years, today.getMonth(), today.getDate()).getTime();
  const limits = { min: min ?? inYears(-10), max: max ?? inYears(10) };
  const day = Math.min(Math.max(chosen ?? today.getTime(), limits.min), limits.max);
  return useOverlays().openSheet(() => import('./DateSheet.vue'), { title, day, ...limits });
}
