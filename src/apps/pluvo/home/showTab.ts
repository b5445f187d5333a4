import { useNavigation } from '@/core/navigation';
import { lokiService } from '@/core/storage';

/** The home tabs. The order matters: the current tab is stored by its index here. */
export const keptTabs = ['home', 'course', 'exams', 'me'] as const;

export const keepTab = (name: typeof keptTabs[number]) => lokiService.setUserKey('homeTab', keptTabs.indexOf(name));

/** Opens home on one of its tabs. */
export function showTab(name: typeof keptTabs[number]) {
  keepTab(name);
  return useNavigation().goIndex();
}
