import { useOverlays } from '@/core/overlays';
import { usePrompt } from '@/core/prompt';
import { showFailure } from '@/core/requests';
import type { Item } from '@/kits/questions/question/question';
import { wholePoints } from './scores';

type AskScore = (full: number, item: Item) => Promise<number | undefined>;

/**
 * Asks for a score on the keypad, and resolves with that score plus the marks of the item's
 * ticked scoring points. Resolves with undefined if the user cancels.
 */
export const askScore: AskScore = async (full, item) => {
  const value = await useOverlays().openSheet(() => import('./ScorePad.vue'), { full });
  return value === undefined ? undefined : value + wholePoints(item);
};

/** Lets the user pick a score from a list, in steps of half a point. */
export const pickScore = (full: number) => useOverlays().openSheet(() => import('./ScorePicker.vue'), { full });

/**
 * Lets the user score a written answer, posts the score with `send` and then stores it
 * on the item. Resolves with true if the score was accepted.
 */
export async function selfScore(
  item: Item,
  send: (score: number) => Promise<unknown>,
  ask = askScore,
): Promise<boolean> {
  const { showTip, loading } = usePrompt();
  const { full } = item.scores;
  if (full === undefined) {
    showTip('该题目未设置分值，暂无法评分');
    return false;
  }
  const score = await ask(full, item);
  if (score === undefined) return false;
  if (score > full) {
    showTip('不能超过满分');
    return false;
  }
  try {
    await loading.during(send(score));
  } catch (error) {
    showFailure(error);
    return false;
  }
  item.scores.self = score;
  showTip('自评分成功！');
  return true;
}
