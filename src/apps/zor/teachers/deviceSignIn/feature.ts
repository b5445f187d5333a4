import type { Screens } from '@/core/navigation';

const states = {
  'main.authorizeLogin': '/authorizeLogin',
  'main.iasChoiceClass': '/iasChoiceClass',
  'main.iasChoiceExam': '/iasChoiceExam',
  'main.iasChoiceSubject': '/iasChoiceSubject?id',
} as const;

const screens: Screens<typeof states> = {
  'main.authorizeLogin': () => import('./ConfirmScreen.vue'),
  'main.iasChoiceClass': () => import('./ClassScreen.vue'),
  'main.iasChoiceExam': () => import('./ExamScreen.vue'),
  'main.iasChoiceSubject': () => import('./SubjectScreen.vue'),
};

/** Signs computers and scanning devices in with the teacher's account, by scanning their QR code. */
export const deviceSignIn = { states, screens };
