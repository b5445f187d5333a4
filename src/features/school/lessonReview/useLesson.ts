import { reactive, shallowRef, toRef } from 'vue';
import type { ID } from '@/core/requests';
import { getClassroom, type Classroom } from '@/kits/pupil';
import { useTextDraft } from '@/ui/frame/useDraft';
import { useLeaveGuard } from '@/ui/frame/useLeaveGuard';
import { usePage } from '@/ui/frame/usePage';
import { getReview, type Review } from './api';
import type { ReviewContext } from './reviewContext';

interface HeldLesson {
  teachingID: ID;
  prepareID: ID;
  /** The pupil's uid; undefined in the teacher's view. */
  uid?: ID;
}

interface Reflection {
  label: string;
  save: (classroom: Classroom, teachingID: ID, note: string) => Promise<unknown>;
}

/**
 * Loads a past lesson and holds the user's reflection note, so that the note survives switching tabs.
 * The returned `leave` asks for confirmation if the note has unsaved changes.
 */
export function useLesson({ teachingID, prepareID, uid }: HeldLesson, { label, save }: Reflection) {
  const shown = shallowRef<{ review: Review; place: ReviewContext }>();
  const reflection = reactive({ label, note: '', saved: '', send });
  const draft = useTextDraft(`reflection-${teachingID}`, toRef(reflection, 'note'), () => reflection.saved, {
    isEdit: true,
    onSent: markAsSaved,
  });
  const leave = useLeaveGuard(() => reflection.note !== reflection.saved, {
    body: `${label}还没有保存，是否放弃？`,
    leave: '放弃',
    stay: '继续编辑',
    draft,
  });

  const page = usePage(async (isCurrent) => {
    const classroom = await getClassroom();
    const review = await getReview(classroom, { teachingID, prepareID }, uid === undefined ? 'teacher' : 'pupil');
    if (isCurrent() && review) {
      shown.value = { review, place: { classroom, uid, teachingID } };
      Object.assign(reflection, { note: review.note, saved: review.note });
    }
    return review !== undefined;
  });

  function markAsSaved() {
    reflection.saved = reflection.note;
  }

  function send(note: string) {
    return draft.send(async () => {
      await save(shown.value!.place.classroom, teachingID, note);
      markAsSaved();
    });
  }

  return { shown, page, reflection, offerDraft: draft.offer, leave };
}
