import { shallowRef } from 'vue';
import type { ID } from '@/core/requests';
import { untilSignOut } from '@/core/storage';
import type { Stage } from '@/features/academy/reviewCourse/api';

/** The learning stages of a chapter, in order. `synthesis` is the final test. The numbers are the server's codes. */
export enum ChapterStage {
  assessment = 1,
  consolidation = 2,
  strengthening = 3,
  synthesis = 5,
}

/** Returns a test's answer record id if the test is finished. A test in progress has an `aeid` too, but no result yet. */
export const resultOf = (test?: Pick<Stage, 'typeStatus' | 'scoreRate' | 'aeid'>) =>
  test?.typeStatus === 1 || test?.scoreRate ? test.aeid : undefined;

/**
 * True once the pupil has done a practice in the chapter section that is open. The section's screen then sends
 * the chapter's id when it reloads, to get the pupil's progress within that chapter.
 */
export const hasPractised = shallowRef(false);

/**
 * Id of the chapter that the pupil has chosen to study, kept until the app is closed. If it is undefined,
 * the server picks the chapter. Viewing another chapter's report doesn't change it.
 */
export const currentChapter = untilSignOut<ID>();
