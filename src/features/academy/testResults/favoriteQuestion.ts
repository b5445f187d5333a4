import { usePrompt } from '@/core/prompt';
import { showFailure, type ID } from '@/core/requests';
import type { Question } from '@/kits/questions/question/question';
import { testAnswersOptions } from './options';

export async function toggleFavorite(question: Question, examID?: ID, { favorites } = testAnswersOptions.chosen) {
  const isFavorite = !question.isFavorite;
  try {
    const request = await favorites();
    await request.jsonp('study/exerFavorite', { eid: question.id, soureceID: examID, action: isFavorite ? '1' : '2' });
    question.isFavorite = isFavorite;
    usePrompt().showTip(isFavorite ? '已收藏' : '已取消收藏');
  } catch (error) {
    showFailure(error);
  }
}
