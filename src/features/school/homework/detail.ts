import {
  anything, dataOf, flag, id, listOf, maybe, maybeId, maybeNumber, maybeText, number, shape, text, type Clean, type ID,
} from '@/core/requests';
import type { Classroom } from '@/kits/pupil';
import { outsideLesson } from '@/kits/resources/outsideLesson';

const taskEntry = shape({
  type: number,
  /** Markup, or an address. */
  value: text,
  /** Of a recording, in seconds. */
  duration: maybeNumber,
  thumb: maybeText,
  url: maybeText,
});

/** A piece of an offline task, of its answer or of the teacher's comment. */
export type TaskEntry = Clean<typeof taskEntry>;
export const enum EntryType { text = 1, picture, voice, video }

/** Parses a task's answer or comment, which is stored as a JSON list. Anything else gives no entries. */
export function readEntries(stored: string): TaskEntry[] {
  if (!stored.startsWith('[')) return [];
  try {
    return listOf(taskEntry)(JSON.parse(stored));
  } catch {
    return [];
  }
}

export const homeworkDetail = shape({
  detail: maybe(shape({
    type: number,
    title: text,
    classID: maybeId,
    /** Both are markup. */
    description: text,
    descriptionPreview: text,
    /** Whether it was ticked off as read. */
    descriptionFinish: maybeNumber,
    /** Absent where no signature is wanted. */
    signStatus: maybeNumber,
    signUrl: maybeText,
    items: listOf(shape({
      assignmentItemID: id,
      resourceType: number,
      /** In online lessons: the part of the lesson. */
      type: number,
      title: text,
      status: flag,
      contentID: maybeId,
      /** Of pictures perhaps several. */
      url: anything,
      thumb: maybeText,
      size: maybeNumber,
      duration: maybeNumber,
      isFavorite: number,
      ...outsideLesson,
      desc: text,
      /** A paper, the child's record of it, and the one that is being filled in. */
      examID: maybeId,
      aeid: maybeId,
      doingAeid: maybeId,
      examCard: maybe(shape({ url: text })),
      score: maybeNumber,
      openAnswerType: flag,
      classOpenAnswerStatus: flag,
      isOpenEachLook: flag,
      isSubmitOnce: flag,
      /** An offline task. */
      submitType: flag,
      scoreType: number,
      itemAttrs: listOf(taskEntry),
      answer: text,
      answerComment: text,
      submitTime: maybeNumber,
      appraiseTime: maybeNumber,
    })),
  })),
});

export type HomeworkDetail = NonNullable<Clean<typeof homeworkDetail>['detail']>;
export type HomeworkItem = HomeworkDetail['items'][number];

export const onlineLesson = 6;

type Asking = Pick<Classroom, 'request'>;

/** A homework with its parts; undefined for one that has been taken back. */
export const getHomework = async ({ request }: Asking, assignmentID?: ID, uid: ID = ''): Promise<HomeworkDetail | undefined> =>
  dataOf(homeworkDetail, await request.jsonp('stuhomework/detail', { _host: 'BV3_HOST', assignmentID, resourceInfo: 1, uid })).detail;

export const finishItem = ({ request }: Asking, { assignmentItemID }: HomeworkItem) =>
  request.jsonp('stuhomework/finishItem', { _host: 'BV3_HOST', assignmentItemID });

export const finishDescription = ({ request }: Asking, assignmentID?: ID) =>
  request.post('stuhomework/finishAssignmentDesc', { _host: 'BV3_HOST', assignmentID });

export const signHomework = ({ request }: Asking, data: { assignmentID?: ID; userID: ID; url: string }) =>
  request.post('homework/saveParentSign', { _host: 'BV3_HOST', data });
