import { onScopeDispose, ref, watch } from 'vue';
import { holdBackButton } from '@/core/navigation';
import { closeAllDialogs, usePrompt } from '@/core/prompt';
import { failureText, RequestFailure } from '@/core/requests';
import type { Question } from '@/kits/questions/question/question';
import { isComplete, piecesToUpload, type QuestionAnswer } from './answers';
import type { Join } from './pieces';
import { createSheetSync, FilesLeftBehind, type HandedIn, type SheetPlatform, type SyncOptions } from './sheetSync';
import { useAnswers, type DraftStore } from './useAnswers';
import { useSaving } from './useSaving';

export interface SheetOptions<Outcome> extends SyncOptions {
  questions: Question[];
  drafts?: DraftStore;
  /** Time of the last save on the platform. */
  savedAt?: number;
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
  /** Returns true if the hand-in may go ahead. The default asks the user for confirmation if some questions are unanswered. */
  mayHandIn?: (answers: QuestionAnswer[]) => boolean | Promise<boolean>;
  handedIn: (outcome: Outcome, from: 'here' | 'elsewhere') => unknown;
  /** Called when the hand-in was rejected or the platform was unreachable. A toast has already been shown. */
  failed?: (error: unknown) => unknown;
}

/** Message for a paper that was handed in without some files because the time was up. */
export const withoutFilesText = '答案已提交，但有图片或语音没有上传成功，不在其中。请告诉老师。';

/** Message for a paper that is already handed in, by another device or by this one before its answers were changed. */
const handedInBeforeText = '这份试卷已经提交过了，这里的答案没有再次提交。';

/** Asks the user to confirm the hand-in if some questions are unanswered. */
export const askForTheRest = (answers: QuestionAnswer[], choice = { ok: '确定', cancel: '继续做' }) =>
  answers.every(isComplete) || usePrompt().confirm({ body: '还有题目未做，确认提交吗', ...choice });

/** Manages a paper while it is answered: stores a draft on the device, saves periodically, and hands it in once. */
export function useSheet<Receipt, Outcome>(platform: SheetPlatform<Receipt, Outcome>, options: SheetOptions<Outcome>) {
  const {
    questions,
    isPreview = false,
    isSavedByHand = false,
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

  const kept = useAnswers(questions, {
    store: options.drafts,
    draft: options.draft,
    join: options.join,
    keepsQuestions: Boolean(load),
    used,
  });
  const { answers, changes, isSaved, isKept, rivals, compare, keep, discard } = kept;
  const sync = createSheetSync(platform, options, kept);

  const saving = useSaving(async () => {
    const outcome = await sync.save();
    // If there are conflicts, nothing is saved until the user has resolved them, in this visit or the next.
    if (outcome === 'conflict' && phase.value === 'answering') void sync.resolveConflicts().catch(() => {});
    if (typeof outcome === 'object') void end(outcome);
    return outcome === 'saved';
  });
  saving.savedAt.value = options.savedAt;

  let soon: ReturnType<typeof setTimeout> | undefined;

  // If the device's storage is full, there is no draft and closing the app would lose the
  // answers. So save to the platform shortly after each change, and once a conflict is resolved.
  watch([changes, isKept, () => rivals.size], () => {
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
      if (rivals.size && phase.value === 'answering') {
        await sync.resolveConflicts();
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

  let releaseBack = () => {};

  /** Hands the paper in. Resolves with true if the platform has it. */
  async function submit({ isForced = false, withoutFiles = false } = {}): Promise<boolean> {
    if (refusesPreview() || phase.value !== 'answering') return false;
    if (!isForced && !(await ask(() => mayHandIn(answers)))) return false;

    phase.value = 'handing in';
    // Block the back key, which would otherwise hide the loading indicator and then leave.
    releaseBack = holdBackButton('dialog');
    let failure: unknown;
    try {
      const handIn = saving.settled().then(() => sync.submit({ withoutFiles }));
      const sent = await prompt.loading.during(handIn, '正在提交');
      if (sent) {
        await end(sent, withoutFiles);
        return true;
      }
    } catch (error) {
      failure = error;
    } finally {
      releaseBack();
    }
    // The sheet may have been closed during the hand-in, e.g. if `platform.post` navigated away.
    if (isOver()) {
      if (failure instanceof RequestFailure && failure.kind === 'reply') prompt.showTip('提交失败');
      return false;
    }
    phase.value = 'answering';
    if (failure instanceof RequestFailure && failure.kind === 'silent') return false;
    if (failure instanceof FilesLeftBehind) return offerWithoutFiles();
    // The dialogs below aren't awaited, because the hand-in itself has ended.
    if (failure) {
      prompt.showTip('提交失败');
      void options.failed?.(failure);
    } else void prompt.alert({ body: '当前服务器繁忙，请稍等几分钟再提交，若提交失败请联系老师。', ok: '稍后提交' });
    return false;
  }

  async function offerWithoutFiles() {
    const body = '有图片或语音没有上传成功，还不能提交。请检查网络后再试，或者不带它们直接提交。';
    const goesOn = await ask(() => prompt.confirm({ body, ok: '直接提交', cancel: '返回' }));
    return goesOn && submit({ isForced: true, withoutFiles: true });
  }

  /** Ends the sheet because the platform has the paper. Pass `isKnown` if the user knows that files are missing. */
  async function end({ receipt, isElsewhere }: HandedIn<Receipt>, isKnown = false) {
    // If the user left during the hand-in, only delete the draft, unless a later visit is using it.
    if (isOver()) return void (!isElsewhere && sync.isLatest() && discard());
    phase.value = 'over';
    closeAllDialogs();
    saving.stop();
    const lacksFiles = !isKnown && piecesToUpload(answers).length > 0;
    // Answers that the paper lacks stay in the draft, in case it is redone.
    void (isElsewhere ? keep() : discard());
    const notice = isElsewhere ? handedInBeforeText : lacksFiles && withoutFilesText;
    if (notice) await prompt.alert({ body: notice, ok: '知道了', blockBack: true });
    options.handedIn(platform.outcome(receipt), isElsewhere ? 'elsewhere' : 'here');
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
  if (rivals.size) void sync.resolveConflicts().catch(() => {});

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
      // If the user left during a hand-in, keep the draft's `isHandingIn` flag, because the paper may have arrived.
      if (isOver()) return;
      const isHandingIn = options.marksHandIn && phase.value === 'handing in';
      phase.value = 'over';
      // Write the draft again to record the time spent.
      if (!isSaved()) void keep({ isHandingIn });
    },
  };
}
