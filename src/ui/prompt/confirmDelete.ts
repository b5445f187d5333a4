import { usePrompt } from '@/core/prompt';
import { showFailure } from '@/core/requests';

/** Asks for confirmation, sends the delete request and shows the outcome as a toast. Resolves with true if it was deleted. */
export async function confirmDelete(
  question: { title?: string; body?: string },
  send: () => Promise<unknown>,
  tellFailure: (error: unknown) => void = showFailure,
) {
  const { confirm, loading, showTip } = usePrompt();
  if (!(await confirm({ ...question, isDangerous: true }))) return false;
  try {
    await loading.during(send());
  } catch (error) {
    tellFailure(error);
    return false;
  }
  showTip('删除成功');
  return true;
}
