import type { ID } from '@/core/requests';

const day = 86_400_000;

/** How far back the list reaches; the first one is no limit. */
export const periods = [
  { name: '全部', days: 0 }, { name: '近7天', days: 7 }, { name: '近15天', days: 15 }, { name: '近一个月', days: 30 }, { name: '近三个月', days: 90 },
];

/** Where a question was got wrong, with the platform's numbers. */
export const sources = [
  { name: '作业', scene: 1 }, { name: '班测', scene: 2 }, { name: '校级考试', scene: 5 }, { name: '堂练', scene: 4 }, { name: '其他', scene: -1 },
];

export interface Filter {
  /** The place of the chosen period. */
  period: number;
  /** The scenes of the chosen sources; none stands for all. */
  scenes: number[];
}

export const noFilter = (): Filter => ({ period: 0, scenes: [] });

export const isFiltered = ({ period, scenes }: Filter) => period > 0 || scenes.length > 0;

/** Lists of numbers reach the platform with a comma behind each. */
export const joined = (ids: ID[]) => ids.map((one) => `${one},`).join('');

/** The filter as the platform reads it: whole days up to and with today, and the sources in their order. */
export function filterParams({ period, scenes }: Filter, now = new Date()) {
  const { days } = periods[period]!;
  const end = new Date(now.getFullYear(), now.getMonth(), now.getDate() + 1).getTime();
  return {
    ...(days && { begin: end - days * day, end }),
    ...(scenes.length && { sceneID: joined(sources.map(({ scene }) => scene).filter((scene) => scenes.includes(scene))) }),
  };
}
