import { onScopeDispose } from 'vue';
import { appConf } from '@/core/config/appConf';
import { runExclusively } from '@/core/exclusive';
import { useScreenNavigation, type Link } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { RequestFailure, sameId, showFailure } from '@/core/requests';
import { sendWithRepeatWarning } from '@/core/sendWithRepeatWarning';
import { watchSignOut } from '@/core/session';
import { currentAccountID, deviceStore } from '@/core/storage';
import { hasAnswer, isComplete, type QuestionAnswer } from '@/kits/questions/answering/answers';
import { exercisesByPlace, type ExamSubmission } from '@/kits/questions/answering/submission';
import { createPieceUploader } from '@/kits/questions/answering/uploadPieces';
import type { Draft, DraftStore } from '@/kits/questions/answering/useAnswers';
import type { RemoteChanges, Work } from '@/kits/questions/answering/sheetSync';
import { useSheet } from '@/kits/questions/answering/useSheet';
import { QuestionType, type Question } from '@/kits/questions/question/question';
import { readReceipt, type Paper, type Receipt } from './paper';
import type { PaperOptions, SheetState } from './paperOptions';

const drafts = deviceStore<Draft>('papers');

/** Returns the store for a paper's draft on this device. */
export function draftsOf(key: string): DraftStore {
  const own = drafts.of(currentAccountID());
  return { read: () => own.get(key), write: (draft) => own.set(key, draft), remove: () => own.remove(key) };
}

/**
 * Loads the draft that an earlier visit left. If that visit's hand-in was interrupted, the app can't
 * check whether it arrived, so it asks the user whether to start again or continue.
 */
export async function takeUpDraft(key: string) {
  const stillSignedIn = watchSignOut();
  const store = draftsOf(key);
  const draft = await store.read();
  const body = '上次提交时网络中断。如果已经有结果，请重新作答；没有结果，可以接着上次的答案做。';
  if (!draft?.isHandingIn) return draft;
  const startsAgain = await usePrompt().confirm({ body, ok: '重新作答', cancel: '接着做' });
  // A lost session closes the question, too. Don't open the paper then, because it would be saved as the next user's.
  await stillSignedIn();
  if (!startsAgain) return { ...draft, isHandingIn: false };
  await store.remove();
  return undefined;
}

/**
 * True if the answer card marks a question as answered. A comprehensive question needs an
 * answer for every item and blank; for other questions any answer is enough.
 */
export const isDone = ({ type }: Question, { items }: QuestionAnswer) =>
  type === QuestionType.comprehensive
    ? items.every(
        ({ chosen, parts }) => chosen.length > 0 || (parts.length > 0 && parts.every((pieces) => pieces.length > 0)),
      )
    : items.some(hasAnswer);

const isBegun = ({ items }: Question) => items.some(({ isAnswered }) => isAnswered);

/** Returns the position at which to resume a paper: the first unanswered item, or else the start. */
export function firstOpen(questions: Question[], answers: QuestionAnswer[]) {
  for (const [index, { items }] of questions.entries()) {
    const itemIndex = items.findIndex(
      ({ isAnswered }, place) => !isAnswered && !hasAnswer(answers[index]!.items[place]!),
    );
    if (itemIndex >= 0) return { index, itemIndex };
  }
  return { index: 0, itemIndex: 0 };
}

/** Manages an academy paper while it is answered. The answers are stored as a draft until the platform has them. */
export function useAnswerSheet(options: PaperOptions, paper: Paper, draft?: Draft) {
  const { questions } = paper;
  const prompt = usePrompt();
  const { replaceScreen } = useScreenNavigation();

  const startTime = Date.now();
  const usedBefore = Math.max(paper.used * 1000, draft?.used ?? 0);
  const used = () => usedBefore + Date.now() - startTime;

  /** Returns the elapsed seconds, or the remaining ones with `countsDown`. */
  const clock = () =>
    options.countsDown ? Math.max(0, Math.round(paper.spend - used() / 1000)) : Math.floor(used() / 1000);

  const state = (): SheetState => ({
    // Stricter than the answer card's marks, so that no question is handed in with unanswered items unnoticed.
    isComplete: questions.every((question, index) => isDone(question, answers[index]!) && isComplete(answers[index]!)),
    minutesLeft: Math.floor(clock() / 60),
  });

  async function post(save: 0 | 1, work: Work) {
    const submission: ExamSubmission = {
      app: appConf.appKey,
      exam: {
        examID: paper.examID!,
        answerExamID: paper.aeid ?? null,
        submit: Date.now(),
        exercises: exercisesByPlace(questions, work.answers, save ? undefined : work.isChanged),
      },
      save,
      used: Math.round(work.used),
      ...options.fields,
    };
    return readReceipt(await options.send(JSON.stringify(submission)));
  }

  /** The screen to open after the answer sheet. It is kept so that the hand-in button can retry if that screen failed to open. */
  let following: Link | undefined;

  function leaveFor(next?: Link) {
    sheet.close();
    following = next;
    return replaceScreen(next);
  }

  const { leave } = options;

  /** Reloads the paper to get answers that another phone may have saved meanwhile. */
  async function loadChanges(): Promise<RemoteChanges<Receipt>> {
    const present = await options.load().catch((error) => {
      // If the platform refuses to load the paper again, skip the check, because it still accepts the hand-in.
      if (error instanceof RequestFailure && error.kind === 'reply') return undefined;
      throw error;
    });
    // If another device has handed the paper in, it loads without answers, because academy
    // papers can be taken repeatedly. There is then nothing to merge.
    const isSame = present && sameId(present.examID, paper.examID) && present.questions.some(isBegun);
    return isSame
      ? {
          questions: questions.flatMap(({ id }, index) => {
            const question = present.questions.find((one) => sameId(one.id, id));
            return question ? [[index, question] as const] : [];
          }),
        }
      : {};
  }

  const handInOnce = (work: Work) =>
    sendWithRepeatWarning(
      () => post(1, work),
      '网络中断，试卷可能已经提交。请先看看有没有结果，没有时再提交。',
      () => leaveFor(leave.next),
    );

  const sheet = useSheet<Receipt, Receipt>(
    {
      loadChanges: leave.offersSaving && !paper.isMadeByLoading ? loadChanges : undefined,
      save: leave.offersSaving ? (work) => post(0, work) : undefined,
      post: handInOnce,
      isPostedOnce: true,
      outcome: (receipt) => receipt,
    },
    {
      questions,
      draft,
      used,
      drafts: draftsOf(options.key),
      marksHandIn: true,
      record: options.key,
      upload: createPieceUploader(undefined, { examID: paper.examID }),
      mayHandIn() {
        const question = options.check(state());
        return !question || prompt.confirm(question);
      },
      handedIn(receipt) {
        prompt.showTip('提交成功');
        void leaveFor(options.handedIn(receipt));
      },
    },
  );
  const { answers } = sheet;

  // Store the time spent every 10 s, so that reloading the page doesn't reset the clock.
  const keeping = setInterval(() => sheet.phase.value === 'answering' && void sheet.keep(), 10_000);
  onScopeDispose(() => clearInterval(keeping));

  let hasTriedToHandIn = false;

  function handIn() {
    if (sheet.phase.value === 'over') return replaceScreen(following);
    hasTriedToHandIn = true;
    return runExclusively(options.key, sheet.submit);
  }

  async function saveAndLeave() {
    // If the pupil presses back to answer on, don't leave. `save` tells the outcome itself.
    if (await prompt.loading.toOpen(sheet.save())) await leaveFor(leave.next);
  }

  async function forgetAndLeave() {
    void sheet.discard();
    await leaveFor();
  }

  async function back() {
    if (sheet.phase.value === 'over') return replaceScreen();
    if (sheet.phase.value !== 'answering') return;
    if (sheet.isSaved() && !hasTriedToHandIn) {
      await leaveFor();
    } else if (leave.offersSaving) {
      prompt.open({
        title: '退出练习？',
        buttons: [
          { text: '下次继续做', isMain: true, action: () => void saveAndLeave().catch(showFailure) },
          { text: '退出练习', isDangerous: true, action: () => void forgetAndLeave() },
          // Explicit cancel button, because not every phone has a back key to close the dialog.
          { text: '继续做题' },
        ],
      });
    } else if (await prompt.confirm(leave.ask(state()))) {
      await leaveFor(leave.next);
    }
  }

  return { answers, upload: sheet.upload, clock, handIn, back };
}

export type AnswerSheet = ReturnType<typeof useAnswerSheet>;
