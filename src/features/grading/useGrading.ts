import { computed, ref, watch } from 'vue';
import { usePrompt } from '@/core/prompt';
import { wait } from '@/core/wait';
import { isOpen, waits, type Sheet, type SheetAnswer } from './sheets';

/** Resolves with the score that holds, where somebody else was faster. */
export type SendScore = (answer: SheetAnswer, score: number) => Promise<number | void>;

/** Whoever wants to leave is not held up longer; a score that fails later is still told. */
const longestStay = 8000;

/**
 * Scores one sheet after the other. Nobody waits for the platform: a score shows at once
 * and goes out behind, in order. One that is refused is taken back, and its student waits again.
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

  let line = Promise.resolve();
  const underWay = ref(0);
  let refused = 0;
  /** By answer: what the platform has, and the latest score on its way. */
  const known = new Map<SheetAnswer, { accepted?: number; latest?: symbol }>();

  async function deliver(owner: Sheet, scored: SheetAnswer, score: number, own: symbol) {
    const state = known.get(scored)!;
    try {
      state.accepted = (await send(scored, score)) ?? score;
    } catch {
      refused++;
      usePrompt().showTip(`${owner.name}：复评分失败`);
    }
    if (state.latest === own) scored.score = state.accepted;
    underWay.value--;
  }

  function goOn() {
    const all = sheets();
    const after = [...all.slice(index.value + 1), ...all.slice(0, index.value)].find(waits);
    if (after) index.value = all.indexOf(after);
  }

  // Another batch has come for whoever had nothing left to do.
  watch(() => sheets().length, () => {
    if (sheet.value && !waits(sheet.value)) goOn();
  });

  function give(score: number) {
    const [owner, scored] = [sheet.value, answer.value];
    if (!owner || !scored) return;
    const own = Symbol('score');
    known.set(scored, { accepted: scored.score, ...known.get(scored), latest: own });
    const isFirst = scored.score === undefined;
    scored.score = score;
    chosen.value = undefined;
    underWay.value++;
    line = line.then(() => deliver(owner, scored, score, own));
    // Whoever changes a score stays to look at it.
    if (isFirst && !waits(owner)) goOn();
  }

  /** Waits for what is under way; false when some of it was refused meanwhile. */
  async function settle() {
    const before = refused;
    if (underWay.value) await usePrompt().loading.during(Promise.race([line, wait(longestStay)]));
    return refused === before;
  }

  return { index, sheet, answer, chosen, graded, give, settle };
}
