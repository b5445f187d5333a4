import { reactive } from 'vue';
import { useOverlays } from '@/core/overlays';
import { usePrompt } from '@/core/prompt';
import { sameId } from '@/core/requests';
import { isNetworkConnect } from '@/device/network';
import type { ScannedCard } from '@/device/plugins/scannedCard';
import { filesOf, keepFiles, removeFiles } from '@/features/school/sheetScan/cardFiles';
import { hasChoices } from '@/features/school/sheetScan/marks';
import { usePhotoReader, type PhotoUse } from './usePhotoReader';

/** Tells why a card is not taken; `reason` is what is said when nothing else was photographed. */
type Refuse = (hint: string, reason?: string) => undefined;

export interface PhotoSheetUse<Result> extends Pick<PhotoUse, 'session' | 'isForeign'> {
  /** Whether the card belongs here; what is wrong with it is told with `refuse`. */
  admits: (card: ScannedCard, refuse: Refuse) => Promise<boolean>;
  /** Hands the cards in, in their order. `date` is that of the last photo. */
  send: (cards: ScannedCard[], date: number) => Promise<Result>;
}

/** A pupil's own sheet is photographed card by card, until the paper is handed in. */
export function usePhotoSheet<Result>({ admits, send, ...use }: PhotoSheetUse<Result>) {
  const { showTip, open } = usePrompt();
  const sheet = reactive({
    isSending: false,
    /** Of one paper, by their numbers: a card taken again replaces the earlier one. */
    cards: new Map<string, ScannedCard>(),
  });
  /** When the last card was taken. */
  let date = 0;
  let isCorrected = false;
  const reader = usePhotoReader({ ...use, take });
  const { view, say } = reader;

  /** Only one paper is handed in at a time. */
  const keepsEarlier = () => new Promise<boolean>((resolve) => {
    open({
      title: '提示', body: '所拍的不是同一试卷，您想保存哪一份试卷？', blockBack: true,
      buttons: [{ text: '前一份', action: () => resolve(true) }, { text: '后一份', isMain: true, action: () => resolve(false) }],
    });
  });

  async function take(card: ScannedCard) {
    if (!await admits(card, reader.refuse) || reader.isOver()) return;
    const { eid: paper, cardnum } = card.cardInfo;
    const [held] = sheet.cards.values();
    if (held && !sameId(held.cardInfo.eid, paper)) {
      if (await keepsEarlier()) return void say('识别成功');
      sheet.cards.clear();
    }
    await keepFiles(card, reader.files);
    if (reader.isOver()) return void removeFiles(filesOf(card));
    sheet.cards.set(String(cardnum), card);
    date = Date.now();
    // Its marks have not been looked over yet.
    isCorrected = false;
    say('识别成功');
  }

  /** Lets the pupil look over the marks that were read; false when that was broken off. */
  async function correct(cards: ScannedCard[]) {
    isCorrected ||= !hasChoices(cards.flatMap(({ exam }) => exam.exercises))
      || Boolean(await useOverlays().open(() => import('@/features/school/sheetScan/MarkCorrection.vue'), { cards, misread: new Set<string>() }));
    return isCorrected;
  }

  /** Resolves with what came of it; with nothing where the pupil has something to do first. */
  async function handIn(): Promise<Result | undefined> {
    if (reader.isBusy()) return undefined;
    if (!sheet.cards.size) return void showTip(`${reader.reason()},无法提交!`);
    if (sheet.isSending) return undefined;
    const cards = [...sheet.cards.values()].sort((one, other) => Number(one.cardInfo.cardnum) - Number(other.cardInfo.cardnum));
    if (!await correct(cards)) return undefined;
    sheet.isSending = true;
    try {
      const result = await send(cards, date);
      showTip('提交成功');
      return result;
    } catch {
      return void showTip(await isNetworkConnect() ? '提交试卷失败!' : '您的网络连接不好，提交试卷失败!');
    } finally {
      sheet.isSending = false;
    }
  }

  const takeNext = async () => (sheet.isSending ? showTip('正在提交，请稍后!') : reader.takeNext());

  return { view, sheet, read: reader.read, takeNext, handIn };
}
