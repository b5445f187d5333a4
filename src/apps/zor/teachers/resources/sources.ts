import type { ID } from '@/core/requests';
import { getExercisePages, getExercisesOn, getResources, type TeachingResource } from './api';

/** What a list of resources is narrowed by. */
interface ResourceQuery {
  type: ID;
  /** Only what belongs to the chapter. */
  isOfChapter: boolean;
  questionType?: ID;
  difficulty?: ID;
  /** Of the printed textbook. */
  page?: string;
}

/** Where a teacher looks for resources. */
export interface ResourceSource {
  name: string;
  load: (query: ResourceQuery, start: number, len: number) => Promise<TeachingResource[]>;
  /** What a teacher has may belong to any chapter. */
  isOwn?: boolean;
  /** Exercises of a printed textbook are listed page by page. */
  pages?: () => Promise<string[]>;
}

/** Homework names the chapter that a resource was found for. */
const foundFor = async (tagID: ID | undefined, found: Promise<TeachingResource[]>) => (await found).map((one) => ({ ...one, tagID }));

const own = (name: string, ownType: 1 | 2, tagId?: ID): ResourceSource => ({
  name, isOwn: true,
  load({ type, isOfChapter, questionType, difficulty }, start, len) {
    const found = getResources('resource/getMyResource', {
      type, ownType, tagId, current: Number(isOfChapter), ediff: difficulty || '', etype: questionType || undefined, from: 1, start, len,
    });
    return isOfChapter ? foundFor(tagId, found) : found;
  },
});

/** For homework: what the platform recommends for a chapter, and what the teacher has. */
export const homeworkSources = (tagId?: ID): ResourceSource[] => [
  {
    name: '系统推荐',
    load: ({ type, questionType, difficulty }, start, len) => foundFor(tagId, getResources('resource/recommend', {
      type, ownType: 2, tagId, current: 1, ediff: difficulty || '', etype: questionType || undefined, from: 1, start, len,
    })),
  },
  own('我的上传', 1, tagId),
  own('我的收藏', 2, tagId),
];

/** Exercises also come from the pages of the printed textbook. */
export function exerciseSources(tagId?: ID, textbookID?: ID): ResourceSource[] {
  const [recommended, ...rest] = homeworkSources(tagId) as [ResourceSource, ...ResourceSource[]];
  const printed: ResourceSource = {
    name: '课本习题',
    pages: async () => (textbookID === undefined ? [] : getExercisePages(textbookID)),
    // A page comes whole.
    load: async ({ page }, start) => (page === undefined || start ? [] : getExercisesOn(textbookID!, page)),
  };
  return [recommended, printed, ...rest];
}

/** For lesson plans. */
export const planSources = (tagId?: ID): ResourceSource[] => [
  { name: '我的资源', load: ({ type }, start, len) => getResources('resource/myUpload', { type, tagId, start, len }) },
  { name: '系统推荐', load: ({ type }, start, len) => getResources('resource/search', { type, tagId, start, len }) },
];
