import type { Component } from 'vue';
import { openResourceExam, openResourceExercise } from '@/kits/questions/question';
import { copyOf } from './copyOf';
import { openResource } from './openResource';
import { $openResourceWeike } from './openResourceWeike';
import { titleOf, typeOf } from './resourceTypes';
import type { ResourceRecord, ResourceViewRequest } from './types';

type Options = Pick<ResourceViewRequest, 'finishItem' | 'isHideFavor'> & {
  /** In the header of an exercise or a paper: what else there is to do with it. */
  corner?: Component;
};

/** Opens a listed resource in the viewer of its kind. The record itself keeps its id and title. */
export async function openItem(record: ResourceRecord, { corner, ...options }: Options = {}) {
  const opens = typeOf(record)?.opens;
  const id = record.examID || record.id!;
  const title = titleOf(record);
  if (opens === 'exercise') await openResourceExercise({ id, corner });
  else if (opens === 'exam') await openResourceExam({ id, title, corner });
  else if (opens === 'course') await $openResourceWeike({ courseId: id }, record);
  else if (opens) {
    // Documents are shown by a page of the web, which cannot reach a file of the phone.
    const url = (opens !== 'file' && copyOf(record.cache)) || record.url;
    await openResource({ ...record, ...options, title, url, itype: opens, record });
  }
}
