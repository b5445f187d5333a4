import {
  anything,
  dataOf,
  flag,
  id,
  listOf,
  maybe,
  maybeId,
  maybeNumber,
  maybeText,
  number,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import type { Classroom } from '@/kits/pupil';
import { outsideLesson } from '@/kits/resources/outsideLesson';

const taskEntry = shape({
  type: number,
  /** HTML for a text entry, otherwise the file's URL. */
  value: text,
  /** Length of a recording, in seconds. */
  duration: maybeNumber,
  thumb: maybeText,
  url: maybeText,
});

/** One text, image, recording or video in an offline task, in its answer or in the teacher's comment. */
export type TaskEntry = Clean<typeof taskEntry>;
export const enum EntryType {
  text = 1,
  picture,
  voice,
  video,
}

/** Parses a task's answer or comment, which the server stores as a JSON array. Returns an empty list if the text is not such an array. */
export function readEntries(stored: string): TaskEntry[] {
  if (!stored.startsWith('[')) return [];
  try {
    return listOf(taskEntry)(JSON.parse(stored));
  } catch {
    return [];
  }
}

export const homeworkDetail = shape({
  detail: maybe(
    shape({
      type: number,
      title: text,
      classID: maybeId,
      /** The teacher's instructions, as HTML. `descriptionPreview`, the note for preparing a lesson, is HTML too. */
      description: text,
      descriptionPreview: text,
      /** 1 if the teacher's instructions were ticked off as done, 0 if not. */
      descriptionFinish: maybeNumber,
      /** The parent's signature: 1 signed, 0 not signed yet, undefined if none is required. */
      signStatus: maybeNumber,
      signUrl: maybeText,
      items: listOf(
        shape({
          assignmentItemID: id,
          resourceType: number,
          /** In online lessons: code of the lesson part that the item belongs to, such as preparation or practice. */
          type: number,
          title: text,
          status: flag,
          contentID: maybeId,
          /** The resource's URL, or a list of URLs if it is a set of images. */
          url: anything,
          thumb: maybeText,
          size: maybeNumber,
          duration: maybeNumber,
          isFavorite: number,
          ...outsideLesson,
          desc: text,
          /**
           * Ids for an item that is a paper:
           * - `examID`: the paper
           * - `aeid`: the pupil's handed-in answers
           * - `doingAeid`: the attempt in progress
           */
          examID: maybeId,
          aeid: maybeId,
          doingAeid: maybeId,
          examCard: maybe(shape({ url: text })),
          score: maybeNumber,
          openAnswerType: flag,
          classOpenAnswerStatus: flag,
          isOpenEachLook: flag,
          isSubmitOnce: flag,
          /** For offline tasks: true if an answer must be submitted, false if the task is only ticked off. */
          submitType: flag,
          scoreType: number,
          itemAttrs: listOf(taskEntry),
          answer: text,
          answerComment: text,
          submitTime: maybeNumber,
          appraiseTime: maybeNumber,
        }),
      ),
    }),
  ),
});

export type HomeworkDetail = NonNullable<Clean<typeof homeworkDetail>['detail']>;
export type HomeworkItem = HomeworkDetail['items'][number];

export const onlineLesson = 6;

type Asking = Pick<Classroom, 'request'>;

/** Loads a homework with its items; undefined if the teacher has deleted it. */
export const getHomework = async (
  { request }: Asking,
  assignmentID?: ID,
  uid: ID = '',
): Promise<HomeworkDetail | undefined> =>
  dataOf(
    homeworkDetail,
    await request.jsonp('stuhomework/detail', { _host: 'BV3_HOST', assignmentID, resourceInfo: 1, uid }),
  ).detail;

export const finishItem = ({ request }: Asking, { assignmentItemID }: HomeworkItem) =>
  request.jsonp('stuhomework/finishItem', { _host: 'BV3_HOST', assignmentItemID });

export const finishDescription = ({ request }: Asking, assignmentID?: ID) =>
  request.post('stuhomework/finishAssignmentDesc', { _host: 'BV3_HOST', assignmentID });

export const signHomework = ({ request }: Asking, data: { assignmentID?: ID; userID: ID; url: string }) =>
  request.post('homework/saveParentSign', { _host: 'BV3_HOST', data });
