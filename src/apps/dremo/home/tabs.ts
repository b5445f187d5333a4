import { BookOpen, LibraryBig, UserRound } from '@lucide/vue';
import { ref } from 'vue';
import { untilSignOut } from '@/core/storage';

/** The tabs of the home screen. */
export const tabs = [
  { name: 'courses', title: '选课', icon: LibraryBig },
  { name: 'study', title: '学习', icon: BookOpen },
  { name: 'me', title: '我的', icon: UserRound },
] as const;

export type TabName = (typeof tabs)[number]['name'];

const shown = ref<TabName>('study');
const kept = untilSignOut<TabName>();

/** The current home tab. Other screens can set it before they navigate home. */
export const homeTab = {
  get current() {
    return shown.value;
  },
  show(name: TabName) {
    shown.value = kept.value = name;
  },
  /** Restores the tab that was used last. After a start or a sign-out, that is the study tab. */
  restore() {
    shown.value = kept.value ?? 'study';
  },
};
