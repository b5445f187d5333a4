/*
 * Serves the resource lists, textbook pages and exam papers that teachers pick from. The four list
 * routes differ only in the function they hand to `list`, which filters, pages and formats the
 * result through `reply`. Textbook page numbers are computed from the position of a chapter or
 * section, so the two job routes must agree on the same formula. Favourites are read from the
 * teaching shelf and are not changed here.
 */
import type { bookPages } from '@/apps/zor/textbook/ebook';
import type { exerciseList, pageNumbers, resourceList } from '@/apps/zor/teachers/resources/api';
import { schoolRoute, teacherRoute } from '../classroomRoute';
import { page } from '../page';
import { exercisesIn, typeNames } from '../school/papers';
import { textbooks } from '../school/subjects';
import {
  authorOf,
  keyOf,
  paperWith,
  resourcesOf,
  teachingShelf,
  type TeachingResource,
} from '../school/teachingResources';
import type { Call, Reply, Routes } from '../types';
import type { School } from '../school/school';

/**
 * Takes the school and user first and returns a function of one resource, so that it can be passed
 * straight to `map`.
 */
const reply = (school: School, uid: number) => (resource: TeachingResource) => {
  const { id, type, title, url, thumb, exercise, paper } = resource;
  // `playNum` is derived from the ID and stays the same between calls: ID 95 gives 25. A user
  // without stored favourites gets `isfavorite` 0. The spreads at the end add their fields only to
  // resources they apply to.
  return {
    id,
    type,
    title,
    url,
    thumb,
    author: authorOf(resource),
    playNum: 20 + (id % 90),
    isfavorite: Number(teachingShelf(school).favourites[uid]?.includes(keyOf(resource)) ?? false),
    ...(url?.endsWith('.mp4') && { duration: 12 }),
    ...(exercise && { diff: String(exercise.difficulty), aliasname: typeNames[exercise.type] }),
    ...(type === 27 && { weikeNum: 6 }),
    ...(paper && { exerNum: exercisesIn(paper).length, examType: '同步练习' }),
  };
};

/**
 * Paging comes after the filters, so a page is filled with matching resources, and only that page
 * is formatted.
 */
const list = (choose: (uid: number, call: Call) => TeachingResource[]) =>
  schoolRoute((uid, call): Reply<typeof resourceList> => {
    const { etype, ediff } = call.params;
    // Resources without an exercise pass untouched. For exercises, a type or difficulty that is
    // missing or 0 sets no limit.
    const found = choose(uid, call).filter(
      ({ exercise }) =>
        !exercise ||
        ((!Number(etype) || exercise.type === Number(etype)) &&
          (!Number(ediff) || exercise.difficulty === Number(ediff))),
    );
    return { data: { list: page(found, call.params).map(reply(call.school, uid)) } };
  });

const uploadedBy = (uid: number, type: unknown, tag?: unknown) =>
  resourcesOf(type, tag).filter(({ author }) => author === uid);

/** Routes for the resources that teachers browse to plan lessons and assign homework. */
export const routes: Routes = {
  'dsapi/resource/recommend': list((_uid, { params }) => resourcesOf(params.type, params.tagId)),
  'dsapi/resource/search': list((_uid, { params }) => resourcesOf(params.type, params.tagId)),
  'dsapi/resource/myUpload': list((uid, { params }) => uploadedBy(uid, params.type, params.tagId)),
  'dsapi/resource/getMyResource': list((uid, { school, params }) => {
    // The tag narrows the result only when `current` is a nonzero number.
    const tag = Number(params.current) ? params.tagId : undefined;
    // The favourites branch tests the same key as `isfavorite` in `reply`, so what it lists is
    // also marked as favourite.
    return Number(params.ownType) === 1
      ? uploadedBy(uid, params.type, tag)
      : resourcesOf(params.type, tag).filter((one) => teachingShelf(school).favourites[uid]?.includes(keyOf(one)));
  }),

  'dsapi/system/getTextbookPage': schoolRoute((_uid, { params }): Reply<typeof bookPages> => {
    const book = textbooks.find(({ id }) => id === Number(params.textbookID));
    const hasPages = book && book.subject !== 4;
    // Puts each chapter directly before its own sections, which fixes the page order below.
    const parts = hasPages ? book.chapters.flatMap((chapter) => [chapter, ...chapter.sections]) : [];
    return {
      data: {
        textbook: parts.flatMap(({ id, title }, index) =>
          [1, 2].map((turn) => {
            // Every part fills two pages: the part at index 3 gets pages 7 and 8. Only the first
            // carries `tagID`, so it marks where the part begins. `{origin}` in the URL is literal
            // text, not a template value.
            const number = index * 2 + turn;
            return {
              page: String(number),
              url: `{origin}/textbook-page/${number}?title=${encodeURIComponent(title)}`,
              ...(turn === 1 && { tagID: id }),
            };
          }),
        ),
      },
    };
  }),

  'dsapi/job/getTextbookExercisePage': teacherRoute((_uid, { params }): Reply<typeof pageNumbers> => {
    const book = textbooks.find(({ id }) => id === Number(params.textbookId));
    // The chapters start at pages 12, 29, 46 and so on, in steps of 17.
    return { data: { page: book?.chapters.map((_chapter, index) => String(12 + index * 17)) ?? [] } };
  }),
  'dsapi/job/getTextbookExercise': teacherRoute((uid, { school, params }): Reply<typeof exerciseList> => {
    const book = textbooks.find(({ id }) => id === Number(params.textbookId));
    // Reverses the formula of `getTextbookExercisePage`: page 46 gives index 2. Other page numbers
    // give a fraction, a negative or a too large index, which finds no chapter and leads to an
    // empty list. Change both formulas together.
    const chapter = book?.chapters[(Number(params.pageId) - 12) / 17];
    return { data: { exercise: chapter ? resourcesOf(6, chapter.id).map(reply(school, uid)) : [] } };
  }),

  'dsapi/resource/examDetailV2': schoolRoute((_uid, { school, params }) => {
    const paper = paperWith(school, params.examID);
    return paper
      ? {
          data: {
            exam: {
              title: paper.title,
              topic: paper.sections.map(({ title, score, exercises }) => ({
                title,
                score,
                exercises: exercises.map(({ id, type }) => ({ id, type: String(type) })),
              })),
            },
          },
        }
      : {};
  }),
};
