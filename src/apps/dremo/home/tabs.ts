import { BookOpen, LibraryBig, UserRound } from '@lucide/vue';
import { ref } from 'vue';
import { lokiService } from '@/core/storage';

/** The tabs of the home screen. Don't reorder them: the last used tab is stored on the device by its index in this list. */
export const tabs = [
  { name: 'courses', title: '选课', icon: LibraryBig },
  { name: 'study', title: '学习', icon: BookOpen },
  { name: 'me', title: '我的', icon: UserRound },
] as const;

export type TabName = (typeof tabs)[number]['name'];

const shown = ref<TabName>('study');

/** The current home tab. Other screens can set it before they navigate home. */
export const homeTab = {
  get current() {
    return shown.value;
  },
  show(name: TabName) {
    shown.value = name;
    lokiService.setUserKey(
      'homeTab',
      tabs.findIndex((tab) => tab.name === name),
    );
  },
  /** Restores the tab that the pupil used last. */
  restore() {
    shown.value = tabs[lokiService.getUserKey('homeTab', 1)]?.name ?? 'study';
  },
};
