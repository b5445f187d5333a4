import type { Screens } from '@/core/navigation';

const states = {
  'main.class': '/class',
  'main.classManage': '/classManage?classId',
  'main.classNumber': '/classManage/number?classId',
  'main.classSubject': '/classManage/subject?classId',
  'main.classIntro': '/classManage/intro?classId',
  'main.noticeSend': '/noticeSend',
} as const;

const screens: Screens<typeof states> = {
  'main.class': () => import('./ClassListScreen.vue'),
  'main.classManage': () => import('./ClassScreen.vue'),
  'main.classNumber': () => import('./NumberScreen.vue'),
  'main.classSubject': () => import('./SubjectScreen.vue'),
  'main.classIntro': () => import('./IntroScreen.vue'),
  'main.noticeSend': () => import('./NoticeFormScreen.vue'),
};

/** Screens where a teacher manages their classes and sends notices to them. */
export const classes = { states, screens };
