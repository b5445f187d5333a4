import { watch } from 'vue';
import { onScreenReturn } from '@/core/navigation';
import { usePage } from '@/ui/frame/usePage';
import { shownTab } from './tabs';

/**
 * Like `usePage`, for the study tab, which is only hidden while another tab is shown. Reloads only if the pupil
 * has been on another screen, where the data may have changed, or if the last load failed.
 */
export function useStudyPage(load: Parameters<typeof usePage>[0]) {
  const page = usePage(load);
  let isOld = false;
  const refresh = () => {
    if (shownTab.value !== 'study' || !(isOld || page.dataError)) return;
    isOld = false;
    void page.reload();
  };
  onScreenReturn(() => {
    isOld = true;
    refresh();
  });
  watch(shownTab, refresh);
  return page;
}
