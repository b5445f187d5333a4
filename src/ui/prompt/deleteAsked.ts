import { usePrompt } from '@/core/prompt';
import { showFailure } from '@/core/requests';

/** Deletes what the user is sure about, and says how it went. Resolves with whether it is gone. */
export async function deleteAsked(question: { title?: string; body?: string }, send: () => Promise<unknown>, tellFailure: (error: unknown) => void = showFailure) {
  const { confirm, loading, showTip } = usePrompt();
  if (!await confirm({ ...question, isDangerous: true })) return false;
  try {
    await loading.during(send());
  } catch (error) {
    tellFailure(error);
    return false;
  }
  showTip('删除成功');
  return true;
}
