import type { ID } from '@/core/requests';
import { getExercisePages, getExercisesOn, getResources, type TeachingResource } from './api';

/** Filters for a list of resources. */
interface ResourceQuery {
  type: ID;
  /** True to list only the resources of the current chapter. */
  isOfChapter: boolean;
  questionType?: ID;
  difficulty?: ID;
  /** A page number of the printed textbook. */
  page?: string;
}

/** A source of resources, shown as one tab of the picker. */
export interface ResourceSource {
  name: string;
  load: (query: ResourceQuery, start: number, len: number) => Promise<TeachingResource[]>;
  /** True for the teacher's own resources. They may belong to any chapter, so the picker offers a chapter filter. */
  isOwn?: boolean;
  /** Returns the page numbers, if the source lists a printed textbook's exercises by page. */
  pages?: () => Promise<string[]>;
}

/** Adds the chapter's `tagID` to each resource, because it is sent when the homework is assigned. */
const foundFor = async (tagID: ID | undefined, found: Promise<TeachingResource[]>) =>
  (await found).map((one) => ({ ...one, tagID }));

const own = (name: string, ownType: 1 | 2, tagId?: ID): ResourceSource => ({
  name,
  isOwn: true,
  load({ type, isOfChapter, questionType, difficulty }, start, len) {
    const found = getResources('resource/getMyResource', {
      type,
      ownType,
      tagId,
      current: Number(isOfChapter),
      ediff: difficulty || '',
      etype: questionType || undefined,
      from: 1,
      start,
      len,
    });
    return isOfChapter ? foundFor(tagId, found) : found;
  },
});

/** Returns the sources for homework: recommendations for the chapter, and the teacher's uploads and favourites. */
export const homeworkSources = (tagId?: ID): ResourceSource[] => [
  {
    name: '系统推荐',
    load: ({ type, questionType, difficulty }, start, len) =>
      foundFor(
        tagId,
        getResources('resource/recommend', {
          type,
          ownType: 2,
          tagId,
          current: 1,
          ediff: difficulty || '',
          etype: questionType || undefined,
          from: 1,
          start,
          len,
        }),
      ),
  },
  own('我的上传', 1, tagId),
  own('我的收藏', 2, tagId),
];

/** Returns the sources for exercises: those for homework, plus the printed textbook. */
export function exerciseSources(tagId?: ID, textbookID?: ID): ResourceSource[] {
  const [recommended, ...rest] = homeworkSources(tagId) as [ResourceSource, ...ResourceSource[]];
  const printed: ResourceSource = {
    name: '课本习题',
    pages: async () => (textbookID === undefined ? [] : getExercisePages(textbookID)),
    // The first request returns all exercises on the textbook page, so a request for more (`start` > 0) gets none.
    load: async ({ page }, start) => (page === undefined || start ? [] : getExercisesOn(textbookID!, page)),
  };
  return [recommended, printed, ...rest];
}

/** Returns the sources for lesson plans: the teacher's uploads, and recommendations for the chapter. */
export const planSources = (tagId?: ID): ResourceSource[] => [
  { name: '我的资源', load: ({ type }, start, len) => getResources('resource/myUpload', { type, tagId, start, len }) },
  { name: '系统推荐', load: ({ type }, start, len) => getResources('resource/search', { type, tagId, start, len }) },
];
