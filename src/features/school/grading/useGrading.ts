import { computed, ref, watch } from 'vue';
import { usePrompt } from '@/core/prompt';
import { RequestFailure } from '@/core/requests';
import { currentAccount } from '@/core/storage';
import { wait } from '@/core/wait';
import { isOpen, waits, type Sheet, type SheetAnswer } from './sheets';

/** How a score came about: whose answer it is for, and what it replaces. */
export interface Occasion {
  name: string;
  before?: number;
}

/** Resolves with the score that holds, where somebody else was faster. An answer that is scored again keeps the order. */
export type SendScore = (answer: SheetAnswer, score: number, occasion: Occasion) => Promise<number | void>;

type Mark = Pick<SheetAnswer, 'score' | 'isAside'>;
type SendMark = (answer: SheetAnswer) => Promise<number | void>;

/** Whoever wants to leave is not held up longer; a score that fails later is still told. */
const longestStay = 8000;
const beforeSending = 100;

/**
 * Scores one sheet after the other. Nobody waits for the platform: a score shows at once
 * and goes out behind, beside the others. One that is refused is taken back, and its student waits again.
 */
export function useGrading(sheets: () => Sheet[], send: SendScore, first = 0) {
  const index = ref(first);
  const sheet = computed(() => sheets()[index.value]);
  const graded = computed(() => sheets().filter((one) => !waits(one)).length);
  /** The answer that a tap on a mark scores: the first open one, or the one that was chosen. */
  const chosen = ref<SheetAnswer>();
  const answer = computed(() => {
    const answers = sheet.value?.answers ?? [];
    return answers.find((one) => one === chosen.value) ?? answers.find(isOpen) ?? answers.find(({ choice, text }) => !choice && text) ?? answers.find(({ choice }) => !choice);
  });

  const teacher = currentAccount();
  let sending = Promise.resolve();
  const underWay = ref(0);
  let refused = 0;
  /** By answer: what the platform has, and the latest score on its way. */
  const markStates = new Map<SheetAnswer, { accepted: Mark; latest?: symbol }>();

  async function deliver(owner: Sheet, marked: SheetAnswer, mark: Mark, markID: symbol, sendMark: SendMark) {
    // Scores that still wait at a sign-out are nobody else's.
    if (currentAccount() !== teacher) return;
    const state = markStates.get(marked)!;
    try {
      const score = await sendMark(marked);
      state.accepted = score === undefined ? mark : { score, isAside: false };
    } catch (error) {
      refused++;
      if (!(error instanceof RequestFailure && error.kind === 'silent')) usePrompt().showTip(`${owner.name}：复评分失败`);
    }
    if (state.latest === markID) Object.assign(marked, state.accepted);
    underWay.value--;
  }

  function goOn() {
    const all = sheets();
    const after = [...all.slice(index.value + 1), ...all.slice(0, index.value)].find(waits);
    if (after) index.value = all.indexOf(after);
  }

  // Another batch has come for whoever had nothing left to do; whoever looks back is not disturbed.
  watch(() => sheets().length, (_total, before) => {
    if (!sheets().slice(0, before).some(waits)) goOn();
  });

  function put(mark: Mark, sendMark: SendMark) {
    const [owner, marked] = [sheet.value, answer.value];
    if (!owner || !marked) return;
    const markID = Symbol('mark');
    const { score, isAside } = marked;
    markStates.set(marked, { accepted: { score, isAside }, ...markStates.get(marked), latest: markID });
    Object.assign(marked, mark);
    chosen.value = undefined;
    underWay.value++;
    // The next student comes first.
    const sent = wait(beforeSending).then(() => deliver(owner, marked, mark, markID, sendMark));
    sending = Promise.all([sending, sent]).then(() => {});
    // Whoever changes a score stays to look at it.
    if (score === undefined && !waits(owner)) goOn();
  }

  function give(score: number) {
    const occasion = { name: sheet.value?.name ?? '', before: answer.value?.score };
    put({ score, isAside: false }, (marked) => send(marked, score, occasion));
  }
  const putAside = (sendAside: (answer: SheetAnswer) => Promise<void>) => put({ score: undefined, isAside: true }, sendAside);

  /** Waits for what is under way; false when some of it was refused meanwhile. */
  async function settle() {
    const before = refused;
    if (underWay.value) await usePrompt().loading.during(Promise.race([sending, wait(longestStay)]));
    if (underWay.value) usePrompt().showTip(`还有${underWay.value}个评分正在发送`);
    return refused === before;
  }

  return { index, sheet, answer, chosen, graded, give, putAside, settle };
}
