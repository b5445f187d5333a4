import { onScopeDispose, ref, watch } from 'vue';
import { holdBackButton } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { failureText, RequestFailure } from '@/core/requests';
import { withTimeout } from '@/core/wait';
import type { Question } from '@/kits/questions/question/question';
import { isComplete, piecesToUpload, type QuestionAnswer } from './answers';
import { askUnchecked, chooseAnswers } from './chooseAnswers';
import { handIn } from './handIn';
import type { Join } from './pieces';
import { uploadPieces, type UploadPiece } from './uploadPieces';
import { useAnswers, type Draft, type DraftStore } from './useAnswers';
import { useSaving } from './useSaving';
import { recordQueue } from './recordQueue';

/** Upload timeouts in milliseconds. A slower upload continues in the background, but the save or hand-in stops waiting for it. */
const longestUpload = { save: 15_000, handIn: 60_000 };

/** The answers to send in a save or hand-in. `used` is the time spent on the paper, in milliseconds. */
export interface Work {
  answers: QuestionAnswer[];
  /** True if the question's answer has changed since the platform last accepted the answers. */
  isChanged: (index: number) => boolean;
  used: number;
}

/** Changes to the paper on the platform since the sheet was opened. */
export interface RemoteChanges<Receipt> {
  /** Set if the paper is already handed in: by another device, or by this one in a request whose reply was lost. */
  handedIn?: Receipt;
  /** The questions with the answers that the platform has now, each with its index in the paper. */
  questions?: Iterable<readonly [index: number, question: Question]>;
  /** True if answers from other devices could not be checked; the user then decides whether to hand in anyway. */
  isUnchecked?: boolean;
}

/**
 * The platform-specific requests of an answer sheet. `save` and `post` must serialise the
 * answers before their first `await`, because the user may go on editing them.
 */
export interface SheetPlatform<Receipt, Outcome> {
  /**
   * Loads the paper's current state from the platform. Called before each save or
   * hand-in, because another device may have worked on the paper.
   */
  loadChanges?: (isChanged: Work['isChanged']) => Promise<RemoteChanges<Receipt>>;
  /** Saves the answers on the platform for a later visit. If omitted, they stay on this device until the hand-in. */
  save?: (work: Work) => Promise<unknown>;
  /** Hands the answers in. */
  post: (work: Work) => Promise<Receipt>;
  /** If true, a failed hand-in is not retried automatically. For platforms that can't report whether a hand-in arrived. */
  isPostedOnce?: boolean;
  /** Checks whether the platform has stored the hand-in yet. If omitted, the receipt counts as confirmation. */
  isStored?: (receipt: Receipt) => Promise<boolean>;
  /** Converts the receipt (the result of `post`) into the outcome that is passed to `SheetOptions.handedIn`. */
  outcome: (receipt: Receipt) => Outcome;
}

export interface SheetOptions<Outcome> {
  questions: Question[];
  /** Unique key of the pupil's answer record. If the same record is opened twice, only the answer sheet that was opened last saves. */
  record: string;
  /** The draft that an earlier visit left on this device. */
  draft?: Draft;
  drafts?: DraftStore;
  /** If true, the draft is flagged `isHandingIn` during a hand-in, so that the next visit can check whether the hand-in arrived. */
  marksHandIn?: boolean;
  /** Time of the last save on the platform. */
  savedAt?: number;
  /** Returns the time spent on the paper so far, in milliseconds. */
  used: () => number;
  upload: UploadPiece;
  /** If true, leaving the answer sheet doesn't save to the platform; the answers stay on this device until the user saves or hands in. */
  isSavedByHand?: boolean;
  /** If true, autosave runs even if no answer has changed, so that the platform records the time spent. */
  savesTime?: boolean;
  /** Joins written pieces into the HTML that the platform expects. */
  join?: Join;
  /** Loads a question that came without its items. */
  load?: (index: number) => Promise<Question>;
  /** Preview mode: questions can be answered, but nothing is sent. */
  isPreview?: boolean;
  /** Returns true once the time is up. The paper is then handed in even if some files failed to upload. */
  isTimeUp?: () => boolean;
  /** Returns true if the hand-in may go ahead. The default asks the user for confirmation if some questions are unanswered. */
  mayHandIn?: (answers: QuestionAnswer[]) => boolean | Promise<boolean>;
  handedIn: (outcome: Outcome, from: 'here' | 'elsewhere') => unknown;
  /** Called when the hand-in was rejected or the platform was unreachable. A toast has already been shown. */
  failed?: (error: unknown) => unknown;
}

/** Message for a paper that was handed in without some files because the time was up. */
export const withoutFiles = '答案已提交，但有图片或语音没有上传成功，不在其中。请告诉老师。';

/** Message for a paper that is already handed in, by another device or by this one before its answers were changed. */
const handedInBefore = '这份试卷已经提交过了，这里的答案没有再次提交。';

class FilesLeftBehind extends Error {}

/** Asks the user to confirm the hand-in if some questions are unanswered. */
export const askForTheRest = (answers: QuestionAnswer[], choice = { ok: '确定', cancel: '继续做' }) =>
  answers.every(isComplete) || usePrompt().confirm({ body: '还有题目未做，确认提交吗', ...choice });

export const closeAllDialogs = () =>
  usePrompt()
    .dialogs.filter(({ isUnrelated }) => !isUnrelated)
    .forEach((dialog) => dialog.close());

/** Manages a paper while it is answered: stores a draft on the device, saves periodically, and hands it in once. */
export function useSheet<Receipt, Outcome>(platform: SheetPlatform<Receipt, Outcome>, options: SheetOptions<Outcome>) {
  const {
    questions,
    isPreview = false,
    isSavedByHand = false,
    isTimeUp = () => false,
    mayHandIn = askForTheRest,
    load,
    upload,
    used,
  } = options;
  const prompt = usePrompt();

  /**
   * What the answer sheet is doing. `'asking'` means that a confirmation dialog is open.
   * A manual save or a hand-in can start only in `'answering'`.
   */
  const phase = ref<'answering' | 'asking' | 'handing in' | 'over'>('answering');
  const isOver = () => phase.value === 'over';

  const visit = recordQueue(options.record);
  const { answers, changes, isChanged, isSaved, isKept, rivals, compare, settle, sending, keep, discard } = useAnswers(
    questions,
    {
      store: options.drafts,
      draft: options.draft,
      join: options.join,
      keepsQuestions: Boolean(load),
      used,
    },
  );
  const uploadRest = () => uploadPieces(piecesToUpload(answers), upload);
  const work = (): Work => ({ answers, isChanged, used: used() });

  /**
   * The value of `changes` at the last hand-in that has reached the platform, or may have although its reply
   * was lost. Undefined if there is none.
   */
  let handedInChanges = options.draft?.isHandingIn ? changes.value : undefined;

  /** True if a hand-in that the platform reports is this sheet's own, and no answer has changed since. */
  const isOwn = () => changes.value === handedInChanges;

  let choosing: Promise<unknown> | undefined;

  /**
   * Asks the user which answers to keep if another device has conflicting ones. Throws if
   * the user dismisses the dialog. Concurrent calls share one dialog.
   */
  async function choose() {
    if (!rivals.size) return;
    choosing ??= chooseAnswers(rivals)
      .then((choice) => choice && settle(choice))
      .finally(() => {
        choosing = undefined;
      });
    await choosing;
    if (rivals.size) throw new RequestFailure('silent');
  }

  let isUnchecked = false;
  let mayGoUnchecked = false;

  /** Merges changes from other devices. Resolves with the receipt if the paper is already handed in. */
  async function catchUp() {
    const { handedIn, questions: present = [], ...news } = (await platform.loadChanges?.(isChanged)) ?? {};
    isUnchecked = news.isUnchecked ?? false;
    if (handedIn === undefined) for (const [index, question] of present) compare(index, question);
    return handedIn;
  }

  const saving = useSaving(async () => {
    // Files that can't be uploaded now stay on the device and are retried with the next save.
    await withTimeout(longestUpload.save, uploadRest()).catch(() => {});
    return visit.inTurn(async () => {
      if (!platform.save || !visit.isLatest()) return false;
      const handedIn = await catchUp();
      if (handedIn !== undefined) {
        void (isOwn() ? finish(handedIn) : endElsewhere(handedIn));
        return false;
      }
      if (isUnchecked) throw new RequestFailure('transport');
      if (rivals.size) {
        // Don't save until the user has resolved the conflicts, in this visit or the next.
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

  // If the device's storage is full, there is no draft and closing the app would lose the
  // answers. So save to the platform shortly after each change.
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

  /** Saves at the user's request. Resolves with true if the platform has the answers. */
  async function save(): Promise<boolean> {
    if (refusesPreview() || phase.value !== 'answering') return false;
    try {
      await saving.saveNow();
      if (rivals.size) {
        await choose();
        await saving.saveNow();
      }
      // Stop if the phase changed during the save, e.g. because another device has handed the paper in.
      if (phase.value !== 'answering') return false;
      prompt.showTip(piecesToUpload(answers).length ? '文字已保存，图片或语音未上传，已留在本机' : '保存成功');
      return true;
    } catch (error) {
      prompt.showTip(error instanceof RequestFailure ? failureText(error) : '网络连接失败');
      return false;
    }
  }

  /**
   * Shows the confirmation dialog `question` and resolves with true if the user confirms. Resolves with
   * false if the phase changed while the dialog was open, e.g. because the time ran out.
   */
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
      await withTimeout(longestUpload.handIn, uploadRest()).catch(() => {
        if (!isTimeUp()) throw new FilesLeftBehind();
      });
    }
    const post = () =>
      visit.inTurn(async () => {
        const handedIn = await catchUp();
        if (handedIn !== undefined) return { receipt: handedIn, isElsewhere: !isOwn() };
        await choose();
        if (isUnchecked) mayGoUnchecked ||= await askUnchecked();
        if (isUnchecked && !mayGoUnchecked) throw new RequestFailure('silent');
        sending();
        const sent = platform.post(work());
        const sentChanges = changes.value;
        // Write the draft now, because the app may be closed before the reply arrives.
        void keep({ isHandingIn: options.marksHandIn });
        const receipt = await sent.catch((error) => {
          // After a `'transport'` failure, or a `'silent'` one with `isPostedOnce`, perhaps only the reply was lost.
          if (error instanceof RequestFailure && error.kind === (platform.isPostedOnce ? 'silent' : 'transport'))
            handedInChanges = sentChanges;
          throw error;
        });
        // The platform may take minutes to confirm the hand-in, and the user may submit again meanwhile.
        handedInChanges = sentChanges;
        return { receipt, isElsewhere: false };
      });
    return platform.isPostedOnce
      ? post()
      : handIn(post, platform.isStored && (({ receipt }) => platform.isStored!(receipt)));
  }

  let releaseBack = () => {};

  async function submit({ isForced = false, withoutFiles = false } = {}): Promise<void> {
    if (refusesPreview() || phase.value !== 'answering') return;
    if (!isForced && !(await ask(() => mayHandIn(answers)))) return;

    phase.value = 'handing in';
    // Block the back key, which would otherwise hide the loading indicator and then leave.
    releaseBack = holdBackButton('dialog');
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
    // The hand-in certainly didn't arrive: clear the draft's `isHandingIn` flag, so that the next visit doesn't have to check.
    if (failure && !isOwn()) void keep();
    // The sheet may have been closed during the hand-in, e.g. if `platform.post` navigated away.
    if (isOver()) {
      if (failure instanceof RequestFailure && failure.kind === 'reply') prompt.showTip('提交失败');
      return;
    }
    phase.value = 'answering';
    if (failure instanceof RequestFailure && failure.kind === 'silent') return;
    if (failure instanceof FilesLeftBehind) return offerWithoutFiles();
    // The dialogs below aren't awaited, because the hand-in itself has ended.
    if (failure) {
      prompt.showTip('提交失败');
      void options.failed?.(failure);
    } else void prompt.alert({ body: '当前服务器繁忙，请稍等几分钟再提交，若提交失败请联系老师。', ok: '稍后提交' });
  }

  async function offerWithoutFiles() {
    const body = '有图片或语音没有上传成功，还不能提交。请检查网络后再试，或者不带它们直接提交。';
    if (await ask(() => prompt.confirm({ body, ok: '直接提交', cancel: '返回' })))
      await submit({ isForced: true, withoutFiles: true });
  }

  /**
   * Ends the sheet because the paper was handed in without its present answers: by another device, or by this one before
   * they were changed. The local answers stay in the draft, in case the paper is redone.
   */
  async function endElsewhere(receipt: Receipt) {
    if (isOver()) return;
    phase.value = 'over';
    closeAllDialogs();
    saving.stop();
    void keep();
    await prompt.alert({ body: handedInBefore, ok: '知道了', blockBack: true });
    options.handedIn(platform.outcome(receipt), 'elsewhere');
  }

  async function finish(receipt: Receipt, isKnown = false) {
    // If the user left during the hand-in, only delete the draft, unless a later visit is using it.
    if (isOver()) return void (visit.isLatest() && discard());
    phase.value = 'over';
    closeAllDialogs();
    saving.stop();
    const isWhole = !piecesToUpload(answers).length;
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
    // Don't save during a hand-in, because a save that arrived later would undo the hand-in.
    if (isHandingIn) return;
    // Wait for a running save and then save again, because the running one may lack the latest answers.
    if (!isSavedByHand || !isKept.value) void saving.settled().then(saving.saveSilently);
  });

  // The restored draft may conflict with answers that were given on another device in the meantime, so ask the user at once.
  if (rivals.size) void choose().catch(() => {});

  /** Returns the question at `index`, loading it first if necessary. */
  async function questionAt(index: number) {
    if (load && questions[index]!.unloaded) compare(index, await load(index));
    return questions[index]!;
  }

  return {
    answers,
    upload,
    phase,
    questionAt,
    save,
    submit,
    keep,
    discard,
    /** Returns true if the platform has all answers. */
    isSaved,
    saveLine: saving.line,
    hasSaveFailed: saving.hasFailed,
    /** Starts saving in the background at an interval of `seconds`. */
    saveEvery: (seconds: number) =>
      saving.saveEvery(seconds, () => phase.value === 'answering' && (Boolean(options.savesTime) || !isSaved())),
    stopSaving: saving.stop,
    /** Ends the sheet, so that leaving neither asks for confirmation nor sends anything. */
    close() {
      const isHandingIn = options.marksHandIn && phase.value === 'handing in';
      phase.value = 'over';
      // Write the draft again to record the time spent.
      if (!isSaved()) void keep({ isHandingIn });
    },
  };
}
