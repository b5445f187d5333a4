import { reactive } from 'vue';
import { useOverlays } from '@/core/overlays';
import { usePrompt } from '@/core/prompt';
import { sameId } from '@/core/requests';
import { isNetworkConnect } from '@/device/network';
import type { ScannedCard } from '@/device/plugins/scannedCard';
import { filesOf, keepFiles, removeFiles } from '@/features/school/sheetScan/cardFiles';
import { hasChoices } from '@/features/school/sheetScan/marks';
import { usePhotoReader, type PhotoOptions } from './usePhotoReader';

/** Rejects a card and shows `hint` to the user. `reason` is kept, and shown if the user then tries to hand in without any accepted card. */
type Refuse = (hint: string, reason?: string) => undefined;

export interface PhotoSheetOptions<Result> extends Pick<PhotoOptions, 'session' | 'isForeign'> {
  /** Checks whether the card is acceptable; if not, calls `refuse` with the explanation. */
  admits: (card: ScannedCard, refuse: Refuse) => Promise<boolean>;
  /** Hands in the cards, sorted by card number. `date` is the time of the last photo. */
  send: (cards: ScannedCard[], date: number) => Promise<Result>;
}

/** Collects photos of a pupil's answer cards and hands them in. */
export function usePhotoSheet<Result>({ admits, send, ...use }: PhotoSheetOptions<Result>) {
  const { showTip, open } = usePrompt();
  const sheet = reactive({
    isSending: false,
    /** The cards of one paper, by card number. Photographing a card again replaces the earlier photo. */
    cards: new Map<string, ScannedCard>(),
  });
  /** Time when the last card was accepted. */
  let date = 0;
  let isCorrected = false;
  const reader = usePhotoReader({ ...use, take });
  const { view, say } = reader;

  /**
   * Asks which paper to keep when a new card belongs to a different paper than the earlier cards. Only
   * one paper can be handed in. Resolves with true to keep the earlier paper.
   */
  const keepsEarlier = () =>
    new Promise<boolean>((resolve) => {
      open({
        title: '提示',
        body: '所拍的不是同一试卷，您想保存哪一份试卷？',
        blockBack: true,
        buttons: [
          { text: '前一份', action: () => resolve(true) },
          { text: '后一份', isMain: true, action: () => resolve(false) },
        ],
      });
    });

  async function take(card: ScannedCard) {
    if (!(await admits(card, reader.refuse)) || reader.isOver()) return;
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
    // The new card's recognised choices have not been checked yet.
    isCorrected = false;
    say('识别成功');
  }

  /** Lets the pupil check and correct the recognised choices. Returns false if the pupil cancels. */
  async function correct(cards: ScannedCard[]) {
    isCorrected ||=
      !hasChoices(cards.flatMap(({ exam }) => exam.exercises)) ||
      Boolean(
        await useOverlays().open(() => import('@/features/school/sheetScan/MarkCorrection.vue'), {
          cards,
          misread: new Set<string>(),
        }),
      );
    return isCorrected;
  }

  /**
   * Hands in the cards and resolves with the result. Resolves with undefined if
   * sending failed, the user cancelled, or the cards are not ready.
   */
  async function handIn(): Promise<Result | undefined> {
    if (reader.isBusy()) return undefined;
    if (!sheet.cards.size) return void showTip(`${reader.reason()},无法提交!`);
    if (sheet.isSending) return undefined;
    const cards = [...sheet.cards.values()].sort(
      (one, other) => Number(one.cardInfo.cardnum) - Number(other.cardInfo.cardnum),
    );
    if (!(await correct(cards))) return undefined;
    sheet.isSending = true;
    try {
      const result = await send(cards, date);
      showTip('提交成功');
      return result;
    } catch {
      return void showTip((await isNetworkConnect()) ? '提交试卷失败!' : '您的网络连接不好，提交试卷失败!');
    } finally {
      sheet.isSending = false;
    }
  }

  const takeNext = async () => (sheet.isSending ? showTip('正在提交，请稍后!') : reader.takeNext());

  return { view, sheet, read: reader.read, takeNext, handIn };
}
