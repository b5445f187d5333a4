import { useNavigation } from '@/core/navigation';
import { lokiService } from '@/core/storage';

const sides = { real: 0, mock: 1 };

/** Opens the paper list on the tab of real or of mock papers, and stores that tab for the next visit. */
export function openPaperList(side: keyof typeof sides) {
  lokiService.setUserKey('examTab', sides[side]);
  return useNavigation().go('main.examPaperList', { type: sides[side] });
}
