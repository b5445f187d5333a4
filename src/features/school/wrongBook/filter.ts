import type { ID } from '@/core/requests';

const day = 86_400_000;

export interface Period {
  name: string;
  /** Number of days that the period goes back; 0 means no limit. */
  days: number;
}

/** Options of the time filter; the first means no limit. */
export const periods: Period[] = [
  { name: '全部', days: 0 },
  { name: '近7天', days: 7 },
  { name: '近15天', days: 15 },
  { name: '近一个月', days: 30 },
  { name: '近三个月', days: 90 },
];

export interface Source {
  name: string;
  scene: number;
}

/** Options of the filter by source (where the question was answered). `scene` is the platform's `sceneID`. */
export const sources: Source[] = [
  { name: '作业', scene: 1 },
  { name: '班测', scene: 2 },
  { name: '校级考试', scene: 5 },
  { name: '堂练', scene: 4 },
  { name: '其他', scene: -1 },
];

export interface Filter {
  /** Number of days that the list goes back; 0 means no limit. */
  days: number;
  /** Scene ids of the chosen sources; empty means all. */
  scenes: number[];
}

export const noFilter = (): Filter => ({ days: 0, scenes: [] });

export const isFiltered = ({ days, scenes }: Filter) => days > 0 || scenes.length > 0;

/** Joins ids as the platform expects them, with a comma after each, including the last. */
export const joined = (ids: ID[]) => ids.map((one) => `${one},`).join('');

/**
 * Converts the filter to request parameters. The time range covers whole days,
 * including today. The scene ids are sent in the order of `sources`.
 */
export function filterParams({ days, scenes }: Filter, now = new Date()) {
  const end = new Date(now.getFullYear(), now.getMonth(), now.getDate() + 1).getTime();
  return {
    ...(days && { begin: end - days * day, end }),
    ...(scenes.length && {
      sceneID: joined(sources.map(({ scene }) => scene).filter((scene) => scenes.includes(scene))),
    }),
  };
}
