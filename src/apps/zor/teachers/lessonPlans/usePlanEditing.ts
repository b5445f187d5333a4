import { computed, ref, shallowRef, watch } from 'vue';
import { onScreenReturn, useScreenNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { sameId, showFailure, type ID } from '@/core/requests';
import type { UnconfirmedSend } from '@/core/sendOnceCheckingList';
import { useTextbooks } from '@/features/school/textbooks/selection';
import { useDraft } from '@/ui/frame/useDraft';
import { useLeaveGuard } from '@/ui/frame/useLeaveGuard';
import { usePage } from '@/ui/frame/usePage';
import { getPlan } from './api';
import { versionOf } from './mayReplace';
import { placeOf } from './planPlace';
import {
  draftOf,
  editPlan,
  fitsEditor,
  newPlan,
  planOf,
  sections,
  wireOf,
  type PlanDraft,
  type SectionKey,
  type WorkingPlan,
} from './workingPlan';

/**
 * Holds the plan in the editor: the stored plan with this `id`, or a new plan if there is no `id`. Keeps a
 * draft of unsaved changes, and asks before the teacher leaves with such changes.
 */
export function usePlanEditing(id?: ID) {
  const isNew = id === undefined;
  const { books, chosenBook, chapter, choose, refresh } = useTextbooks();
  const { back } = useScreenNavigation();
  const plan = shallowRef<WorkingPlan>();
  const isEmpty = computed(
    () =>
      !plan.value ||
      (Object.keys(sections).every((key) => !plan.value![key as SectionKey].items.length) &&
        !plan.value.blackboard.length),
  );

  /** Serialises the plan to detect changes. A new plan's name is ignored, because it changes with the chapter. */
  const contents = (of: WorkingPlan) => JSON.stringify({ ...wireOf(of), ...(isNew && { name: '' }) });
  let before = '';
  const isSaved = ref(false);
  const isChanged = () =>
    plan.value !== undefined &&
    !isSaved.value &&
    (contents(plan.value) !== before || plan.value.openPage !== undefined);

  /** The textbook that a new plan is for. */
  let book = chosenBook.value?.id;

  const draft = useDraft<{ plan: PlanDraft; book?: ID; chapter?: ID }>(isNew ? 'lessonPlan' : `lessonPlan-${id}`, {
    content: () =>
      isChanged() ? { plan: draftOf(plan.value!), book: chosenBook.value?.id, chapter: chapter.value?.id } : undefined,
    restore(earlier) {
      if (isNew) choose(earlier.book, earlier.chapter);
      book = chosenBook.value?.id;
      plan.value = planOf(earlier.plan);
    },
    question: '上次写的备课案还没有保存，是否继续？',
    isEdit: !isNew,
    onSent() {
      isSaved.value = true;
      return back();
    },
  });
  const leave = useLeaveGuard(isChanged, {
    body: '备课案还没有保存，是否放弃？',
    leave: '放弃',
    stay: '继续编辑',
    draft,
  });

  function begin(first: WorkingPlan) {
    before = contents(first);
    plan.value = first;
  }

  const page = usePage(async (isCurrent) => {
    if (isNew) {
      begin(newPlan(chapter.value?.title));
    } else {
      // Load the current version first, because saving overwrites the whole plan.
      const found = await getPlan(id);
      if (!isCurrent() || !found || !fitsEditor(found.items)) return false;
      const stored = editPlan(id, found);
      stored.known = [versionOf(stored)];
      if (stored.tagID === undefined) {
        if (!books.value.length) await refresh().catch(showFailure);
        Object.assign(stored, placeOf(found.attribute, books.value));
      }
      begin(stored);
    }
    void draft.offer();
    return true;
  });

  if (isNew) {
    // Rename the plan when the chapter changes, unless the teacher has entered another name.
    watch(
      () => chapter.value?.title,
      (title = '', earlier = '') => {
        if (plan.value?.name === earlier) plan.value.name = title;
      },
    );
    onScreenReturn(async () => {
      const isSame = book === undefined || sameId(book, chosenBook.value?.id);
      book = chosenBook.value?.id;
      if (isSame || isEmpty.value) return;
      const question = { body: '教材已更换，是否清空已添加的内容？', ok: '清空', cancel: '保留', isDangerous: true };
      if (!(await usePrompt().confirm(question))) return;
      void draft.forget();
      begin(newPlan(chapter.value?.title));
    });
  }

  /** Runs `save`, which resolves with true if it has saved the plan. */
  async function send(save: (attempt: UnconfirmedSend) => Promise<boolean>) {
    isSaved.value = await draft.send(save);
    return isSaved.value;
  }

  return { plan, page, isEmpty, leave, send };
}
