import { useNavigation } from '@/core/navigation';
import { lokiService } from '@/core/storage';

/** The tabs as they are kept for the next entry. */
export const keptTabs = ['home', 'course', 'exams', 'me'] as const;

export const keepTab = (name: typeof keptTabs[number]) => lokiService.setUserKey('homeTab', keptTabs.indexOf(name));

/** Opens home on one of its tabs. */
export function showTab(name: typeof keptTabs[number]) {
  keepTab(name);
  return useNavigation().goIndex();
}
