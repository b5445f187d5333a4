import { shallowRef, type Ref } from 'vue';
import { showFailure, type ID } from '@/core/requests';
import type { Classroom } from '@/kits/pupil';

/** The lesson that is looked back at, and the child who does so. */
export interface ReviewPlace {
  classroom: Classroom;
  /** Absent for who taught it. */
  uid?: ID;
  teachingID: ID;
}

/** A place outside the review that something in it leads to. */
export interface ReviewLink {
  kind: 'practice' | 'homework' | 'classTest' | 'exam';
  id: ID;
  title: string;
}

/** What a part of the review asks for by itself; it stays empty when that fails. */
export function lookUp<T>(ask: () => Promise<T>): Ref<T | undefined> {
  const found = shallowRef<T>();
  ask().then((answer) => { found.value = answer; }).catch(showFailure);
  return found;
}
