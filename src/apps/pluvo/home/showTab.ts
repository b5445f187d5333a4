import { useNavigation } from '@/core/navigation';
import { lokiService } from '@/core/storage';

/** The tabs of the home screen. Don't reorder them: the current tab is stored on the device by its index in this list. */
export const keptTabs = ['home', 'course', 'exams', 'me'] as const;

export const keepTab = (name: (typeof keptTabs)[number]) => lokiService.setUserKey('homeTab', keptTabs.indexOf(name));

/** Opens the home screen on the given tab. */
export function showTab(name: (typeof keptTabs)[number]) {
  keepTab(name);
  return useNavigation().goIndex();
}
