import { useOverlays } from '@/core/overlays';
import { usePrompt } from '@/core/prompt';
import { showFailure } from '@/core/requests';
import type { Item } from '@/kits/questions/question/question';
import { wholePoints } from './scores';

type AskScore = (full: number) => Promise<number | undefined>;

/** Asks for a score by a keypad; resolves with nothing when the user turns back. */
export const askScore: AskScore = (full) => useOverlays().openSheet<number>(() => import('./ScorePad.vue'), { full });

/** Asks for a score by a choice of whole points and a half. */
export const pickScore: AskScore = (full) => useOverlays().openSheet<number>(() => import('./ScorePicker.vue'), { full });

/**
 * Lets the user score a written answer: the given value, and what the chosen scoring
 * points are worth. `send` posts it; once it is accepted the item carries it.
 * Resolves with whether it was.
 */
export async function selfScore(item: Item, send: (score: number) => Promise<unknown>, ask = askScore): Promise<boolean> {
  const { showTip, loading } = usePrompt();
  const { full } = item.scores;
  if (full === undefined) {
    showTip('该题目未设置分值，暂无法评分');
    return false;
  }
  const value = await ask(full);
  if (value === undefined) return false;
  const score = value + wholePoints(item);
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
