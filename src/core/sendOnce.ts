import { useNavigation } from './navigation';
import { usePrompt } from './prompt';
import { RequestFailure } from './requests/types';

/**
 * For what must not be done twice, such as a withdrawal. When its answer is lost it may
 * have been done all the same: `lookThere` leads to where that can be seen, unless the
 * user is elsewhere by then, and `text` says so. Nothing is left to tell afterwards.
 */
export async function sendOnce<Result>(send: () => Promise<Result>, text: string, lookThere: () => unknown): Promise<Result> {
  const navigation = useNavigation();
  const start = navigation.current;
  // Without a network a request never left; a payment goes its own way.
  const unsure = navigator.onLine ? ['transport', 'unknown'] : ['unknown'];
  try {
    return await send();
  } catch (error) {
    if (!(error instanceof RequestFailure) || !unsure.includes(error.kind)) throw error;
    if (navigation.current === start) await lookThere();
    void usePrompt().alert({ title: '结果未知', body: text, ok: '知道了', blockBack: true });
    throw new RequestFailure('silent');
  }
}
