import { useNavigation } from '@/core/navigation';
import { lokiService } from '@/core/storage';

const sides = { real: 0, mock: 1 };

/** Opens the real papers or the mock ones, whichever were seen last. */
export function openPaperList(side: keyof typeof sides) {
  lokiService.setUserKey('examTab', sides[side]);
  return useNavigation().go('main.examPaperList', { type: sides[side] });
}
