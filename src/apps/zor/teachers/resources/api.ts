import { dataOf, listOf, shape, text, type ID, type Shape } from '@/core/requests';
import { getClassroom } from '@/kits/pupil';
import type { ResourceRecord } from '@/kits/resources';
import { ResourceKind } from '@/kits/resources/resourceKind';

/** A resource that a teacher can hand out. It keeps all the fields that the server sent for it. */
export interface TeachingResource extends ResourceRecord {
  id: ID;
  type: ID;
}

const anyResource: Shape<ResourceRecord, ResourceRecord> = (value) => ({ ...(value as ResourceRecord) });
export const resourceList = shape({ list: listOf(anyResource) });
export const exerciseList = shape({ exercise: listOf(anyResource) });
export const pageNumbers = shape({ page: listOf(text) });

export async function getResources(
  route: string,
  params: { type: ID; start: number; len: number; [name: string]: unknown },
) {
  const { request } = await getClassroom();
  const { list } = dataOf(resourceList, await request.jsonp(route, params));
  return list.map((record): TeachingResource => ({ ...record, id: record.id!, type: record.type ?? params.type }));
}

/** Loads the numbers of the pages of a printed textbook that have exercises. */
export async function getExercisePages(textbookId: ID) {
  const { request } = await getClassroom();
  return dataOf(pageNumbers, await request.jsonp('job/getTextbookExercisePage', { textbookId })).page;
}

export async function getExercisesOn(textbookId: ID, pageId: string) {
  const { request } = await getClassroom();
  const { exercise } = dataOf(exerciseList, await request.jsonp('job/getTextbookExercise', { textbookId, pageId }));
  return exercise.map((record): TeachingResource => ({ ...record, id: record.id!, type: ResourceKind.exercise }));
}
