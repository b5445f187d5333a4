import { onScopeDispose } from 'vue';
import { busyText, isRunning, runExclusively } from '@/core/exclusive';
import { useScreenNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { RequestFailure } from '@/core/requests';
import { isNetworkConnect } from '@/device/network';
import { reportMisread } from './reportMisread';
import { isReviewing, type RunningScan } from './scanSheet';
import { sendSheet } from './sendSheet';
import { cardsInOrder } from './sheetScan';

/**
 * Returns a function that sends the scanned cards, then opens the answer sheet, where the user checks the answers and hands
 * the paper in. If the user leaves the review meanwhile, no further request is sent, and the cards wait there.
 */
export function useHandIn(run: RunningScan) {
  const { scan, classroom, itemID, examID } = run;
  const { showTip, loading } = usePrompt();
  const { go, isHere } = useScreenNavigation();
  let hideLoading = () => {};
  onScopeDispose(() => hideLoading());

  function stopIfLeft() {
    if (!isHere()) throw new RequestFailure('silent');
  }

  return async () => {
    if (isRunning(scan)) return showTip(busyText);
    hideLoading = loading.show('正在提交');
    const sheet = { itemID, examID, date: scan.date, cards: cardsInOrder(scan) };
    const aeid = await runExclusively(scan, () => sendSheet(classroom, sheet, stopIfLeft))
      .catch(() => undefined)
      .finally(hideLoading);
    if (!isHere()) return;
    if (aeid === undefined)
      return showTip((await isNetworkConnect()) ? '提交试卷失败!' : '您的网络连接不好，提交试卷失败!');
    showTip('提交成功');
    await go('main.stuHomeworkAnswer.exam', { id: itemID, itemid: itemID, aeid, examID }, { replace: true });
    // If the answer sheet couldn't be loaded, or the user has returned to the review meanwhile, they can try again.
    if (isReviewing()) return;
    void reportMisread(run).catch(() => {});
    scan.end();
  };
}
