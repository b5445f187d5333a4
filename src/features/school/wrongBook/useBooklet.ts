/*
 * Keeps the selection of wrong questions to print and controls who may print them. `start` checks
 * the membership and either turns on selecting or opens the offer; the toggles then change
 * `selected`, and `print` sends its ids off as a booklet. The selection is separate from the
 * list's rows, so it outlives a change of filter.
 */
import { computed, reactive, ref } from 'vue';
import { onScreenEnter, useNavigation, type Link } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { sameId, showFailure, type ID } from '@/core/requests';
import { ServiceStatus } from '@/core/session';
import { getClassroom } from '@/kits/pupil';
import { getMembership } from '@/kits/pupil/courses';
import { mayPrint, printBooklet } from '@/kits/questions/booklet/booklet';
import type { PagedList } from '@/ui/list/usePagedList';
import type { WrongRow } from './api';
import { joined } from './filter';

const mostPrinted = 30;

interface Book {
  uid?: ID;
  subject: string;
  subjectID?: ID;
}

/** Selects questions from the list and prints them. Printing needs a membership; `offer` returns the link that non-members are sent to. */
export function useBooklet(list: PagedList<WrongRow>, { uid, subject, subjectID }: Book, offer: () => Link) {
  const { showTip } = usePrompt();
  const { open } = useNavigation();

  /** True if the user has a membership; undefined until that has been loaded. */
  let isMember: boolean | undefined;

  async function askMembership() {
    isMember = (await getMembership()).status === ServiceStatus.active;
  }
  // Asks again on each entry, so a membership gained on another screen is noticed on return.
  onScreenEnter(() => void askMembership().catch(showFailure));

  const isSelecting = ref(false);
  /** The selected rows in order of selection, including those hidden by the current tab or filter. */
  const selected = ref<WrongRow[]>([]);
  const isSelected = ({ wrongID }: WrongRow) => selected.value.some((row) => sameId(row.wrongID, wrongID));
  // `every` is true for an empty list, hence the length check.
  const isAllSelected = computed(() => list.rows.length > 0 && list.rows.every(isSelected));

  async function start() {
    if (!mayPrint()) return;
    // Also asks again if the last answer was no, not just if none has arrived.
    if (!isMember) await askMembership();
    if (isMember) isSelecting.value = true;
    else await open(offer());
  }

  function stop() {
    isSelecting.value = false;
    selected.value = [];
  }

  const without = (rows: WrongRow[]) =>
    selected.value.filter(({ wrongID }) => !rows.some((row) => sameId(row.wrongID, wrongID)));

  function toggle(row: WrongRow) {
    selected.value = isSelected(row) ? without([row]) : [...selected.value, row];
  }

  function toggleAll() {
    // Only touches the listed rows. With A and X selected and A and B listed, the first call gives
    // A, X, B and the second leaves X.
    selected.value = isAllSelected.value
      ? without(list.rows)
      : [...selected.value, ...list.rows.filter((row) => !isSelected(row))];
  }

  async function print() {
    const count = selected.value.length;
    if (!count) return showTip('请选择题目');
    // Exactly 30 questions still pass; 31 are refused.
    if (count > mostPrinted) return showTip('所选题目超出30题最大范围，无法打印');
    const { uid: own, account, name } = await getClassroom();
    await printBooklet({
      userID: uid ?? own,
      host: account.host!,
      childName: name,
      subject,
      subjectID,
      count,
      wrongIDs: joined(selected.value.map(({ wrongID }) => wrongID)),
    });
  }

  // `reactive` unwraps the refs, so users of the booklet read `selected` without `.value`.
  return reactive({ isSelecting, selected, isSelected, isAllSelected, start, stop, toggle, toggleAll, print });
}

export type Booklet = ReturnType<typeof useBooklet>;
