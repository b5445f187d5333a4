/**
 * States that are still to be built; they show the "not there yet" page. A new
 * feature takes its rows from here.
 */
const states = {
  'main.base': '/base?tabsID',
  'main.wrongExer': '/wrongExer?title',
  'main.sprintChapter': '/sprintChapter?tagID',
  'main.thematicUnit': '/thematicUnit?scheduleID&typeID',
  'main.thematicDetails': '/thematicDetails?title&scheduleID&aeid&scheduleType',
  'main.studySituation': '/studySituation?scheduleID&aeid&type&scheduleType',
  'main.synthesisReport': '/synthesisReport?scheduleID&aeid&type',
  'main.consolidationExercise': '/consolidationExercise?tagID&scheduleID&status&stype&isCourseSprint',
  'main.sectionReport': '/sectionReport?tagID&scheduleID&scheduleType',
  'main.reviewDetail': '/reviewDetail?tagID&type&module&time&scheduleType',
  'main.summary': '/summary?data',
  'main.topicList': '/topicList?tagID',
} as const;

const uncached = [
  'main.wrongExer',
  'main.sprintChapter',
  'main.thematicUnit',
  'main.thematicDetails',
  'main.studySituation',
  'main.synthesisReport',
  'main.consolidationExercise',
  'main.sectionReport',
  'main.reviewDetail',
  'main.summary',
  'main.topicList',
];

export const upcoming = { states, screens: {}, uncached };
