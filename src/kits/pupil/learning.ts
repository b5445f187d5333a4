import { dataOf, id, listOf, maybe, maybeNumber, number, shape, text, type Clean } from '@/core/requests';
import { requestPV } from './pupil';

/** Reply shapes for the academy's statistics and recommendations, which home screens show. */

export const recentPractice = shape({ wrongNum: number, practiceNum: number });
export const practices = shape({
  total: number,
  list: listOf(
    shape({
      aeid: id,
      examID: id,
      sceneID: number,
      subject: text,
      examName: text,
      tagName: text,
      myScore: maybeNumber,
    }),
  ),
});
export type Practice = Clean<typeof practices>['list'][number];
export const courseTotals = maybe(shape({ evaluationDoneTotal: number, reviewDoneTotal: number, reviewTotal: number }));
export const energyRank = shape({ mySelf: maybe(shape({ myRank: number, energyNum: number })) });
export const recentBuyers = shape({ list: listOf(shape({ userName: text })) });
export const recommendedCourses = shape({
  list: listOf(shape({ thumb: text, version: text, title: text, stuNum: number })),
});
export type RecommendedCourse = Clean<typeof recommendedCourses>['list'][number];

/** Loads two counts for the last seven days: wrong questions still to review (`wrongNum`) and practice runs (`practiceNum`). */
export const getRecentPractice = async () =>
  dataOf(recentPractice, await requestPV.jsonp('syncEvaluation/getUserRecentPracticeStat'));

/** Loads a page of the pupil's latest practice results. */
export const getPractices = async (len = 10, start = 0, tabType: 'cloudspace' | 'sync' = 'cloudspace') =>
  dataOf(practices, await requestPV.jsonp('syncEvaluation/myPractices', { tabType, start, len }));

export const getCourseTotals = async () => dataOf(courseTotals, await requestPV.jsonp('user/getTestRecordTotal'));

/** Loads the pupil's position in the overall ranking. */
export const getRank = async () =>
  dataOf(energyRank, await requestPV.jsonp('user/GetEnergyRankList', { limit: 100, offset: 0 })).mySelf;

/** Loads recent buyers of the score-raising course. */
export const getRecentBuyers = async () =>
  dataOf(recentBuyers, await requestPV.jsonp('order/getRecentBuyRecord', { limit: 100, offset: 0 })).list;

/** Loads recommended courses, which other pupils take. */
export const getRecommendedCourses = async () =>
  dataOf(recommendedCourses, await requestPV.jsonp('user/recommendCourses', { _host: 'T_HOST' })).list;

/** The `sceneID`s of three kinds of practice: on a paper, on a textbook, and on a single knowledge point. */
const [ofPaper, ofTextbook, ofPoint] = [128, 139, 111];

/** Returns a practice's title, as HTML. */
export const practiceTitle = ({ sceneID, tagName, subject, examName }: Practice) =>
  (sceneID === ofPoint ? tagName : `${subject && `【${subject}】`}${examName}`) || '练习记录';

/** Formats the score; undefined if the platform sent none. */
export const practiceScore = ({ myScore }: Practice) => (myScore === undefined ? undefined : `${myScore}分`);

/** Returns the practices whose kind has a report, each with a `title` added. */
export const namedPractices = (list: Practice[]) =>
  list
    .filter(({ sceneID }) => [ofPaper, ofTextbook, ofPoint].includes(sceneID))
    .map((one) => ({ ...one, title: practiceTitle(one) }));
