import { shallowRef, type Ref } from 'vue';
import { showFailure, type ID } from '@/core/requests';
import type { Classroom } from '@/kits/pupil';

/** Identifies the lesson under review and the pupil whose results are shown. */
export interface ReviewContext {
  classroom: Classroom;
  /** The pupil's uid; undefined in the teacher's view. */
  uid?: ID;
  teachingID: ID;
}

/** A link from the review to a practice, homework, class test or exam. */
export interface ReviewLink {
  kind: 'practice' | 'homework' | 'classTest' | 'exam';
  id: ID;
  title: string;
}

/** Runs `ask` and returns a ref that receives its result. On failure, shows the error and leaves the ref undefined. */
export function useAsyncValue<T>(ask: () => Promise<T>): Ref<T | undefined> {
  const found = shallowRef<T>();
  ask()
    .then((answer) => {
      found.value = answer;
    })
    .catch(showFailure);
  return found;
}
