import { BookOpen, MessagesSquare, Target, UserRound } from '@lucide/vue';
import { ref, type Component } from 'vue';
import { SchoolStage } from '@/core/session';
import { serviceManager } from '@/core/storage/serviceManager';
import { stageNames } from '@/kits/people/schooling/stages';
import { pupil } from '@/kits/pupil';

export type TabName = 'study' | 'points' | 'tutor' | 'me';

/** The current home tab, remembered until the app is closed. */
export const shownTab = ref<TabName>('study');
/** The tab to return to from the tutor tab. */
export const tabBefore = ref<TabName>('study');
serviceManager.addService({
  clearCache() {
    shownTab.value = 'study';
  },
});

const stage = () => pupil.record?.schoolTypeID ?? 0;

export const isPrimary = () => stage() === SchoolStage.primary;
export const stageName = () => stageNames[stage()] ?? '';

/** Returns the home tabs. For junior and senior pupils, the study tab is named after the entrance exam that they prepare for. */
export function homeTabs(): { name: TabName; title: string; icon: Component }[] {
  const course = stage() === SchoolStage.junior ? '中考课程' : '高考课程';
  return [
    { name: 'study', title: isPrimary() ? '我的学情' : course, icon: BookOpen },
    { name: 'points', title: isPrimary() ? '复习备考' : '考点强化', icon: Target },
    { name: 'tutor', title: '导师服务', icon: MessagesSquare },
    { name: 'me', title: '我的', icon: UserRound },
  ];
}
