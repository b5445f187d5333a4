import { shallowRef } from 'vue';
import type { ID } from '@/core/requests';
import { serviceManager } from '@/core/storage/serviceManager';
import type { Stage } from '@/features/academy/reviewCourse/api';

/** How a chapter is learnt, by the platform's numbers. */
export enum ChapterStage { assessment = 1, consolidation = 2, strengthening = 3, synthesis = 5 }

/** The answers to a test, once it is finished; before that they are still being given. */
export const resultOf = (test?: Pick<Stage, 'typeStatus' | 'scoreRate' | 'aeid'>) => (test?.typeStatus === 1 || test?.scoreRate ? test.aeid : undefined);

/** Something of the section has been practised since it was opened: the platform then tells of it as it is learnt in the chapter. */
export const hasPractised = shallowRef(false);

/** The chapter that the pupil goes on with, until the app is closed; undefined: the one that the platform names. Reports of others leave it alone. */
export const currentChapter = shallowRef<ID>();
serviceManager.addService({
  clearCache() {
    currentChapter.value = undefined;
  },
});
