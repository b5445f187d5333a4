import type { ID } from '@/core/requests';

const day = 86_400_000;

export interface Period {
  name: string;
  /** 0: no limit. */
  days: number;
}

/** How far back the list reaches; the first one is no limit. */
export const periods: Period[] = [
  { name: '全部', days: 0 }, { name: '近7天', days: 7 }, { name: '近15天', days: 15 }, { name: '近一个月', days: 30 }, { name: '近三个月', days: 90 },
];

export interface Source {
  name: string;
  scene: number;
}

/** Where a question was got wrong, with the platform's numbers. */
export const sources: Source[] = [
  { name: '作业', scene: 1 }, { name: '班测', scene: 2 }, { name: '校级考试', scene: 5 }, { name: '堂练', scene: 4 }, { name: '其他', scene: -1 },
];

export interface Filter {
  /** How far back it reaches; 0 is no limit. */
  days: number;
  /** The scenes of the chosen sources; none stands for all. */
  scenes: number[];
}

export const noFilter = (): Filter => ({ days: 0, scenes: [] });

export const isFiltered = ({ days, scenes }: Filter) => days > 0 || scenes.length > 0;

/** Lists of numbers reach the platform with a comma behind each. */
export const joined = (ids: ID[]) => ids.map((one) => `${one},`).join('');

/** The filter as the platform reads it: whole days up to and with today, and the sources in their order. */
export function filterParams({ days, scenes }: Filter, now = new Date()) {
  const end = new Date(now.getFullYear(), now.getMonth(), now.getDate() + 1).getTime();
  return {
    ...(days && { begin: end - days * day, end }),
    ...(scenes.length && { sceneID: joined(sources.map(({ scene }) => scene).filter((scene) => scenes.includes(scene))) }),
  };
}
