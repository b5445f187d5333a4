import { reactive, ref } from 'vue';
import { useOverlays } from '@/core/overlays';
import type { ID } from '@/core/requests';
import { usePagedList } from '@/ui/list/usePagedList';
import { getRemarks, type Remark } from './discussion';

/** What is said about a lesson, or in reply to somebody: the latest first, with what the pupil adds and takes away. */
export function useRemarks(lesson: ID, to?: Remark) {
  const total = ref<number>();
  let draft = '';

  const list = usePagedList(async (start, length) => {
    const page = await getRemarks(lesson, start, length, to?.id);
    total.value = page.total;
    return page.list.map((remark) => reactive(remark));
  }, 10, ({ id }) => id);

  function count(more: number) {
    if (total.value !== undefined) total.value += more;
    if (to) to.childCommentNum += more;
  }

  async function write() {
    const sent = await useOverlays().openSheet<Remark>(() => import('./WriteSheet.vue'), {
      lesson, to: to?.id, begun: draft, onWrite: (text: string) => {
        draft = text;
      },
    });
    if (!sent) return;
    count(1);
    if (list.rows.length) list.rows = [reactive(sent), ...list.rows];
    else await list.restart();
  }

  function remove(remark: Remark) {
    count(-1);
    list.remove(remark);
  }

  return { list, total, write, remove };
}
