import { usePrompt } from '@/core/prompt';
import { showFailure, type ID } from '@/core/requests';
import { removeTextbook } from './api';

/** Removes a textbook after a confirmation dialog. Resolves with true if it was removed. */
export async function removeAsked(id: ID) {
  const { confirm, loading } = usePrompt();
  if (!(await confirm({ body: '确定要删除该教材吗？', ok: '删除', isDangerous: true }))) return false;
  return loading.during(removeTextbook(id)).then(
    () => true,
    (error) => {
      showFailure(error);
      return false;
    },
  );
}
