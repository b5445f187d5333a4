/*
 * Declares five states around the report on an answered paper and loads their screens on demand,
 * listing two of them as uncached.
 */
import type { Screens } from '@/core/navigation';

/**
 * The answered paper is called `answerExamID` in three addresses and `aeid` in two, so a link must
 * use the name its target declares.
 */
const paperStates = {
  'main.studentReport': '/studentReport?answerExamID&type&view',
  'main.moreKnowLedge': '/moreKnowLedge?answerExamID&type',
  'main.weakTag': '/weakTag?aeid&tag',
  'main.tagReport': '/tagReport?answerExamID&tagID&type',
  'main.knowledgeWeike': '/knowledgeWeike?aeid&tag',
} as const;

const paperScreens: Screens<typeof paperStates> = {
  'main.studentReport': () => import('./TestReportScreen.vue'),
  'main.moreKnowLedge': () => import('./PointsScreen.vue'),
  'main.weakTag': () => import('./WeakPointsScreen.vue'),
  'main.tagReport': () => import('./PracticeReportScreen.vue'),
  'main.knowledgeWeike': () => import('./LecturesScreen.vue'),
};

/** How a paper went, and what to practise after it. */
export const paperReports = { states: paperStates, screens: paperScreens, uncached: ['main.studentReport', 'main.weakTag'] };
