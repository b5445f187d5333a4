/**
 * States that are still to be built; they show the "not there yet" page. A new
 * feature takes its rows from here.
 */
const states = {
  'main.evaluation': '/evaluation',
  'main.syncEvaluation': '/syncEvaluation?subjectID&vid&tid',
  'main.textBooks': '/textBooks?subjectID&schoolTypeID',
  'main.situationExer': '/situationExer?examID&sceneID&subjectID&tagID&type',
  'main.outSituationExer': '/outSituationExer?examID&sceneID',
  'main.examPaperList': '/examPaperList?type&subjectID',
  'main.do': '/do?examID&aeid&pAeid&tagID&type&exerData&sceneID&taskRecordID&subjectID&title&sync',
  'main.stuTestResults': '/stuTestResults?aeid&view&type',
  'main.stuTestSelf': '/stuTestSelf?aeid&view&type&tagID&pAeid&sceneID&taskRecordID&subjectID&sync&title',
  'main.stuTestDetail': '/stuTestDetail?aeid&index&exerciseIds&aqids&title&view&exerNo&type&examID&pAeid&tagID&sceneID&taskRecordID&subjectID&sync',
  'main.studentReport': '/studentReport?answerExamID&type&view&subjectID&title&sceneID&sync&examID',
  'main.moreKnowLedge': '/moreKnowLedge?answerExamID&type&sync',
  'main.tagReport': '/tagReport?answerExamID&tagID&type',
  'main.exerRecord': '/exerRecord',
} as const;

const uncached = [
  'main.evaluation',
  'main.syncEvaluation',
  'main.textBooks',
  'main.situationExer',
  'main.outSituationExer',
  'main.examPaperList',
  'main.do',
  'main.studentReport',
  'main.exerRecord',
];

export const upcoming = { states, screens: {}, uncached };
