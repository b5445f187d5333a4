import { h, type Component } from 'vue';
import { useProfile } from '@/core/profile';
import { openResourceExam, openResourceExercise } from '@/kits/questions/question';
import { copyOf } from './copyOf';
import FavoriteButton from './FavoriteButton.vue';
import { openResource } from './openResource';
import { $openResourceWeike } from './openResourceWeike';
import { titleOf, typeOf } from './resourceTypes';
import type { ResourceRecord, ResourceViewRequest } from './types';

type Options = Pick<ResourceViewRequest, 'finishItem' | 'isHideFavor'> & {
  /** In the header of an exercise or a paper: what else there is to do with it. */
  corner?: Component;
};

declare module '@/core/profile' {
  interface AppProfile {
    /** Exercises can be kept among the favourites, too. */
    keepsExercises?: boolean;
  }
}

/** Opens a listed resource in the viewer of its kind. The record itself keeps its id and title. */
export async function openItem(record: ResourceRecord, { corner, ...options }: Options = {}) {
  const opens = typeOf(record)?.opens;
  const id = record.examID || record.id!;
  const title = titleOf(record);
  const heart = useProfile().keepsExercises && !options.isHideFavor ? () => h(FavoriteButton, { record }) : undefined;
  if (opens === 'exercise') await openResourceExercise({ id, corner: corner ?? heart });
  else if (opens === 'exam') await openResourceExam({ id, title, corner });
  else if (opens === 'course') await $openResourceWeike({ courseId: id }, record);
  else if (opens) {
    // Documents are shown by a page of the web, which cannot reach a file of the phone.
    const url = (opens !== 'file' && copyOf(record.cache)) || record.url;
    await openResource({ ...record, ...options, title, url, itype: opens, record });
  }
}
