/**
 * States that are still to be built; they show the "not there yet" page. A new
 * feature takes its rows from here.
 */
const states = {
  'single.otherLogin': '/otherLogin?outsideHost&title',
  'main.studyPlan': '/studyPlan?scheduleID&aeid&type',
  'main.thematicUnit': '/thematicUnit?scheduleID&typeID&aeid',
  'main.thematicDetails': '/thematicDetails?title&scheduleID&aeid&scheduleType',
  'main.studySituation': '/studySituation?scheduleID&aeid&type&scheduleType',
  'main.synthesisReport': '/synthesisReport?scheduleID&aeid&type',
  'main.consolidationExercise': '/consolidationExercise?tagID&scheduleID&status&stype&isCourseSprint',
  'main.sectionReport': '/sectionReport?tagID&scheduleID&scheduleType',
  'main.summary': '/summary?data',
  'main.knowledgeReview': '/knowledgeReview?data',
  'main.reviewDetail': '/reviewDetail?tagID&type&module&time&scheduleType',
  'main.strengthenReport': '/strengthenReport?aeid&scheduleType&tagID&scheduleID&module',
  'main.courseDetail': '/courseDetail?aeid&scheduleID',
  'main.assessmentStart': '/assessmentStart?scheduleID&typeID',
  'main.sprintChapter': '/sprintChapter?tagID',
  'main.topicList': '/topicList?tagID',
} as const;

const uncached = [
  'main.studyPlan',
  'main.thematicUnit',
  'main.thematicDetails',
  'main.studySituation',
  'main.synthesisReport',
  'main.consolidationExercise',
  'main.sectionReport',
  'main.summary',
  'main.knowledgeReview',
  'main.reviewDetail',
  'main.strengthenReport',
  'main.courseDetail',
  'main.assessmentStart',
  'main.sprintChapter',
  'main.topicList',
];

export const upcoming = { states, screens: {}, uncached };
