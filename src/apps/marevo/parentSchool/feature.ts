import type { Screens } from '@/core/navigation';

const states = {
  'main.parentSchool': '/parentSchool',
  'main.articleDetail': '/articleDetail?id&title',
  'main.book': '/bookList',
  'main.bookDetail': '/bookDetail?id',
  'main.bookChapter': '/bookChapter?id',
  'main.bookChapterDetail': '/bookChapterDetail?id&title',
  'main.expert': '/expert',
  'main.expertDetail': '/expertDetail?id',
  'main.story': '/storyList',
  'main.storyDetail': '/storyDetail?id',
  'main.course': '/course?id',
  'main.courseDetail': '/courseDetail?id',
  'main.live': '/liveList',
  'main.liveDetail': '/liveDetail?id',
} as const;

const screens: Screens<typeof states> = {
  'main.parentSchool': () => import('./HomeScreen.vue'),
  'main.articleDetail': () => import('./ArticleScreen.vue'),
  'main.book': () => import('./BookListScreen.vue'),
  'main.bookDetail': () => import('./BookScreen.vue'),
  'main.bookChapter': () => import('./ChapterListScreen.vue'),
  'main.bookChapterDetail': () => import('./ChapterScreen.vue'),
  'main.expert': () => import('./ExpertListScreen.vue'),
  'main.expertDetail': () => import('./ExpertScreen.vue'),
  'main.story': () => import('./StoryListScreen.vue'),
  'main.storyDetail': () => import('./StoryScreen.vue'),
  'main.course': () => import('./CourseListScreen.vue'),
  'main.courseDetail': () => import('./CourseScreen.vue'),
  'main.live': () => import('./LiveListScreen.vue'),
  'main.liveDetail': () => import('./LiveScreen.vue'),
};

/** The parent school: a partner's articles, books, audio stories and video courses for parents. */
export const parentSchool = {
  states,
  screens,
  uncached: [
    'main.book',
    'main.bookDetail',
    'main.bookChapter',
    'main.bookChapterDetail',
    'main.story',
    'main.storyDetail',
    'main.courseDetail',
    'main.liveDetail',
  ],
};
