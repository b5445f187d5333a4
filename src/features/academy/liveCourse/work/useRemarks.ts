import { reactive, ref } from 'vue';
import { useOverlays } from '@/core/overlays';
import type { ID } from '@/core/requests';
import { sendOnceCheckingList, type UnconfirmedSend } from '@/core/sendOnceCheckingList';
import { usePagedList } from '@/ui/list/usePagedList';
import { getRemarks, say, type Remark } from './discussion';

/**
 * Loads, adds and removes a lesson's comments, latest first. If the comment `to`
 * is given, it handles the replies to that comment instead.
 */
export function useRemarks(lesson: ID, to?: Remark) {
  const total = ref<number>();

  const list = usePagedList(
    async (start, length) => {
      const page = await getRemarks(lesson, start, length, to?.id);
      total.value = page.total;
      return page.list.map((remark) => reactive(remark));
    },
    10,
    ({ id }) => id,
  );

  function count(more: number) {
    if (total.value !== undefined) total.value += more;
    if (to) to.childCommentNum += more;
  }

  /**
   * Posts a comment. If the server's response is lost, checks the list before sending
   * again, to avoid a duplicate. Resolves with true once it is posted.
   */
  async function send(text: string, attempt: UnconfirmedSend) {
    if (!text.trim()) return false;
    let sent: Remark | undefined;
    await sendOnceCheckingList(attempt, text, {
      send: async () => {
        sent = await say(lesson, text, to?.id);
      },
      latest: async (earlier) =>
        (await getRemarks(lesson, 0, 10, to?.id)).list.map((one) => ({
          id: one.id,
          isAlike: () => one.isSelf && one.text.trim() === earlier.trim(),
        })),
      question: () => '修改前的内容已经发表，是否再发一条？',
    });
    count(1);
    if (sent && list.rows.length) list.rows = [reactive(sent), ...list.rows];
    else void list.reload();
    return true;
  }

  const write = () =>
    useOverlays().openSheet(() => import('@/ui/inputs/WriteSheet.vue'), {
      title: to ? '发表回复' : '发表评论',
      placeholder: '我来发言',
      action: '发表',
      longest: 350,
      place: `remark-${lesson}/${to?.id ?? ''}`,
      send,
    });

  function remove(remark: Remark) {
    count(-1);
    list.remove(remark);
  }

  return { list, total, write, remove };
}
