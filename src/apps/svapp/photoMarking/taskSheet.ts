import { appConf } from '@/core/config/appConf';
import { usePrompt } from '@/core/prompt';
import { sameId, type ID } from '@/core/requests';
import { sessions } from '@/core/session';
import { networkHint } from '@/features/school/photoSheet/usePhotoReader';
import type { PhotoSheetOptions } from '@/features/school/photoSheet/usePhotoSheet';
import { checkPaper, sendSheet, type PaperCheck, type SheetStage } from './api';
import { uploadAnswers, writeSubmission } from './submission';

const fits = 0;
const notBought = 66;
const finished = 2;

/** Texts for a rejected paper, by `checkStatus`: the hint shown at once, and the reason shown on an attempt to hand in. */
const refusals: Record<number, [hint: string, reason?: string]> = {
  [notBought]: ['您尚未获得该课程的使用权限，请重新拍摄'],
  68: ['学习资源与您的学段不匹配，请重新拍摄', '学习资源与您的学段不匹配'],
  70: ['学习资源不匹配,请重新拍摄', '学习资源不匹配'],
};

function refusalOf({ checkStatus, checkMsg }: PaperCheck): [hint: string, reason?: string] {
  if (checkStatus === 69) return [`${checkMsg},请重新拍摄`, checkMsg];
  return refusals[checkStatus] ?? [checkMsg || '不支持的学习资源，请重新拍摄', '未识别有答题卡'];
}

/**
 * Returns the options for photographing and sending the printed sheet of a learning
 * stage. If `eid` is given, only cards of that paper are accepted.
 * `send` resolves with the parameters for the screen that shows the marked paper.
 */
export function taskSheet({ eid, ...stage }: SheetStage & { eid?: ID }) {
  const { showTip, alert } = usePrompt();
  const checks = new Map<string, PaperCheck>();

  return {
    session: () => ({ ssk: sessions.ssk, host: appConf.domain, from: 2 }),

    async admits({ cardInfo: { eid: paper, extra } }, refuse) {
      const turnDown = (...why: Parameters<typeof refuse>) => Boolean(refuse(...why));
      if (Number(eid) > 0 && !sameId(eid, paper)) return turnDown('您拍的答题卡与当前试题不符，请重新拍摄。');
      const check = checks.get(String(paper)) ?? (await checkPaper(paper, extra, stage).catch(() => undefined));
      if (!check) return turnDown(await networkHint());
      checks.set(String(paper), check);
      if (check.checkStatus !== fits) {
        if (check.checkStatus === notBought) showTip('您尚未获得该课程的使用权限');
        return turnDown(...refusalOf(check));
      }
      if (check.finishStatus !== finished) return true;
      const text = '本小节已作答完成,不支持二次作答';
      refuse(text, '本小节已作答完成');
      await alert({ title: '提示', body: text });
      return false;
    },

    async send(cards, date) {
      const aeid = await sendSheet(writeSubmission(cards, await uploadAnswers(cards), date));
      const { eid: paper, extra } = cards.at(-1)!.cardInfo;
      return { ...stage, aeid, value: extra?.value, finishStatus: checks.get(String(paper))?.finishStatus };
    },
  } satisfies PhotoSheetOptions<unknown>;
}
