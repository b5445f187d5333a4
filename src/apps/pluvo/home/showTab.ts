import { useNavigation } from '@/core/navigation';
import { lokiService } from '@/core/storage';

/** The tabs as they are kept for the next entry. */
export const keptTabs = ['home', 'course', 'exams', 'me'] as const;

/** Opens home on one of its tabs. */
export function showTab(name: typeof keptTabs[number]) {
  lokiService.setUserKey('homeTab', keptTabs.indexOf(name));
  return useNavigation().goIndex();
}
