import { shallowRef } from 'vue';
import type { ID } from '@/core/requests';
import { serviceManager } from '@/core/storage/serviceManager';
import type { Stage } from '@/features/academy/reviewCourse/api';

/** The stages of a chapter. The values are the platform's. */
export enum ChapterStage { assessment = 1, consolidation = 2, strengthening = 3, synthesis = 5 }

/** Returns a test's answer record id if the test is finished. A test in progress has an `aeid` too, but no result yet. */
export const resultOf = (test?: Pick<Stage, 'typeStatus' | 'scoreRate' | 'aeid'>) => (test?.typeStatus === 1 || test?.scoreRate ? test.aeid : undefined);

/**
 * True once the pupil has practised in the section since opening it. The section is then
 * requested with the chapter's id, to get its progress within that chapter.
 */
export const hasPractised = shallowRef(false);

/**
 * The chapter that the pupil has chosen, kept until the app is closed. If undefined, the
 * server picks one. Opening another chapter's report doesn't change it.
 */
export const currentChapter = shallowRef<ID>();
serviceManager.addService({
  clearCache() {
    currentChapter.value = undefined;
  },
});
