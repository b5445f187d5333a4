import { watch } from 'vue';
import { appConf } from '@/core/config/appConf';
import { useWayOn, type Link } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { currentAccount, deviceStore } from '@/core/storage';
import { hasAnswer, startAnswer, type QuestionAnswer } from '@/kits/questions/answering/answers';
import { exercisesByPlace, type ExamSubmission } from '@/kits/questions/answering/submission';
import { uploadBy } from '@/kits/questions/answering/uploadPieces';
import type { Draft, DraftStore } from '@/kits/questions/answering/useAnswers';
import { useSheet, type Work } from '@/kits/questions/answering/useSheet';
import { QuestionType, type Question } from '@/kits/questions/question/question';
import { readReceipt, type Paper, type Receipt } from './paper';
import type { PaperUse, SheetState } from './paperUse';

const drafts = deviceStore<Draft>('papers');

/** Where a paper's answers wait on this device for the platform. */
export function draftsOf(key: string): DraftStore {
  const own = drafts.of(currentAccount());
  return { read: () => own.get(key), write: (draft) => own.set(key, draft), remove: () => own.remove(key) };
}

/** A comprehensive question counts once nothing in it is left out. */
export const isDone = ({ type }: Question, { items }: QuestionAnswer) => (type === QuestionType.comprehensive
  ? items.every(({ chosen, parts }) => chosen.length > 0 || (parts.length > 0 && parts.every((pieces) => pieces.length > 0)))
  : items.some(hasAnswer));

/** Where a paper goes on: at the first item without an answer, else at its beginning. */
export function firstOpen(questions: Question[], answers: QuestionAnswer[]) {
  for (const [index, { items }] of questions.entries()) {
    const itemIndex = items.findIndex(({ isAnswered }, place) => !isAnswered && !hasAnswer(answers[index]!.items[place]!));
    if (itemIndex >= 0) return { index, itemIndex };
  }
  return { index: 0, itemIndex: 0 };
}

/** A paper being answered: kept on this device until the platform has it. */
export function usePaperSheet(use: PaperUse, paper: Paper, draft?: Draft) {
  const { questions } = paper;
  const prompt = usePrompt();
  const { giveWay } = useWayOn();

  const startTime = Date.now();
  const usedBefore = Math.max(paper.used * 1000, draft?.used ?? 0);
  const used = () => usedBefore + Date.now() - startTime;

  /** Seconds that have passed, or that are left. */
  const clock = () => (use.countsDown
    ? Math.max(0, Math.round(paper.spend - used() / 1000))
    : Math.floor(used() / 1000));

  const state = (): SheetState => ({
    isComplete: questions.every((question, index) => isDone(question, answers[index]!)),
    minutesLeft: Math.floor(clock() / 60),
  });

  /** Questions that were answered otherwise than the platform knows. */
  const changed = new Set<number>();

  async function post(save: 0 | 1, work: Work) {
    const submission: ExamSubmission = {
      app: appConf.appKey,
      exam: {
        examID: paper.examID!,
        answerExamID: paper.aeid ?? null,
        submit: Date.now(),
        exercises: exercisesByPlace(questions, work.answers, save ? undefined : (index) => changed.has(index)),
      },
      save,
      used: Math.round(work.used),
      ...use.fields,
    };
    return readReceipt(await use.send(JSON.stringify(submission)));
  }

  function leaveFor(next?: Link) {
    sheet.close();
    return giveWay(next);
  }

  const { leave } = use;
  const sheet = useSheet<Receipt, Receipt>({
    save: leave.offersSaving ? (work) => post(0, work) : undefined,
    post: (work) => post(1, work),
    outcome: (receipt) => receipt,
  }, {
    questions, draft, used,
    drafts: draftsOf(use.key),
    record: use.key,
    upload: uploadBy(undefined, { examID: paper.examID }),
    mayHandIn() {
      const question = use.check(state());
      return !question || prompt.confirm(question);
    },
    handedIn(receipt) {
      prompt.showTip('提交成功');
      void leaveFor(use.handedIn(receipt));
    },
  });
  const { answers } = sheet;

  answers.forEach((answer, index) => {
    if (draft && JSON.stringify(answer) !== JSON.stringify(startAnswer(questions[index]!))) changed.add(index);
    watch(answer, () => changed.add(index), { deep: true, flush: 'sync' });
  });

  let hasTriedToHandIn = false;

  function handIn() {
    hasTriedToHandIn = true;
    return sheet.submit();
  }

  async function saveAndLeave() {
    if (await sheet.save()) await leaveFor(leave.next);
  }

  async function forgetAndLeave() {
    void sheet.discard();
    await leaveFor();
  }

  async function back() {
    if (sheet.phase.value !== 'answering') return;
    if (!changed.size && !hasTriedToHandIn) {
      await leaveFor();
    } else if (leave.offersSaving) {
      prompt.open({
        title: '退出练习？',
        buttons: [
          { text: '下次继续做', isMain: true, action: () => void saveAndLeave() },
          { text: '退出练习', isDangerous: true, action: () => void forgetAndLeave() },
          // Not every phone has a back key to close the dialog.
          { text: '继续做题' },
        ],
      });
    } else if (await prompt.confirm(leave.ask(state()))) {
      await leaveFor(leave.next);
    }
  }

  return { answers, upload: sheet.upload, clock, handIn, back };
}

export type PaperSheet = ReturnType<typeof usePaperSheet>;
