/*
 * Serves the micro-lesson library, each user's shelf and the choice of textbooks. The library
 * holds the lessons and their counters for everyone, while the shelf holds one caller's favorites,
 * praise, watch history and books as lists of ids. Lists of lessons all end in `pageOf`, which
 * cuts the page and formats it. Opening, rating or liking a lesson changes these shared objects,
 * so the next list or detail reply shows the new numbers.
 */
import type { authorLessons, lessonDetail, lessonList } from '@/features/academy/microLessons/api';
import type { ratingReply } from '@/apps/zor/lessons/RatingSheet.vue';
import type { offeredBooks, schoolTypes, textbookSet, versions } from '@/features/school/textbooks/api';
import { momentText } from '@/core/text/time';
import { bookReply, lessonReply, library, shelfOf, stageOf, type MicroLesson } from '../school/microLessons';
import { portraitOf, teacherWith } from '../school/people';
import { subjects, subjectsOfSchool, textbooks } from '../school/subjects';
import { day } from '../school/time';
import type { Call, Reply, Routes } from '../types';

const shelf = ({ school, asker }: Call) => shelfOf(school, asker);
/**
 * Returns undefined when `resourceID` is absent or unknown, and the callers decide what that
 * means.
 */
const lessonOf = ({ school, params }: Call) =>
  library(school).lessons.find(({ id }) => id === Number(params.resourceID));

/**
 * Returns ten lessons from the start unless the request says otherwise. `more` adds fields by
 * position in the whole list, not on the page: with `start` 10, the third lesson on the page gets
 * index 12.
 */
function pageOf(
  lessons: MicroLesson[],
  { params }: Call,
  more = (_index: number): object => ({}),
): Reply<typeof lessonList> {
  const start = Number(params.start ?? 0);
  return {
    data: {
      list: lessons
        .slice(start, start + Number(params.len ?? 10))
        .map((lesson, index) => ({ ...lessonReply(lesson), ...more(start + index) })),
    },
  };
}

/**
 * Keeps the order of the ids rather than that of the library, so a shelf list appears as the user
 * built it. Each id must exist in the library.
 */
const listed = (call: Call, ids: number[], more?: (index: number) => object) =>
  pageOf(
    ids.map((id) => library(call.school).lessons.find((lesson) => lesson.id === id)!),
    call,
    more,
  );

const lessonsBy = ({ school, params }: Call) =>
  library(school).lessons.filter(({ author }) => author === Number(params.uid));
const ofAuthor = (call: Call) => pageOf(lessonsBy(call), call);

/**
 * Averages the marks to one decimal: 5, 4 and 4 give 4.333, then 43 after scaling and rounding,
 * then 4.3. `marks` must hold at least one entry, as an empty list would divide 0 by 0.
 */
const ratingOf = ({ marks }: MicroLesson) => ({
  score: Math.round((marks.reduce((sum, mark) => sum + mark, 0) / marks.length) * 10) / 10,
  appraisenum: marks.length,
});

export const routes: Routes = {
  'tsapi/resource/getList': {
    for: 'account',
    answer(call) {
      const { keyword, tagID } = call.params;
      // A keyword takes precedence, and `tagID` is then ignored. The filter returns a new array,
      // which matters because the sort below works in place and would otherwise reorder the
      // library.
      const found = library(call.school).lessons.filter(({ title, tags }) =>
        keyword ? title.includes(keyword) : tags.includes(Number(tagID)),
      );
      // Orders 1, 2 and 3 sort by plays, praise or id, highest first. Any other value gives
      // undefined, and the lessons keep the library's order.
      const by = { 1: 'playNum', 2: 'praiseNum', 3: 'id' }[Number(call.params.order)] as
        | 'playNum'
        | 'praiseNum'
        | 'id'
        | undefined;
      return pageOf(by ? found.sort((one, other) => other[by] - one[by]) : found, call);
    },
  },
  'tsapi/resource/getByUser': { for: 'account', answer: ofAuthor },
  'tsapi/resource/MyWeike': {
    for: 'account',
    answer(call): Reply<typeof authorLessons> {
      // The list is one page, but `favorCnt` adds up all of the author's lessons.
      const { data } = ofAuthor(call);
      return { data: { ...data, favorCnt: lessonsBy(call).reduce((sum, { collectNum }) => sum + collectNum, 0) } };
    },
  },
  'tsapi/resource/getRelated': {
    for: 'account',
    answer(call) {
      // Lessons are related when their first tags are equal. Later tags are not compared, and the
      // lesson itself is left out.
      const lesson = lessonOf(call);
      return pageOf(
        library(call.school).lessons.filter(({ id, tags }) => id !== lesson?.id && tags[0] === lesson?.tags[0]),
        call,
      );
    },
  },
  'tsapi/resource/detail': {
    for: 'account',
    answer(call): Reply<typeof lessonDetail> {
      const lesson = lessonOf(call);
      if (!lesson) return { status: 1, msg: '微课不存在' };
      const { id, title, playNum, collectNum, praiseNum, author } = lesson;
      const { favorites, praised, watched } = shelf(call);
      // Asking for the detail is what adds a lesson to the watch history. A lesson already there
      // keeps its place, so the list is ordered by first viewing, the latest first.
      if (!watched.includes(id)) watched.unshift(id);
      return {
        data: {
          detail: {
            title,
            tagID: lesson.tags,
            mp4: '{origin}/files/lesson.mp4',
            duration: lesson.duration,
            ...ratingOf(lesson),
            playNum,
            collectNum,
            praiseNum,
            isCollect: Number(favorites.includes(id)),
            isPraise: Number(praised.includes(id)),
            author: {
              id: author,
              name: teacherWith(author).name,
              portrait: portraitOf(author),
              userType: `${teacherWith(author).subject[0]}教师`,
              resourceTotal: library(call.school).lessons.filter((one) => one.author === author).length,
            },
          },
        },
      };
    },
  },
  // Both platforms have this route, but only requests to the academy platform count as a play of a micro-lesson.
  'tsapi/resource/play': {
    for: 'anybody',
    answer(call) {
      // A request to a classroom server gets the same empty reply but leaves `playNum` unchanged.
      const lesson = call.server.startsWith('classroom') ? undefined : lessonOf(call);
      if (lesson) lesson.playNum++;
      return {};
    },
  },
  'tsapi/resource/favorite': {
    for: 'account',
    answer(call) {
      const lesson = lessonOf(call)!;
      const own = shelf(call);
      const isAdded = call.params.action === '1';
      // Removing the id first means it is never listed twice, and adding it at the front keeps the
      // latest favorite on top. An `action` other than the string 1 only removes it.
      own.favorites = own.favorites.filter((id) => id !== lesson.id);
      if (isAdded) own.favorites.unshift(lesson.id);
      lesson.collectNum += isAdded ? 1 : -1;
      return {};
    },
  },
  'tsapi/resource/appraise': {
    for: 'account',
    answer(call) {
      const lesson = lessonOf(call)!;
      const own = shelf(call);
      const isGiven = call.params.action === '1';
      // Same removal first as for favorites. The id then goes to the end, since this list is only
      // tested with `includes` and its order is not shown.
      own.praised = own.praised.filter((id) => id !== lesson.id);
      if (isGiven) own.praised.push(lesson.id);
      lesson.praiseNum += isGiven ? 1 : -1;
      return {};
    },
  },
  'tsapi/resource/addmark': {
    for: 'account',
    answer({ school, params }): Reply<typeof ratingReply> {
      // This request names the lesson in `cid` instead of `resourceID`, so `lessonOf` would not
      // find it.
      const lesson = library(school).lessons.find(({ id }) => id === Number(params.cid))!;
      lesson.marks.push(Number(params.markvalue));
      // Computed after the new mark is added, so the reply already includes it.
      const { score, appraisenum } = ratingOf(lesson);
      return { data: { mark: score, markNum: appraisenum } };
    },
  },
  'tsapi/user/getFavorite': { for: 'account', answer: (call) => listed(call, shelf(call).favorites) },
  'tsapi/user/getWatchLog': {
    for: 'account',
    // The shelf stores no viewing times, so they are made up from the position: now for the first,
    // one day earlier for each one after. Because `more` gets the position in the whole list, the
    // second page carries on from the first.
    answer: (call) =>
      listed(call, shelf(call).watched, (index) => ({ latestPlayTime: momentText(Date.now() - index * day) })),
  },

  'tsapi|dsapi/user/getTextbookContent': {
    for: 'account',
    // The shelf stores only the ids of books, and each must be found in `textbooks`.
    answer: (call): Reply<typeof textbookSet> => ({
      data: { textbook: shelf(call).books.map((id) => bookReply(textbooks.find((book) => book.id === id)!)) },
    }),
  },
  'dsapi/system/lastTag': { for: 'account', answer: () => ({}) },
  'tsapi/system/getSchtSubjMap': {
    for: 'account',
    // School types are numbered from 1, so the array index is raised by one to look up the
    // subjects.
    answer: (): Reply<typeof schoolTypes> => ({
      data: {
        schoolTypes: ['小学', '初中', '高中'].map((title, index) => ({
          title,
          subjects: subjectsOfSchool[index + 1]!.map((id) => ({ id, title: subjects[id] })),
        })),
      },
    }),
  },
  'tsapi/system/getVersion': {
    for: 'account',
    answer: (): Reply<typeof versions> => ({ data: { version: [{ id: 1, title: '人教版' }] } }),
  },
  'tsapi/system/getTextbook': {
    for: 'account',
    // A book must match both the subject and the school type. Books store a grade, which `stageOf`
    // turns into a type for the comparison.
    answer: ({ params }): Reply<typeof offeredBooks> => ({
      data: {
        textbook: textbooks
          .filter(
            ({ gradeID, subject }) =>
              subject === Number(params.subjectID) && stageOf(gradeID) === Number(params.schoolTypeID),
          )
          .map(({ id, title }) => ({ id, title })),
      },
    }),
  },
  'tsapi/user/setTextbook': {
    for: 'account',
    answer(call) {
      const own = shelf(call);
      // Here the parameter is spelled `textbookId`, while `delTextbook` reads `textbookID`.
      const id = Number(call.params.textbookId);
      // Refusing a second copy keeps each id on the shelf once.
      if (own.books.includes(id)) return { status: 1, msg: '已经添加过这本教材' };
      own.books.push(id);
      return {};
    },
  },
  'tsapi/user/delTextbook': {
    for: 'account',
    answer(call) {
      const own = shelf(call);
      // An id that is not on the shelf changes nothing and still gets the normal reply.
      own.books = own.books.filter((id) => id !== Number(call.params.textbookID));
      return {};
    },
  },
};
