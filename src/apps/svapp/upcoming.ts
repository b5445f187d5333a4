/**
 * States that are still to be built; they show the "not there yet" page. A new
 * feature takes its rows from here.
 */
const states = {
  'main.home': '/tabs',

  'main.incorrectExer': '/incorrectExer?sceneValue&scheduleType',
  'main.wrongDetail': '/wrongDetail?wrongID',
  'main.studyImprove': '/studyImprove',
  'main.studyRecord': '/studyRecord',
  'main.myStudyRecord': '/myStudyRecord',
  'main.srList': '/srList?type&tagID',
  'main.collections': '/collections',
  'main.collectionDetail': '/collectionDetail?index',

  'main.summary': '/summary?data',
  'main.knowledgeReview': '/knowledgeReview?data',
  'main.changeSection': '/changeSection?title',
  'main.sectionSituation': '/sectionSituation',
  'main.baseSectionReport': '/baseSectionReport?scheduleID&isFinish',
  'main.sectionReport': '/sectionReport?scheduleID&aeid&type',
  'main.studyGrade': '/studyGrade',
  'main.studyGradeDetail': '/studyGradeDetail?id',
  'main.studyGradeReport': '/studyGradeReport?id&type',
  'main.studyTotalReport': '/studyTotalReport?id&type&aeid',
  'main.baseReport': '/baseReport?id',
  'main.enhanceReport': '/enhanceReport?id&aeid',
  'main.tutorComment': '/tutorComment?id',

  'main.strengthenHome': '/strengthenHome',
  'main.createPlan': '/createPlan',
  'main.firstPoint': '/firstPoint?scheduleID',
  'main.secPoint': '/secPoint?index&tagList',
  'main.strengthenReport': '/strengthenReport?aeid&module',

  'main.ias': '/ias?src&type&typeID&scheduleID&eid',
  'main.iasExamDetail': '/iasExamDetail?aeid&value&scheduleID&typeID&finishStatus',

  'main.myInfo': '/myInfo',
  'main.mySetting': '/mySetting',
  'main.alterNick': '/alterNick',
  'main.alterGrade': '/alterGrade',
  'main.alterPassword': '/alterPassword',
  'main.resetSchool': '/resetSchool',
  'main.bindPhone': '/bindPhone',
  'main.bindEmail': '/bindEmail',
  'main.parentInfo': '/parentInfo',
  'main.address': '/address',
  'main.addAddress': '/addAddress',
  'main.alterAddress': '/alterAddress',
  'main.feedback': '/feedback',
  'main.checkUpdate': '/checkUpdate',

  'main.msgCenter': '/msgCenter',
  'main.msgSystemList': '/msgSystemList',
  'main.msgSystemDet': '/msgSystemDet/:id',
  'main.inboxList': '/inboxList',
  'main.inboxMsgDet': '/inboxMsgDet?type&uid&id',
  'main.sendMessage': '/sendMessage',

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
