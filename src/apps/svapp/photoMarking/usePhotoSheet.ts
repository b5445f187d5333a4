import { onScopeDispose, reactive } from 'vue';
import { appConf } from '@/core/config/appConf';
import { useOverlays } from '@/core/overlays';
import { usePrompt } from '@/core/prompt';
import { sameId, type ID } from '@/core/requests';
import { sessions } from '@/core/session';
import { getFile } from '@/device/files';
import { isNetworkConnect } from '@/device/network';
import { iasPlugin } from '@/device/plugins/iasPlugin';
import { RecognitionFailure, type ScannedCard } from '@/device/plugins/scannedCard';
import { filesOf, removeFiles, uploaded } from '@/features/sheetScan/cardFiles';
import { hasChoices } from '@/features/sheetScan/marks';
import { checkPaper, sendSheet, type PaperCheck, type SheetStage } from './api';
import { uploadAnswers, writeSubmission } from './submission';

const fits = 0;
const notBought = 66;
const finished = 2;

/** Why a paper is refused, by the platform's number: what is shown, and why nothing can be handed in. */
const refusals: Record<number, [hint: string, reason?: string]> = {
  [notBought]: ['您尚未获得该课程的使用权限，请重新拍摄'],
  68: ['学习资源与您的学段不匹配，请重新拍摄', '学习资源与您的学段不匹配'],
  70: ['学习资源不匹配,请重新拍摄', '学习资源不匹配'],
};

function refusalOf({ checkStatus, checkMsg }: PaperCheck): [hint: string, reason?: string] {
  if (checkStatus === 69) return [`${checkMsg},请重新拍摄`, checkMsg];
  return refusals[checkStatus] ?? [checkMsg || '不支持的学习资源，请重新拍摄', '未识别有答题卡'];
}

const unread: Record<number, string> = {
  [RecognitionFailure.noFrame]: '图片无法识别，请将黑色边框置于镜头内',
  [RecognitionFailure.noQrCode]: '二维码无法识别清楚，请重新拍摄',
  [RecognitionFailure.outdated]: '识别失败，应用版本过低',
};

const networkHint = async () => (await isNetworkConnect() ? '连接网络失败,请检查网络' : '无法连接网络,请检查网络');

/** A printed sheet is photographed card by card, until the paper is handed in. `eid` is the paper that is due. */
export function usePhotoSheet({ eid, ...stage }: SheetStage & { eid?: ID }) {
  const { showTip, alert, open } = usePrompt();
  const sheet = reactive({
    /** The last photo. */
    picture: '',
    hint: '',
    hasFailed: false,
    isReading: false,
    isSending: false,
    /** Of one paper, by their numbers: a card taken again replaces the earlier one. */
    cards: new Map<string, ScannedCard>(),
  });
  /** When the last card was taken. */
  let date = 0;
  let isCorrected = false;
  let reason = '图片识别失败';
  const checks = new Map<string, PaperCheck>();
  /** All pictures on the phone that belong to the sheet. */
  const files = new Set<string>();
  let isOver = false;
  onScopeDispose(() => {
    isOver = true;
    void removeFiles(files);
  });

  const say = (hint: string, hasFailed = false) => Object.assign(sheet, { hint, hasFailed });

  function refuse(hint: string, why = reason): undefined {
    reason = why;
    say(hint, true);
  }

  /** Only one paper is handed in at a time. */
  const keepsEarlier = () => new Promise<boolean>((resolve) => {
    open({
      title: '提示', body: '所拍的不是同一试卷，您想保存哪一份试卷？', blockBack: true,
      buttons: [{ text: '前一份', action: () => resolve(true) }, { text: '后一份', isMain: true, action: () => resolve(false) }],
    });
  });

  async function take(card: ScannedCard) {
    const { eid: paper, cardnum, extra } = card.cardInfo;
    if (Number(eid) > 0 && !sameId(eid, paper)) return refuse('您拍的答题卡与当前试题不符，请重新拍摄。');
    const check = checks.get(String(paper)) ?? await checkPaper(paper, extra, stage).catch(() => undefined);
    if (isOver) return undefined;
    if (!check) return refuse(await networkHint());
    checks.set(String(paper), check);
    if (check.checkStatus !== fits) {
      if (check.checkStatus === notBought) showTip('您尚未获得该课程的使用权限');
      return refuse(...refusalOf(check));
    }
    if (check.finishStatus === finished) {
      const text = '本小节已作答完成,不支持二次作答';
      refuse(text, '本小节已作答完成');
      return alert({ title: '提示', body: text });
    }
    const [held] = sheet.cards.values();
    if (held && !sameId(held.cardInfo.eid, paper)) {
      if (await keepsEarlier()) return say('识别成功');
      sheet.cards.clear();
    }
    sheet.cards.set(String(cardnum), card);
    date = Date.now();
    // Its marks have not been looked over yet.
    isCorrected = false;
    return say('识别成功');
  }

  async function recognize(photo: string) {
    try {
      const { nativeURL } = await getFile(photo);
      return await iasPlugin.recognize({ path: nativeURL, ssk: sessions.ssk, host: appConf.domain, from: 2 });
    } catch (error) {
      const { status = 0 } = error as { status?: number };
      return refuse(status === RecognitionFailure.network ? await networkHint() : unread[status] ?? '图片无法识别，请重新拍摄', '图片识别失败');
    }
  }

  async function read(photo: string) {
    Object.assign(sheet, { picture: photo, isReading: true });
    files.add(photo);
    say('正在识别......');
    const card = await recognize(photo);
    for (const path of card ? filesOf(card) : []) {
      files.add(path);
      // The recogniser uses its file names again.
      uploaded.delete(path);
    }
    if (isOver) return void removeFiles(files);
    if (card) await take(card);
    sheet.isReading = false;
  }

  /** Lets the pupil look over the marks that were read; false when that was broken off. */
  async function correct(cards: ScannedCard[]) {
    isCorrected ||= !hasChoices(cards.flatMap(({ exam }) => exam.exercises))
      || Boolean(await useOverlays().open<boolean>(() => import('@/features/sheetScan/MarkCorrection.vue'), { cards, misread: new Set() }));
    return isCorrected;
  }

  /** Resolves with what the marked paper is opened with; with nothing where the pupil has something to do first. */
  async function handIn() {
    if (sheet.isReading) return void showTip('正在识别，请稍后!');
    if (!sheet.cards.size) return void showTip(`${reason},无法提交!`);
    if (sheet.isSending) return undefined;
    const cards = [...sheet.cards.values()].sort((one, other) => Number(one.cardInfo.cardnum) - Number(other.cardInfo.cardnum));
    if (!await correct(cards)) return undefined;
    sheet.isSending = true;
    try {
      await uploadAnswers(cards);
      const aeid = await sendSheet(writeSubmission(cards, date));
      const { eid: paper, extra } = cards.at(-1)!.cardInfo;
      showTip('提交成功');
      return { ...stage, aeid, value: extra?.value, finishStatus: checks.get(String(paper))?.finishStatus };
    } catch {
      return void showTip(await isNetworkConnect() ? '提交试卷失败!' : '您的网络连接不好，提交试卷失败!');
    } finally {
      sheet.isSending = false;
    }
  }

  return { sheet, read, handIn };
}
