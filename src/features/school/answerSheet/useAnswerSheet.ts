import { computed, onScopeDispose, ref, watch } from 'vue';
import { closeAllDialogs, usePrompt } from '@/core/prompt';
import { useAppProfile } from '@/core/profile';
import { useMySocket } from '@/core/push/mySocket';
import { dataOf, number, shape } from '@/core/requests';
import type { QuestionAnswer } from '@/kits/questions/answering/answers';
import { AnswerSceneCode } from '@/kits/questions/answering/submission';
import { createPieceUploader } from '@/kits/questions/answering/uploadPieces';
import { useExamClock } from '@/kits/questions/answering/useExamClock';
import type { SheetPlatform } from '@/kits/questions/answering/sheetSync';
import { askForTheRest, useSheet } from '@/kits/questions/answering/useSheet';
import { classroomPaper, isRefusedAsSecond } from './classroomPaper';
import { recordName, type LoadedSheet, type Outcome, type SheetParams } from './loadSheet';
import { tellTestList } from './openedTest';
import { loadSubmitHosts } from './submitHosts';

const usualInterval = 900;
const examEnded = 2;

export const recordStatus = shape({ submitStatus: number });

interface Ends {
  /** Called when the platform has the paper. */
  handedIn: (outcome: Outcome, from: 'here' | 'elsewhere') => void;
  /** Called when the platform rejected an exam because it was already handed in elsewhere. */
  closed: () => void;
  /** Called when the time is up, to show the overview of the whole paper. */
  showOverview: () => void;
}

/**
 * Manages a homework, class test or exam while it is answered. Extends `useSheet`
 * with the autosave timer and, for exams, the time limit.
 */
export function useAnswerSheet(sheet: LoadedSheet, params: SheetParams, ends: Ends) {
  const { classroom, scene, isPreview, examID, aeid, paper } = sheet;
  const prompt = usePrompt();
  const isExam = scene === AnswerSceneCode.exam;
  const { examinationRecordID } = params;
  const limit = isExam || isPreview ? paper.spend : undefined;

  const startTime = Date.now();
  const timeSpent = () => Date.now() - startTime + sheet.used;

  const clock = limit ? useExamClock(limit, timeSpent) : undefined;
  const minutesLeft = () => clock?.minutes.value ?? Infinity;
  const isStopped = ref(false);
  const isTimeUp = () => minutesLeft() <= 0 || isStopped.value;

  async function mayHandIn(answers: QuestionAnswer[]) {
    const minutes = minutesLeft();
    const body = `距离本次考试结束还有${minutes}分钟，请认真检查，交卷后将无法继续作答。`;
    if (isExam && limit && minutes > 0 && !(await prompt.confirm({ body, ok: '确定', cancel: '继续做' }))) return false;
    return askForTheRest(answers);
  }

  async function failed(error: unknown) {
    if (!isExam) return;
    if (isRefusedAsSecond(error)) {
      close();
      await prompt.alert({ body: '你已交卷，不能重复提交，请尽快关闭作答页面', ok: '关闭', blockBack: true });
      ends.closed();
      return;
    }
    const body = '提交失败，请检查网络再重新提交。若多次失败，请联系老师。';
    const isOver = isTimeUp();
    if (isOver) await prompt.alert({ body, ok: '重新提交', blockBack: true });
    if (isOver || (await prompt.confirm({ body, ok: '重新提交' }))) await submit({ isForced: true });
  }

  const platform = (sheet.platform ?? classroomPaper(sheet, params)) as SheetPlatform<unknown, Outcome>;
  const isSavedByHand = Boolean(sheet.platform);
  const { phase, submit, save, close, saveEvery, stopSaving, saveLine, hasSaveFailed, answers, upload, questionAt } =
    useSheet(
      {
        ...platform,
        async save(work) {
          await platform.save?.(work);
          if (scene === AnswerSceneCode.classTest) tellTestList(sheet, { answerStatus: 1 });
        },
      },
      {
        questions: sheet.questions,
        record: recordName(classroom, sheet.record ?? aeid),
        isSavedByHand,
        savesTime: isExam,
        join: sheet.join,
        load: sheet.load,
        draft: sheet.draft,
        drafts: sheet.drafts,
        marksHandIn: !sheet.wasHandedIn,
        savedAt: sheet.savedAt,
        used: () => (isExam && limit ? Math.min(timeSpent(), limit * 1000) : timeSpent()),
        upload: createPieceUploader(classroom.upload, { examID }),
        isPreview,
        isTimeUp,
        mayHandIn,
        failed,
        handedIn: ends.handedIn,
      },
    );

  const isOnItsWay = () => phase.value === 'handing in' || phase.value === 'over';

  async function demandHandIn(title: string) {
    closeAllDialogs();
    ends.showOverview();
    await prompt.alert({ title, ok: '确定提交', blockBack: true });
    await submit({ isForced: true });
  }

  let hasSeenEnd = false;
  let hasSeenWarning = false;

  // Watch `phase` too, in case the time ran out during a hand-in that then failed.
  watch(
    [minutesLeft, phase],
    () => {
      if (isOnItsWay() || isStopped.value) return;
      if (minutesLeft() <= 0 && !hasSeenEnd) {
        hasSeenEnd = true;
        void demandHandIn('考试时间已经到了，请抓紧时间交卷。');
      } else if (minutesLeft() === 15 && !hasSeenWarning) {
        hasSeenWarning = true;
        prompt.showTip('距离本次考试结束只有15分钟了，请抓紧时间作答，或检查试题答案。');
      }
    },
    { immediate: true },
  );

  let stopCheck: ReturnType<typeof setInterval> | undefined;
  onScopeDispose(() => clearInterval(stopCheck));

  async function checkStop() {
    if (isOnItsWay()) return;
    const reply = await classroom.request
      .jsonp('exam/getRecordStatus', { _host: 'TMS_HOST', examinationRecordID })
      .catch(() => undefined);
    if (!reply || dataOf(recordStatus, reply).submitStatus !== examEnded || isStopped.value || isOnItsWay()) return;
    isStopped.value = true;
    stopSaving();
    clearInterval(stopCheck);
    void demandHandIn('已停止作答，请马上交卷。');
  }

  function startTimers(seconds: number) {
    saveEvery(seconds);
    clearInterval(stopCheck);
    if (isExam) stopCheck = setInterval(() => void checkStop(), seconds * 1000);
  }

  if (!isPreview && !isSavedByHand) {
    startTimers(sheet.interval || usualInterval);
    loadSubmitHosts(classroom)
      .then(({ submitInterval }) => {
        if (submitInterval && phase.value !== 'over' && !isStopped.value) startTimers(submitInterval);
      })
      .catch(() => {});
  }

  if (isExam) {
    const room = `examinationRecord${examinationRecordID}`;
    const { listen, send } = useMySocket();
    const join = () => {
      send('subscribe', { channel: room });
      send('joinRoom', { roomName: room });
    };
    join();
    onScopeDispose(listen('connect', join));
  }

  const counts = useAppProfile().countsQuestions ? ('exercises' as const) : ('entries' as const);

  return {
    /**
     * `total` is the number of questions. `counts` says how they are counted: `'exercises'` counts
     * whole questions, `'entries'` counts each numbered item separately.
     */
    counts,
    total: sheet.sections.reduce((sum, section) => sum + section[counts].length, 0),
    answers,
    upload,
    questionAt,
    phase,
    isExam,
    isSavedByHand,
    hasSaveFailed,
    save,
    submit,
    saveLine: computed(() => (isPreview ? '此处显示学生作答时手动或自动保存答案的时间' : saveLine.value)),
    /** Remaining minutes; undefined if the paper has no time limit. */
    minutes: computed(() => (clock ? Math.max(0, clock.minutes.value) : undefined)),
  };
}

export type Answering = ReturnType<typeof useAnswerSheet>;
