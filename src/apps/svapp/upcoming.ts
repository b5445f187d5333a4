/**
 * States that are still to be built; they show the "not there yet" page. A new
 * feature takes its rows from here.
 */
const states = {
  'main.baseSectionReport': '/baseSectionReport?scheduleID&isFinish',
  'main.studyGrade': '/studyGrade',
  'main.studyGradeDetail': '/studyGradeDetail?id',
  'main.studyGradeReport': '/studyGradeReport?id&type',
  'main.studyTotalReport': '/studyTotalReport?id&type&aeid',
  'main.baseReport': '/baseReport?id',
  'main.enhanceReport': '/enhanceReport?id&aeid',

  'main.stuService': '/stuService',
  'main.servicePrivilege': '/servicePrivilege?i&j',
  'main.serviceDetail': '/serviceDetail',
  'main.servicePadDetail': '/servicePadDetail',
  'main.orderDetails': '/orderDetails',
  'main.useCoupon': '/useCoupon',
  'main.myAccount': '/myAccount',
  'main.myAccountDetail': '/myAccount/detail',
} as const;

export const upcoming = { states, screens: {} };
