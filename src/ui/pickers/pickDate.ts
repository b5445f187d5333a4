import { useOverlays } from '@/core/overlays';

export interface DateLimits {
  /** Absent: ten years from today. */
  min?: number;
  max?: number;
}

/** Asks for a day; resolves with its local midnight in milliseconds, or with nothing when the parent turns away. */
export function pickDate(title: string, chosen?: number, { min, max }: DateLimits = {}) {
  const today = new Date();
  const inYears = (years: number) => new Date(today.getFullYear() + years, today.getMonth(), today.getDate()).getTime();
  const limits = { min: min ?? inYears(-10), max: max ?? inYears(10) };
  const day = Math.min(Math.max(chosen ?? today.getTime(), limits.min), limits.max);
  return useOverlays().openSheet(() => import('./DateSheet.vue'), { title, day, ...limits });
}
