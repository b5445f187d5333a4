import { onScopeDispose, ref, watch } from 'vue';
import { BackPriority, holdBackButton } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { failureText, RequestFailure } from '@/core/requests';
import { within } from '@/core/wait';
import type { Question } from '@/kits/questions/question/question';
import { isComplete, waitingPieces, type QuestionAnswer } from './answers';
import { askUnseen, chooseAnswers } from './chooseAnswers';
import { handIn } from './handIn';
import type { Join } from './pieces';
import { uploadPieces, type UploadPiece } from './uploadPieces';
import { useAnswers, type Draft, type DraftStore } from './useAnswers';
import { useSaving } from './useSaving';
import { visitRecord } from './visitRecord';

/** In milliseconds. An upload that takes longer goes on, but holds up nothing else. */
const longestUpload = { save: 15_000, handIn: 60_000 };

/** What a sheet holds when it is sent, and how long that has taken, in milliseconds. */
export interface Work {
  answers: QuestionAnswer[];
  /** Whether a question was answered since the platform last took the answers. */
  isChanged: (index: number) => boolean;
  used: number;
}

/** What has become of a paper since it was opened. */
export interface News<Receipt> {
  /** It has been handed in: from here, where an answer was lost, or from elsewhere. */
  handedIn?: Receipt;
  /** By their place in the paper, with the answers that the platform has now. */
  questions?: Iterable<readonly [index: number, question: Question]>;
  /** What was answered elsewhere cannot be seen now: only the person can say whether to hand in all the same. */
  isUnseen?: boolean;
}

/** How a platform takes the answers to a paper. `save` and `post` write them down at once, before they wait for anything. */
export interface SheetPlatform<Receipt, Outcome> {
  /** Asked before anything is sent: somebody else may have been at the same paper. */
  look?: (isChanged: Work['isChanged']) => Promise<News<Receipt>>;
  /** Keeps them for another visit. Without it they stay on this device until they are handed in. */
  save?: (work: Work) => Promise<unknown>;
  /** Hands them in. */
  post: (work: Work) => Promise<Receipt>;
  /** Nobody can ask whether it has arrived: it is posted once for each tap. */
  isPostedOnce?: boolean;
  /** Whether what was handed in is stored by now. Without it the receipt says so. */
  isStored?: (receipt: Receipt) => Promise<boolean>;
  /** What has become of the paper. */
  outcome: (receipt: Receipt) => Outcome;
}

export interface SheetOptions<Outcome> {
  questions: Question[];
  /** What is answered, by a name of its own: of two visits only the later one sends. */
  record: string;
  /** What an earlier visit left on this device, and where. */
  draft?: Draft;
  drafts?: DraftStore;
  /** Whether a draft that was being handed in can be told from one that was not. */
  marksHandIn?: boolean;
  /** When the platform got the answers last. */
  savedAt?: number;
  /** How long the paper has taken by now, in milliseconds. */
  used: () => number;
  upload: UploadPiece;
  /** Nothing is saved but on the person's wish; until then it stays on this device. */
  isSavedByHand?: boolean;
  /** Its time counts: it is saved also while nothing is answered. */
  savesTime?: boolean;
  /** How the platform takes what was written. */
  join?: Join;
  /** Loads a question that came without its items. */
  load?: (index: number) => Promise<Question>;
  /** Answers can be tried, and nothing is sent. */
  isPreview?: boolean;
  /** Nobody can wait any longer: what is not uploaded stays behind. */
  isTimeUp?: () => boolean;
  /** Asked before the paper is handed in; by itself only where something is not answered. */
  mayHandIn?: (answers: QuestionAnswer[]) => boolean | Promise<boolean>;
  handedIn: (outcome: Outcome, from: 'here' | 'elsewhere') => unknown;
  /** The platform has refused the paper, or is out of reach; a tip has said so. */
  failed?: (error: unknown) => unknown;
}

/** Time was up, and the paper went without them. */
export const withoutFiles = '答案已提交，但有图片或语音没有上传成功，不在其中。请告诉老师。';

const doneElsewhere = '这份试卷已经在别处提交，这里的答案没有再次提交。';

class FilesLeftBehind extends Error {}

/** Some questions have no answer: the person decides. */
export const askForTheRest = (answers: QuestionAnswer[], choice = { ok: '确定', cancel: '继续做' }) =>
  answers.every(isComplete) || usePrompt().confirm({ body: '还有题目未做，确认提交吗', ...choice });

export const closeAllDialogs = () => [...usePrompt().dialogs].forEach((dialog) => dialog.close());

/** A paper being answered: kept on the device, saved now and then, handed in once. */
export function useSheet<Receipt, Outcome>(platform: SheetPlatform<Receipt, Outcome>, options: SheetOptions<Outcome>) {
  const { questions, isPreview = false, isSavedByHand = false, isTimeUp = () => false, mayHandIn = askForTheRest, load, upload, used } = options;
  const prompt = usePrompt();

  /** Only one of these at a time: while it is handed in, nothing is saved, asked or left. */
  const phase = ref<'answering' | 'asking' | 'handing in' | 'over'>('answering');
  const isOver = () => phase.value === 'over';

  const visit = visitRecord(options.record);
  const { answers, changes, isChanged, isSaved, isKept, rivals, compare, settle, sending, keep, discard } = useAnswers(questions, {
    store: options.drafts, draft: options.draft, join: options.join, keepsQuestions: Boolean(load), used,
  });
  const uploadRest = () => uploadPieces(waitingPieces(answers), upload);
  const work = (): Work => ({ answers, isChanged, used: used() });

  /** A hand-in may have arrived although its answer was lost. What is posted once says so itself, as `silent`. */
  let mayHaveArrived = Boolean(options.draft?.isHandingIn);

  let choosing: Promise<unknown> | undefined;

  /** Resolves once nothing is left to choose; the person may be asked at any time, but only once. */
  async function choose() {
    if (!rivals.size) return;
    choosing ??= chooseAnswers(rivals).then((choice) => choice && settle(choice)).finally(() => {
      choosing = undefined;
    });
    await choosing;
    if (rivals.size) throw new RequestFailure('silent');
  }

  let isUnseen = false;
  let mayGoUnseen = false;

  /** Takes in what was done elsewhere; resolves with the receipt where the paper has been handed in. */
  async function catchUp() {
    const { handedIn, questions: present = [], ...news } = await platform.look?.(isChanged) ?? {};
    isUnseen = news.isUnseen ?? false;
    if (handedIn === undefined) for (const [index, question] of present) compare(index, question);
    return handedIn;
  }

  const saving = useSaving(async () => {
    // What cannot be uploaded now stays on the device and is tried again next time.
    await within(longestUpload.save, uploadRest()).catch(() => {});
    return visit.inTurn(async () => {
      if (!platform.save || !visit.isLatest()) return false;
      const handedIn = await catchUp();
      if (handedIn !== undefined) {
        void (mayHaveArrived ? finish(handedIn) : endElsewhere(handedIn));
        return false;
      }
      if (isUnseen) throw new RequestFailure('transport');
      if (rivals.size) {
        // The person decides first, in this visit or the next one.
        if (phase.value === 'answering') void choose().catch(() => {});
        return false;
      }
      const accept = sending();
      const sent = platform.save(work());
      void keep();
      await sent;
      if (visit.isLatest()) void accept();
      return true;
    });
  });
  saving.savedAt.value = options.savedAt;

  let soon: ReturnType<typeof setTimeout> | undefined;

  // A device without room would lose everything with the page.
  watch([changes, isKept], () => {
    if (isKept.value || isSaved()) return;
    soon ??= setTimeout(async () => {
      await saving.settled();
      soon = undefined;
      if (phase.value === 'answering') void saving.saveSilently();
    }, 3000);
  });

  function refusesPreview() {
    if (isPreview) prompt.showTip('作答预览不支持该操作');
    return isPreview;
  }

  /** Resolves with whether the answers are with the platform. */
  async function save(): Promise<boolean> {
    if (refusesPreview() || phase.value !== 'answering') return false;
    try {
      await saving.saveNow();
      if (rivals.size) {
        await choose();
        await saving.saveNow();
      }
      // It has been handed in elsewhere.
      if (phase.value !== 'answering') return false;
      prompt.showTip(waitingPieces(answers).length ? '文字已保存，图片或语音未上传，已留在本机' : '保存成功');
      return true;
    } catch (error) {
      prompt.showTip(error instanceof RequestFailure ? failureText(error) : '网络连接失败');
      return false;
    }
  }

  /** Whether the person wants it; not when time has run out over the question, and the paper is on its way. */
  async function ask(question: () => boolean | Promise<boolean>) {
    phase.value = 'asking';
    const isWanted = await question();
    if (phase.value !== 'asking') return false;
    phase.value = 'answering';
    return isWanted;
  }

  async function send(withoutFiles: boolean) {
    await saving.settled();
    if (!withoutFiles) {
      await within(longestUpload.handIn, uploadRest()).catch(() => {
        if (!isTimeUp()) throw new FilesLeftBehind();
      });
    }
    const post = () => visit.inTurn(async () => {
      const handedIn = await catchUp();
      if (handedIn !== undefined) return { receipt: handedIn, isElsewhere: !mayHaveArrived };
      await choose();
      if (isUnseen) mayGoUnseen ||= await askUnseen();
      if (isUnseen && !mayGoUnseen) throw new RequestFailure('silent');
      sending();
      const sent = platform.post(work());
      // The app may be closed before the answer comes.
      void keep({ isHandingIn: options.marksHandIn });
      return { receipt: await sent.catch((error) => {
        mayHaveArrived ||= error instanceof RequestFailure && error.kind === (platform.isPostedOnce ? 'silent' : 'transport');
        throw error;
      }), isElsewhere: false };
    });
    return platform.isPostedOnce ? post() : handIn(post, platform.isStored && (({ receipt }) => platform.isStored!(receipt)));
  }

  let releaseBack = () => {};

  async function submit({ isForced = false, withoutFiles = false } = {}): Promise<void> {
    if (refusesPreview() || phase.value !== 'answering') return;
    if (!isForced && !await ask(() => mayHandIn(answers))) return;

    phase.value = 'handing in';
    releaseBack = holdBackButton(BackPriority.blockingDialog);
    let failure: unknown;
    try {
      const sent = await prompt.loading.during(send(withoutFiles), '正在提交');
      if (sent?.isElsewhere) return endElsewhere(sent.receipt);
      if (sent) return await finish(sent.receipt, withoutFiles);
    } catch (error) {
      failure = error;
    } finally {
      releaseBack();
    }
    // The platform has not got it, and the next visit need not wonder.
    if (failure && !mayHaveArrived) void keep();
    // Whoever has sent it may have led away from it.
    if (isOver()) {
      if (failure instanceof RequestFailure && failure.kind === 'reply') prompt.showTip('提交失败');
      return;
    }
    phase.value = 'answering';
    if (failure instanceof RequestFailure && failure.kind === 'silent') return;
    // The dialogs below stay for as long as they like: the hand-in itself has ended.
    if (failure instanceof FilesLeftBehind) void offerWithoutFiles();
    else if (failure) {
      prompt.showTip('提交失败');
      void options.failed?.(failure);
    } else void prompt.alert({ body: '当前服务器繁忙，请稍等几分钟再提交，若提交失败请联系老师。', ok: '稍后提交' });
  }

  async function offerWithoutFiles() {
    const body = '有图片或语音没有上传成功，还不能提交。请检查网络后再试，或者不带它们直接提交。';
    if (await ask(() => prompt.confirm({ body, ok: '直接提交', cancel: '返回' }))) await submit({ isForced: true, withoutFiles: true });
  }

  /** Somebody else has handed it in. What was answered here stays on the device, for whoever does it once more. */
  async function endElsewhere(receipt: Receipt) {
    if (isOver()) return;
    phase.value = 'over';
    closeAllDialogs();
    saving.stop();
    void keep();
    await prompt.alert({ body: doneElsewhere, ok: '知道了', blockBack: true });
    options.handedIn(platform.outcome(receipt), 'elsewhere');
  }

  async function finish(receipt: Receipt, isKnown = false) {
    // Whoever has left meanwhile need not find the answers again, unless another visit goes on with them.
    if (isOver()) return void (visit.isLatest() && discard());
    phase.value = 'over';
    closeAllDialogs();
    saving.stop();
    const isWhole = !waitingPieces(answers).length;
    void discard();
    if (!isWhole && !isKnown) await prompt.alert({ body: withoutFiles, ok: '知道了', blockBack: true });
    options.handedIn(platform.outcome(receipt), 'here');
  }

  onScopeDispose(() => {
    releaseBack();
    clearTimeout(soon);
    const isLeft = phase.value !== 'over';
    const isAsking = phase.value === 'asking';
    const isHandingIn = phase.value === 'handing in';
    phase.value = 'over';
    if (isAsking) closeAllDialogs();
    if (isPreview || !isLeft || isSaved()) return;
    void keep({ isHandingIn: options.marksHandIn && isHandingIn });
    // A save behind the hand-in would take it back.
    if (isHandingIn) return;
    // One under way may lack the last answers.
    if (!isSavedByHand || !isKept.value) void saving.settled().then(saving.saveSilently);
  });

  // An earlier visit's answers, and others that were given elsewhere since.
  if (rivals.size) void choose().catch(() => {});

  /** The question at that place, once it is there. */
  async function questionAt(index: number) {
    if (load && questions[index]!.unloaded) compare(index, await load(index));
    return questions[index]!;
  }

  return {
    answers, upload, phase, questionAt, save, submit, keep, discard,
    /** Nothing was answered that the platform lacks. */
    isSaved,
    saveLine: saving.line,
    hasSaveFailed: saving.hasFailed,
    /** Saves in the background every so many seconds. */
    saveEvery: (seconds: number) => saving.saveEvery(seconds, () => phase.value === 'answering' && (Boolean(options.savesTime) || !isSaved())),
    stopSaving: saving.stop,
    /** There is nothing more to do here: whoever leaves is asked nothing, and nothing is sent. */
    close() {
      const isHandingIn = options.marksHandIn && phase.value === 'handing in';
      phase.value = 'over';
      // With the time that it has taken.
      if (!isSaved()) void keep({ isHandingIn });
    },
  };
}
