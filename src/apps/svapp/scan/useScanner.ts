import { useScreenNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { showFailure } from '@/core/requests';
import { isCustomized } from '@/core/start/tablet';
import { $camera } from '@/device/camera';
import { openUrl } from '@/device/outside';
import { useSteps } from '@/features/academy/reviewCourse/steps';
import { $openResourceWeike, openResource } from '@/kits/resources';
import { currentChapter } from '../review/chapter';
import { taskSchedule } from '../review/useTaskPractice';
import { checkAccess, lookUp, readCode, type ScannedCode } from './api';

const [open, notBought] = [0, 66];

/** Returns a function that scans a QR code and opens its content. Call this in a screen's setup. */
export function useScanner() {
  const { go, isHere } = useScreenNavigation();
  const { getStudy } = useSteps();
  const { alert, loading, showTip } = usePrompt();

  function visit(url: string, isOutside = false) {
    if (/^https?:\/\//i.test(url)) openUrl(url, isOutside);
    else showTip('资源地址无效，无法打开');
  }

  function readUnknown(text: string) {
    const address = /https?:\S+/i.exec(text)?.[0];
    if (address && !isCustomized.value) return visit(address, true);
    return alert({ title: address ? '学习平板，暂不允许打开该链接' : '文本', body: text });
  }

  async function ifAdmitted({ rtype }: ScannedCode, { value }: ScannedCode['review'], enter: () => unknown) {
    const { checkStatus, checkMsg } = await loading.toOpen(checkAccess(rtype, value));
    if (checkStatus === open) return isHere() && enter();
    if (checkStatus === notBought || !checkMsg) return showTip('您尚未获得该课程的使用权限');
    return alert({ title: '提示', body: checkMsg, ok: '知道了' });
  }

  const opens: Record<number, (content: ScannedCode) => unknown> = {
    1: ({ backlink }) => visit(backlink.url, !isCustomized.value),
    2: ({ sitelink }) => visit(sitelink.url),
    3: ({ img }) => openResource({ ...img, itype: 'pictures' }),
    4: ({ sound }) => openResource({ ...sound, itype: 'audio' }),
    5: ({ document: file }) => openResource({ ...file, itype: 'file' }),
    6: ({ text }) => alert({ title: '提示', body: text.text }),
    26: ({ weike }) => openResource({ ...weike, itype: 'video' }),
    27: ({ course }) => $openResourceWeike({ course }, {}),
    35: ({ ebook }) => openResource({ ...ebook, itype: 'file' }),
    42: (content) =>
      ifAdmitted(content, content.review, () =>
        go('main.consolidationExercise', {
          tagID: content.review.tagID,
          scheduleID: currentChapter.value,
          stype: taskSchedule,
          isAlone: 1,
        }),
      ),
    45: (content) => {
      const { tagID, type } = content.reviewMod;
      return ifAdmitted(content, content.reviewMod, () =>
        getStudy({ tagID, type: type || '', scheduleType: taskSchedule, taskScheduleID: currentChapter.value }),
      );
    },
    99: ({ unknow }) => readUnknown(unknow.text),
    100: async ({ apk }) => (await import('./offerApp')).offerApp(apk),
  };

  return async () => {
    try {
      const scanned = await $camera.scan('用于扫描二维码');
      if (scanned === undefined) return;
      const code = readCode(scanned);
      if (!code.code) return showTip('未扫描到信息');
      const content = await loading.toOpen(lookUp(code));
      if (!isHere()) return;
      await (opens[content.rtype] ?? (() => showTip('未知二维码')))(content);
    } catch (error) {
      showFailure(error);
    }
  };
}
