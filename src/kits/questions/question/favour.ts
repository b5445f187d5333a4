import { usePrompt } from '@/core/prompt';
import { showFailure } from '@/core/requests';

/** Toggles a question's favourite flag at once, and reverts it if the request fails. */
export async function favour(question: { isFavorite: boolean }, send: (isFavorite: boolean) => Promise<unknown>) {
  const wanted = !question.isFavorite;
  question.isFavorite = wanted;
  try {
    await send(wanted);
    usePrompt().showTip(wanted ? '已收藏' : '已取消收藏');
  } catch (error) {
    question.isFavorite = !wanted;
    showFailure(error);
  }
}
