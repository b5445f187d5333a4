import { computed, ref, watch } from 'vue';
import { usePrompt } from '@/core/prompt';
import { failureText, RequestFailure } from '@/core/requests';
import { currentAccountID } from '@/core/storage';
import { wait } from '@/core/wait';
import { needsScore, hasUnscored, type Sheet, type SheetAnswer } from './sheets';

/** Context of a score: the student's name, and the answer's previous score (`before`). */
export interface Occasion {
  name: string;
  before?: number;
}

/**
 * Function that sends a score. If another teacher scored the answer first, it resolves with that
 * teacher's score. An implementation must send scores for the same answer in order.
 */
export type SendScore = (answer: SheetAnswer, score: number, occasion: Occasion) => Promise<number | void>;

type Mark = Pick<SheetAnswer, 'score' | 'isAside'>;
type SendMark = (answer: SheetAnswer) => Promise<number | void>;

/** Longest wait for pending scores when the teacher leaves, in milliseconds. If a score fails later, the teacher is still told. */
const longestStay = 8000;
const beforeSending = 100;

/**
 * Logic for scoring one student's sheet after another. Each score is shown at once and sent in the background. If the
 * server rejects a score, it is rolled back and the teacher has to score that answer again.
 */
export function useGrading(sheets: () => Sheet[], send: SendScore, first = 0) {
  const index = ref(first);
  const sheet = computed(() => sheets()[index.value]);
  const graded = computed(() => sheets().filter((one) => !hasUnscored(one)).length);
  /** The answer that the teacher tapped. It gets the next score, instead of the sheet's first unscored answer. */
  const chosen = ref<SheetAnswer>();
  const answer = computed(() => {
    const answers = sheet.value?.answers ?? [];
    return (
      answers.find((one) => one === chosen.value) ??
      answers.find(needsScore) ??
      answers.find(({ choice, text }) => !choice && text) ??
      answers.find(({ choice }) => !choice)
    );
  });

  const teacher = currentAccountID();
  let sending = Promise.resolve();
  /** Number of marks that the server hasn't accepted or rejected yet. */
  const underWay = ref(0);
  let refused = 0;
  /**
   * Sending state of each answer's mark (its score or "abnormal" flag). `accepted` is the last mark that the server
   * accepted, used for a rollback. `latest` identifies the mark that the teacher gave last.
   */
  const markStates = new Map<SheetAnswer, { accepted: Mark; latest?: symbol }>();

  async function deliver(owner: Sheet, marked: SheetAnswer, mark: Mark, markID: symbol, sendMark: SendMark) {
    // Drop the score if the teacher has signed out meanwhile, so that it is not sent under another account.
    if (currentAccountID() !== teacher) return;
    const state = markStates.get(marked)!;
    try {
      const score = await sendMark(marked);
      state.accepted = score === undefined ? mark : { score, isAside: false };
    } catch (error) {
      refused++;
      // `failureText` would rethrow any other error, and this mark would count as under way for good.
      const reason = error instanceof RequestFailure ? failureText(error) : '复评分失败';
      if (reason) usePrompt().showTip(`${owner.name}：${reason}`);
    }
    if (state.latest === markID) Object.assign(marked, state.accepted);
    underWay.value--;
  }

  function goOn() {
    const all = sheets();
    const after = [...all.slice(index.value + 1), ...all.slice(0, index.value)].find(hasUnscored);
    if (after) index.value = all.indexOf(after);
  }

  // When more sheets are appended to the list, move on to them only if all earlier sheets are scored.
  watch(
    () => sheets().length,
    (_total, before) => {
      if (!sheets().slice(0, before).some(hasUnscored)) goOn();
    },
  );

  function put(mark: Mark, sendMark: SendMark) {
    const [owner, marked] = [sheet.value, answer.value];
    if (!owner || !marked) return;
    const markID = Symbol('mark');
    const { score, isAside } = marked;
    const state = markStates.get(marked) ?? { accepted: { score, isAside } };
    markStates.set(marked, Object.assign(state, { latest: markID }));
    Object.assign(marked, mark);
    chosen.value = undefined;
    underWay.value++;
    // Delay the request briefly, so that the next student renders first.
    const sent = wait(beforeSending).then(() => deliver(owner, marked, mark, markID, sendMark));
    sending = Promise.all([sending, sent]).then(() => {});
    // Move to the next student if this sheet is now fully scored. If the teacher only
    // corrected an earlier score, stay, so that the change can be checked.
    if (score === undefined && !hasUnscored(owner)) goOn();
  }

  function give(score: number) {
    const occasion = { name: sheet.value?.name ?? '', before: answer.value?.score };
    put({ score, isAside: false }, (marked) => send(marked, score, occasion));
  }
  const putAside = (sendAside: (answer: SheetAnswer) => Promise<void>) =>
    put({ score: undefined, isAside: true }, sendAside);

  /** Waits until the pending scores are sent, for at most `longestStay` ms. Returns false if a score was rejected during the wait. */
  async function settle() {
    const before = refused;
    if (underWay.value) await usePrompt().loading.toOpen(Promise.race([sending, wait(longestStay)]));
    if (underWay.value) usePrompt().showTip(`还有${underWay.value}个评分正在发送`);
    return refused === before;
  }

  return { index, sheet, answer, chosen, graded, underWay, give, putAside, settle };
}
