import { computed, getCurrentScope, onScopeDispose, reactive, ref, shallowRef, watch } from 'vue';
import { useNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { appTips } from '@/core/profile';
import { failWith } from '@/core/requests';
import { allowsMany, hasAnswer, piecesToUpload, type QuestionAnswer } from '@/kits/questions/answering/answers';
import { joinLines } from '@/kits/questions/answering/pieces';
import { createPieceUploader, uploadPieces } from '@/kits/questions/answering/uploadPieces';
import { useAnswers } from '@/kits/questions/answering/useAnswers';
import { useTurning } from '@/kits/questions/answering/useTurns';
import { pickScore, selfScore } from '@/kits/questions/marking/selfScore';
import { createQuestionCache } from '@/kits/questions/question/createQuestionCache';
import { hasOnlyChoices, isRight, type Item, type Question } from '@/kits/questions/question/question';
import { createDelivery, type GivenAnswer } from './delivery';
import { arrival, draftOf, follow, keptPlace } from './keptRun';
import { usualWords, type PlayedQuestion, type Run, type SelfAppraisal } from './run';
import { markChoice } from './writeAnswer';

/** True if one tap answers the question, i.e. it has just one single-choice item. */
export const isTapped = ({ items: [first, ...others] }: Question) =>
  first !== undefined && first.isChoice && !allowsMany(first) && !others.length;

export const awaitsScore = ({ isChoice, answerID, scores }: Item) =>
  !isChoice && answerID !== undefined && scores.self === undefined;

function reveal(question: PlayedQuestion, { items }: QuestionAnswer) {
  question.isAnswered = true;
  question.items.forEach((item, index) => {
    const { chosen, parts } = items[index]!;
    item.isAnswered = hasAnswer(items[index]!);
    item.chosen = [...chosen];
    if (item.isChoice) item.scores.own = markChoice(item, chosen).myScore;
    else
      item.parts.forEach((part, place) => {
        part.answer = joinLines(parts[place] ?? []);
      });
  });
}

/** Holds the state of a practice run: the exercise on screen, the answers, and their delivery to the platform. */
export function usePlayer(run: Run, start: number) {
  const scope = getCurrentScope()!;
  const { showTip, confirm } = usePrompt();
  const { entries, upload = createPieceUploader(), tries = 1, closedBy = 'score', words = usualWords } = run;
  const last = entries.length - 1;

  const savedPosition = keptPlace(run);
  // If there is no history, the page was reloaded during the run: resume at the stored index.
  const resumedAt = useNavigation().canGoBack ? undefined : savedPosition.index;
  const index = ref(Math.min(Math.max(resumedAt ?? start, 0), last));
  const itemIndex = ref(0);
  watch(index, savedPosition.keep, { immediate: true });

  let isHere = true;
  onScopeDispose(() => {
    isHere = false;
  });

  type Drafted = ReturnType<typeof useAnswers> & GivenAnswer & { tries: number };
  const drafts = new Map<number, Drafted>();

  const questions = createQuestionCache(async (position): Promise<PlayedQuestion | undefined> => {
    const entry = entries[position]!;
    const store = draftOf(run, entry);
    // Only the last exercise waits for the earlier ones, because its answer closes the run. It must wait before it looks for
    // its own answer, because the visit before sends that one only after the others.
    if (position === last && !run.maySkip) await loadDraftsBefore(position);
    entry.aqid ??= await arrival(store.key);
    const [question, draft] = await Promise.all([run.load(entry), entry.aqid ? undefined : store.read()]);
    if (!question || !isHere) return undefined;
    const played = reactive({ ...question, isAnswered: Boolean(entry.aqid) });
    if (played.isAnswered) return played;
    const used = () => drafts.get(position)!.duration;
    const kept = scope.run(() => useAnswers([question], { store, draft, used }))!;
    const duration = draft?.used ?? 0;
    const given = { position, question: played, answer: kept.answers[0]!, shownAt: Date.now(), duration };
    drafts.set(position, { ...kept, ...given, tries: 0 });
    if (!draft || !hasOnlyChoices(question)) return played;
    // If the app was closed while this choice answer was being sent, send it again.
    if (draft.isHandingIn) giveChoice(position);
    // Otherwise the platform may have refused it, and the pupil must answer again before the run is closed.
    else if (mustAnswer(position)) refused.add(position);
    return played;
  });

  /** True unless the pupil may skip the exercise, or has skipped it by opening the run at a later one. */
  const mustAnswer = (position: number) => !run.maySkip && position >= start;

  /**
   * Loads the earlier exercises whose answers an earlier visit has left on the device, which sends them again. If the platform
   * already has an answer but its reply is still on the way, waits for it, because that visit sends the last answer only then.
   */
  const loadDraftsBefore = (position: number) =>
    Promise.all(
      entries.slice(0, position).map(async (entry, earlier) => {
        const store = draftOf(run, entry);
        if (entry.aqid) await arrival(store.key);
        else if (await store.read()) await questions.load(earlier);
      }),
    );

  const current = computed(() => questions.at(index.value));
  const isDone = (question?: PlayedQuestion) =>
    Boolean(question?.isAnswered && !(run.appraise && question.items.some(awaitsScore)));

  /** Returns the index of the first unfinished exercise, or undefined if all are done. */
  function firstOpen() {
    const open = entries.findIndex(({ aqid, needSelf }, position) => {
      const question = questions.at(position);
      return question ? !isDone(question) : !aqid || needSelf;
    });
    return open < 0 ? undefined : open;
  }

  const mayGoOn = computed(() => run.maySkip || isDone(current.value));

  const { refused, mustWait, sendInBackground, sendNow, settled } = createDelivery(run, {
    isHere: () => isHere,
    onArrived: () => savedPosition.keep(isHere ? index.value : undefined),
    reopen,
  });
  let answeredAt = Date.now();

  loadDraftsBefore(index.value).catch(() => {});

  /** Records the answer's duration when it is given, so that the time spent sending doesn't count. */
  function measure(position: number) {
    const now = Date.now();
    drafts.get(position)!.duration += now - answeredAt;
    answeredAt = now;
  }

  /** Shows at once whether a choice is right, because the right options are known locally. Sends the answer in the background. */
  function giveChoice(position: number) {
    const draft = drafts.get(position)!;
    reveal(draft.question, draft.answer);
    void draft.keep({ isHandingIn: true });
    sendInBackground(draft);
  }

  /** Lets the pupil answer an exercise again, because the platform didn't accept the answer. */
  function reopen({ position, question, answer }: GivenAnswer, reason: string) {
    question.isAnswered = false;
    // Clear an answer that a tap submits. The pupil can submit any other again as it is; write its draft without
    // `isHandingIn`, or the next visit would send it.
    if (isTapped(question) && !run.submitsChoices) answer.items[0]!.chosen = [];
    else void drafts.get(position)!.keep();
    showTip(`第${position + 1}题没有交上，请重新作答${reason && `（${reason}）`}`);
  }

  const { isTurning, turn } = useTurning();

  /**
   * Counts a try. If a choice is wrong and the pupil has another try, clears the chosen options and returns true.
   * Written answers stay, and are neither right nor wrong.
   */
  function mustTryAgain({ items: asked }: PlayedQuestion) {
    const draft = drafts.get(index.value)!;
    const { items } = draft.answer;
    const isWrong = (item: Item, at: number) => item.isChoice && !isRight({ ...item, chosen: items[at]!.chosen });
    draft.tries++;
    if (draft.tries >= tries || !asked.some(isWrong)) return false;
    itemIndex.value = asked.findIndex(({ isChoice }) => isChoice);
    for (const item of items) item.chosen = [];
    // The second tap of a double tap must not use up the other try.
    void turn();
    showTip('答案错误，你还有一次做题机会');
    return true;
  }

  /** Submits the chosen options, unless they are wrong and the pupil has another try. */
  function tryChoice(question: PlayedQuestion) {
    if (mustTryAgain(question)) return;
    itemIndex.value = 0;
    measure(index.value);
    giveChoice(index.value);
  }

  /**
   * Handles a tap on an option. Submits the answer if the question takes only one tap;
   * otherwise moves on to the next item after a single choice.
   */
  function tapped() {
    const question = current.value!;
    if (isTapped(question) && !run.submitsChoices) tryChoice(question);
    else if (!allowsMany(question.items[itemIndex.value]!) && itemIndex.value < question.items.length - 1)
      void turn(0, () => void itemIndex.value++);
  }

  /** Goes to the first exercise that must be answered again. Returns false if there is none. */
  function returnToRefused() {
    const [position] = refused;
    if (position === undefined) return false;
    index.value = position;
    if (isHere) showTip(`第${position + 1}题没有交上，请重新作答`);
    return true;
  }

  /** Resolves when no answer is in flight. Shows a toast about the network if that takes more than 3 s. */
  async function allArrived() {
    const telling = setTimeout(() => isHere && showTip('网络不稳定，恢复后会自动提交'), 3000);
    await settled();
    clearTimeout(telling);
  }

  /** Asks for confirmation if some items are unanswered, because they can't be answered after submitting. */
  async function mayStayOpen({ items }: QuestionAnswer) {
    const open = items.findIndex((item) => !hasAnswer(item));
    if (
      items.length === 1 ||
      open < 0 ||
      (await confirm({ title: '提示', body: '还有小题未作答，提交后不能再补答', ok: '提交' }))
    )
      return true;
    itemIndex.value = open;
    return false;
  }

  const sending = reactive(new Set<number>());

  /** Submits the current exercise with the button, for answers that take more than one tap. */
  async function submit() {
    const position = index.value;
    const question = current.value!;
    const draft = drafts.get(position)!;
    const { answer } = draft;
    const open = question.items.findIndex(({ isChoice }, item) => isChoice && !answer.items[item]!.chosen.length);
    if (run.maySkip ? !answer.items.some(hasAnswer) : open >= 0) {
      itemIndex.value = Math.max(open, 0);
      return showTip(words.unanswered);
    }
    if (!(await mayStayOpen(answer))) return undefined;
    if (hasOnlyChoices(question)) return tryChoice(question);
    if (mustTryAgain(question)) return undefined;
    sending.add(position);
    measure(position);
    return follow(run, entries[position]!, sendWritten(draft)).finally(() => sending.delete(position));
  }

  async function sendWritten(draft: Drafted) {
    const { position, question, answer } = draft;
    await uploadPieces(piecesToUpload([answer]), upload).catch(failWith('上传失败'));
    await allArrived();
    if (mustWait(position)) return void returnToRefused();
    await sendNow(draft);
    reveal(question, answer);
    if (index.value === position) itemIndex.value = 0;
  }

  /** Self-scores a written item. Uses the ticked scoring points if given, otherwise opens the score picker. */
  async function appraise(item: Item, ticked?: { score: number; points: SelfAppraisal['points'] }) {
    const position = index.value;
    const question = current.value!;
    const appraisal = {
      aexid: item.answerID!,
      points: ticked?.points ?? [],
      ...((closedBy === 'score' || closedBy === 'both') && position === last && { submitExam: 1 as const }),
    };
    const isTaken = await selfScore(
      item,
      (myScore) => run.appraise!({ ...appraisal, myScore }, item),
      ticked ? async () => ticked.score : pickScore,
    );
    if (!isTaken) return;
    item.scores.own = item.scores.self;
    run.answered?.({ entry: entries[position]!, question, position });
    if (position === last && isDone(question)) run.closed?.();
  }

  /** The item that the pupil was last reminded to score. Wrapped in a new object each time, so that watchers fire again. */
  const unscored = shallowRef<{ item: Item }>();

  function refuse() {
    const { isAnswered, items = [] } = current.value ?? {};
    if (!isAnswered) return showTip(words.unanswered);
    itemIndex.value = items.findIndex(awaitsScore);
    unscored.value = { item: items[itemIndex.value]! };
    return showTip(appTips().unscored);
  }

  /** Waits for the answers in flight, then opens the screen that follows the run. */
  async function finish() {
    await allArrived();
    if (isHere && !returnToRefused()) await run.end.open();
  }

  async function next() {
    if (!mayGoOn.value) return refuse();
    if (index.value < last) return void index.value++;
    await finish();
  }

  const leave = run.leave && (() => void run.leave!({ open: firstOpen(), finish }));

  return {
    index,
    itemIndex,
    isTurning,
    questions,
    current,
    mayGoOn,
    sending,
    unscored,
    answerOf: (position: number) => drafts.get(position)?.answer,
    tapped,
    submit,
    appraise,
    refuse,
    next,
    leave,
  };
}
