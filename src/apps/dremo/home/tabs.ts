import { BookOpen, LibraryBig, UserRound } from '@lucide/vue';
import { ref } from 'vue';
import { lokiService } from '@/core/storage';

/** In the order under which the device remembers them. */
export const tabs = [
  { name: 'courses', title: '选课', icon: LibraryBig },
  { name: 'study', title: '学习', icon: BookOpen },
  { name: 'me', title: '我的', icon: UserRound },
] as const;

export type TabName = (typeof tabs)[number]['name'];

const shown = ref<TabName>('study');

/** The tab that home shows; other screens choose one before they lead there. */
export const homeTab = {
  get current() {
    return shown.value;
  },
  show(name: TabName) {
    shown.value = name;
    lokiService.setUserKey('homeTab', tabs.findIndex((tab) => tab.name === name));
  },
  /** Where the pupil was last time. */
  restore() {
    shown.value = tabs[lokiService.getUserKey('homeTab', 1)]?.name ?? 'study';
  },
};
