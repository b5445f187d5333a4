import { h, type Component } from 'vue';
import { useAppProfile } from '@/core/profile';
import { openResourceExam, openResourceExercise } from '@/kits/questions/question';
import { copyOf } from './copyOf';
import FavoriteButton from './FavoriteButton.vue';
import { openResource } from './openResource';
import { $openResourceWeike } from './openResourceWeike';
import { resourceTitle, resourceTypeOf } from './resourceTypes';
import type { ResourceRecord, ResourceViewRequest } from './types';

type Options = Pick<ResourceViewRequest, 'finishItem' | 'isHideFavor'> & {
  /** Extra action shown in the header of an exercise or a paper. */
  corner?: Component;
};

declare module '@/core/profile' {
  interface AppProfile {
    /** True if exercises can be added to the favourites too. */
    keepsExercises?: boolean;
  }
}

/** Opens a listed resource in the viewer for its kind, without modifying the record. */
export async function openItem(record: ResourceRecord, { corner, ...options }: Options = {}) {
  const opens = resourceTypeOf(record)?.opens;
  const id = record.examID || record.id!;
  const title = resourceTitle(record);
  const heart =
    useAppProfile().keepsExercises && !options.isHideFavor ? () => h(FavoriteButton, { record }) : undefined;
  if (opens === 'exercise') await openResourceExercise({ id, corner: corner ?? heart });
  else if (opens === 'exam') await openResourceExam({ id, title, corner });
  else if (opens === 'course') await $openResourceWeike({ courseId: id }, record);
  else if (opens) {
    // For a document, ignore the local copy (`record.cache`), because the web viewer for documents can't read local files.
    const url = (opens !== 'file' && copyOf(record.cache)) || record.url;
    await openResource({ ...record, ...options, title, url, itype: opens, record });
  }
}
