import { computed, onScopeDispose, ref, watch } from 'vue';
import { appConf } from '@/core/config/appConf';
import { BackPriority, holdBackButton } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { useMySocket } from '@/core/push/mySocket';
import { dataOf, failureText, flag, maybe, maybeId, number, RequestFailure, sameId, shape, type Clean, type ID } from '@/core/requests';
import { isComplete, waitingPieces } from '@/kits/questions/answering/answers';
import { handIn } from '@/kits/questions/answering/handIn';
import { AnswerSceneCode, exercisesByID, type ExamSubmission } from '@/kits/questions/answering/submission';
import { uploadBy, uploadPieces } from '@/kits/questions/answering/uploadPieces';
import { useAnswers } from '@/kits/questions/answering/useAnswers';
import { useExamClock } from '@/kits/questions/answering/useExamClock';
import { useSaving } from '@/kits/questions/answering/useSaving';
import { within } from '@/kits/questions/answering/within';
import { isHandedIn, type LoadedSheet, type SheetParams } from './loadSheet';
import { openedTest } from './openedTest';
import { loadSubmitHosts, submitAnswers } from './submitHosts';

/** In milliseconds. An upload that takes longer goes on, but holds up nothing else. */
const longestUpload = { save: 15_000, handIn: 60_000 };
const usualInterval = 900;
const alreadyHandedIn = 72;
const examEnded = 2;

const receiptRecord = shape({
  aeid: maybeId,
  answerExam: maybe(shape({ id: maybeId })),
  /** The teacher releases the answers later, and has done so. */
  openAnswerType: flag,
  classOpenAnswerStatus: flag,
});
const recordStatus = shape({ submitStatus: number });

type Receipt = Clean<typeof receiptRecord>;

/** The record that the answers went to; an id of 0 names none. */
const recordIn = ({ aeid, answerExam }: Receipt) => [aeid, answerExam?.id].find((id) => Number(id) > 0);

export interface Outcome {
  aeid?: ID;
  isWithheld: boolean;
}

interface Ends {
  /** The platform has the paper. */
  handedIn: (outcome: Outcome) => void;
  /** The paper had been handed in before, from somewhere else. */
  closed: () => void;
  /** Time is up: the person should see the whole paper. */
  showOverview: () => void;
}

/** A paper being answered: kept on the device, saved now and then, timed where it is an exam, handed in once. */
export function useAnswerSheet(sheet: LoadedSheet, params: SheetParams, ends: Ends) {
  const { classroom, scene, isPreview, examID, aeid, paper, questions } = sheet;
  const { request } = classroom;
  const prompt = usePrompt();
  const isExam = scene === AnswerSceneCode.exam;
  const { examinationRecordID } = params;
  const limit = isExam || isPreview ? paper.spend : undefined;

  /** Only one of these at a time: while it is handed in, nothing is saved, asked or left. */
  const phase = ref<'answering' | 'asking' | 'handing in' | 'over'>('answering');
  const isStopped = ref(false);

  const startTime = Date.now();
  const timeSpent = () => Date.now() - startTime + sheet.used;
  const used = () => (isExam && limit ? Math.min(timeSpent(), limit * 1000) : timeSpent());

  const { answers, changes, isSaved, accept, keep } = useAnswers(questions, { store: sheet.drafts, draft: sheet.draft, used });
  const upload = uploadBy(classroom.upload, { examID });
  const uploadRest = () => uploadPieces(waitingPieces(answers), upload);

  function submission(save: 0 | 1): ExamSubmission {
    const test = openedTest.value;
    const isTest = scene === AnswerSceneCode.classTest;
    return {
      ssk: classroom.account.ssk,
      app: appConf.appKey,
      exam: { examID, answerExamID: Number(aeid), submit: Date.now(), exercises: exercisesByID(questions, answers) },
      save,
      examinationRecordID,
      used: used(),
      sceneID: scene,
      ...(save && {
        scanExamID: isTest && sameId(test?.examID, examID) ? test?.scanid : undefined,
        method: params.method,
        assignmentItemID: params.type === 'correct' ? undefined : params.itemid,
      }),
    };
  }

  /** The list of class tests shows what has become of this one. */
  function tellList(news: { answerStatus: number; aeid?: ID }) {
    const test = openedTest.value;
    if (scene === AnswerSceneCode.classTest && test && sameId(test.examID, examID)) Object.assign(test, news);
  }

  const saving = useSaving(async () => {
    // What cannot be uploaded now stays on the device and is tried again next time.
    await within(longestUpload.save, uploadRest()).catch(() => {});
    const version = changes.value;
    await request.post('submitExam/saveAnswer', { _host: 'BARE_HOST', data: { content: JSON.stringify(submission(0)), aeid } });
    tellList({ answerStatus: 1 });
    void accept(version);
  });
  saving.savedAt.value = sheet.savedAt;

  function refusesPreview() {
    if (isPreview) prompt.showTip('作答预览不支持该操作');
    return isPreview;
  }

  /** Resolves with whether the answers are with the platform. */
  async function save(): Promise<boolean> {
    if (refusesPreview() || phase.value !== 'answering') return false;
    try {
      await saving.saveNow();
      prompt.showTip(waitingPieces(answers).length ? '文字已保存，图片或语音未上传，已留在本机' : '保存成功');
      return true;
    } catch (error) {
      prompt.showTip(error instanceof RequestFailure ? failureText(error) : '网络连接失败');
      return false;
    }
  }

  const closeAllDialogs = () => [...prompt.dialogs].forEach((dialog) => dialog.close());

  async function demandHandIn(title: string) {
    closeAllDialogs();
    ends.showOverview();
    await prompt.alert({ title, ok: '确定提交', blockBack: true });
    await submit({ isForced: true });
  }

  const clock = limit ? useExamClock(limit, timeSpent) : undefined;
  const minutesLeft = () => clock?.minutes.value ?? Infinity;
  let hasSeenEnd = false;
  let hasSeenWarning = false;

  const isOnItsWay = () => phase.value === 'handing in' || phase.value === 'over';

  function lookAtClock() {
    if (isOnItsWay() || isStopped.value) return;
    if (minutesLeft() <= 0 && !hasSeenEnd) {
      hasSeenEnd = true;
      void demandHandIn('考试时间已经到了，请抓紧时间交卷。');
    } else if (minutesLeft() === 15 && !hasSeenWarning) {
      hasSeenWarning = true;
      prompt.showTip('距离本次考试结束只有15分钟了，请抓紧时间作答，或检查试题答案。');
    }
  }

  watch(minutesLeft, lookAtClock, { immediate: true });

  let stopCheck: ReturnType<typeof setInterval> | undefined;

  async function checkStop() {
    const reply = await request.jsonp('exam/getRecordStatus', { _host: 'TMS_HOST', examinationRecordID }).catch(() => undefined);
    if (!reply || dataOf(recordStatus, reply).submitStatus !== examEnded || isStopped.value || isOnItsWay()) return;
    isStopped.value = true;
    stopTimers();
    void demandHandIn('已停止作答，请马上交卷。');
  }

  function startTimers(seconds: number) {
    stopTimers();
    saving.saveEvery(seconds, () => phase.value === 'answering');
    if (isExam) stopCheck = setInterval(() => void checkStop(), seconds * 1000);
  }

  function stopTimers() {
    saving.stop();
    clearInterval(stopCheck);
  }

  if (!isPreview) {
    startTimers(sheet.interval || usualInterval);
    loadSubmitHosts(classroom).then(({ submitInterval }) => {
      if (submitInterval && phase.value !== 'over' && !isStopped.value) startTimers(submitInterval);
    }).catch(() => {});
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

  async function mayHandIn() {
    const minutes = minutesLeft();
    const choice = { ok: '确定', cancel: '继续做' };
    if (isExam && limit && minutes > 0 && !(await prompt.confirm({ body: `距离本次考试结束还有${minutes}分钟，请认真检查，交卷后将无法继续作答。`, ...choice }))) return false;
    return answers.every(isComplete) || prompt.confirm({ body: '还有题目未做，确认提交吗', ...choice });
  }

  async function post() {
    await within(longestUpload.handIn, uploadRest());
    // The app may be closed before the answer comes.
    void keep({ isHandingIn: true });
    const reply = await submitAnswers(classroom, scene, JSON.stringify(submission(1)));
    return dataOf(receiptRecord, reply);
  }

  const isStored = (receipt: Receipt) => isHandedIn(classroom, recordIn(receipt) ?? aeid);

  async function tellFailure(error: unknown) {
    prompt.showTip('提交失败');
    if (!isExam) return;
    if (error instanceof RequestFailure && error.status === alreadyHandedIn) {
      phase.value = 'over';
      await prompt.alert({ body: '你已交卷，不能重复提交，请尽快关闭作答页面', ok: '关闭', blockBack: true });
      ends.closed();
      return;
    }
    const body = '提交失败，请检查网络再重新提交。若多次失败，请联系老师。';
    const isOver = minutesLeft() <= 0 || isStopped.value;
    if (isOver) await prompt.alert({ body, ok: '重新提交', blockBack: true });
    if (isOver || await prompt.confirm({ body, ok: '重新提交' })) await submit({ isForced: true });
  }

  let releaseBack = () => {};

  async function submit({ isForced = false } = {}) {
    if (refusesPreview() || phase.value !== 'answering') return;
    phase.value = 'asking';
    const isWanted = isForced || await mayHandIn();
    // Time may have run out over the question, and the paper be on its way.
    if (phase.value !== 'asking') return;
    phase.value = 'answering';
    if (!isWanted) return;

    phase.value = 'handing in';
    releaseBack = holdBackButton(BackPriority.blockingDialog);
    let failure: unknown;
    try {
      const receipt = await prompt.loading.during(saving.settled().then(() => handIn(post, isStored)), '正在提交');
      if (receipt) return await finish(receipt);
    } catch (error) {
      failure = error;
    } finally {
      releaseBack();
    }
    phase.value = 'answering';
    // The dialogs below stay for as long as they like: the hand-in itself has ended.
    if (failure) void tellFailure(failure);
    else void prompt.alert({ body: '当前服务器繁忙，请稍等几分钟再提交，若提交失败请联系老师。', ok: '稍后提交' });
    lookAtClock();
  }

  async function finish(receipt: Receipt) {
    phase.value = 'over';
    closeAllDialogs();
    stopTimers();
    clock?.stop();
    void accept(changes.value);
    const stored = recordIn(receipt) ?? aeid;
    tellList({ answerStatus: 2, aeid: stored });
    ends.handedIn({ aeid: stored, isWithheld: receipt.openAnswerType && !receipt.classOpenAnswerStatus });
  }

  onScopeDispose(() => {
    releaseBack();
    stopTimers();
    const isLeft = phase.value !== 'over';
    const isAsking = phase.value === 'asking';
    phase.value = 'over';
    if (isAsking) closeAllDialogs();
    if (isPreview || !isLeft || isSaved()) return;
    void keep();
    // One under way may lack the last answers.
    void saving.settled().then(saving.saveSilently);
  });

  const saveLine = computed(() => (isPreview ? '此处显示学生作答时手动或自动保存答案的时间' : saving.line.value));

  return {
    answers, upload, phase, isExam, saveLine, hasSaveFailed: saving.hasFailed, save, submit,
    /** Undefined where the paper is not timed. */
    minutes: computed(() => (clock ? Math.max(0, clock.minutes.value) : undefined)),
  };
}

export type Answering = ReturnType<typeof useAnswerSheet>;
