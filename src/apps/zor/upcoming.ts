/**
 * States that are still to be built; they show the "not there yet" page. A new
 * feature takes its rows from here.
 */
const states = {
  'main.teaClassExploreDetail': '/teaClassExploreDetail?title&teachingID&answerMode&prepareItemID&exerciseID',
  'main.teaClassSituation': '/teaClassSituation?title&teachingID&examID',
  'main.teaClassScoreRate': '/teaClassScoreRate?teachingID&examID',
  'main.teaClassAnswerDetail': '/teaClassAnswerDetail?teachingID&examID&number&itemIDs',
} as const;

export const upcoming = { states, screens: {} };
