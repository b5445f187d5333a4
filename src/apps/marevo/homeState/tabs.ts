import { BookMarked, GraduationCap, Sprout, UserRound } from '@lucide/vue';
import type { Component } from 'vue';
import { appConf } from '@/core/config/appConf';
import type { ChildRecord } from '@/core/session';

export type TabName = 'bvTab' | 'svTab' | 'growTab' | 'meTab';

export interface HomeTab {
  name: TabName;
  title: string;
  icon: Component;
}

const classroom: HomeTab = { name: 'bvTab', title: '家校共育', icon: GraduationCap };
const courseCentre: HomeTab = { name: 'svTab', title: '课程中心', icon: BookMarked };
const growth: HomeTab = { name: 'growTab', title: '成长档案', icon: Sprout };
const me: HomeTab = { name: 'meTab', title: '我', icon: UserRound };

/** Returns home's tabs. The classroom tab needs a child with a classroom account; the course centre is enabled in the settings. */
export const tabsFor = (child?: ChildRecord): HomeTab[] => [
  ...(child?.bvinfo ? [classroom] : []),
  ...(appConf.courseCentre ? [courseCentre] : []),
  growth,
  me,
];

/** Returns the tab that home opens on: the last one used if this child has it, otherwise the first. */
export function tabFor(child?: ChildRecord, last?: TabName): TabName {
  if (!child) return 'meTab';
  const tabs = tabsFor(child);
  return (tabs.find(({ name }) => name === last) ?? tabs[0]!).name;
}
