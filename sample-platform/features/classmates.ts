/*
 * Shows a pupil how others in the class answered an item, and records likes for those answers. The
 * listing finds the class's sitting of the paper, takes the other pupils' answers to the item,
 * then sorts and pages them. Both routes go through one stored list of liked answer ids, so a like
 * shows up in the next listing.
 */
import type { mateAnswers } from '@/features/school/classmates/api';
import { classroomRoute } from '../classroomRoute';
import { page } from '../page';
import { classRecords } from '../school/answers';
import { classesOf } from '../school/classes';
import type { School } from '../school/school';
import type { Reply, Routes } from '../types';

/**
 * The list sits inside an object so that the like route can replace it while the listing still
 * reaches it through the same key.
 */
const likesOf = (school: School) => school.feature('likedAnswers', () => ({ aexids: [] as number[] }));

/** Comparators, indexed by the `order` parameter: 0 latest first, 1 earliest first, 2 most liked first, 3 least liked first. */
const orders = [
  (one: { at: number }, other: { at: number }) => other.at - one.at,
  (one: { at: number }, other: { at: number }) => one.at - other.at,
  (one: { likeNum: number }, other: { likeNum: number }) => other.likeNum - one.likeNum,
  (one: { likeNum: number }, other: { likeNum: number }) => one.likeNum - other.likeNum,
];

/** Routes for classmates' answers to an item, and for liking them. */
export const routes: Routes = {
  'dsapi2/exam/classItemAnswers': classroomRoute((uid, { school, params }): Reply<typeof mateAnswers> => {
    const { aexids } = likesOf(school);
    const own = classesOf(uid).map(({ id }) => id);
    // The paper alone is not enough, because other classes may sit it too. The first sitting in
    // one of the pupil's own classes is used.
    const sitting = [...school.sittings.values()].find(
      ({ paper, classID }) => own.includes(classID) && paper.id === Number(params.examID),
    );
    // Without a sitting the reply is an empty page. A record with no submission time counts as 0
    // and so sorts as the earliest.
    const answers = !sitting
      ? []
      : classRecords(school, sitting)
          .filter(({ pupil }) => pupil.uid !== uid)
          .flatMap(({ pupil, submitted = 0, answers: all }) =>
            all
              .filter(({ item }) => item.id === Number(params.itemID))
              .map(({ aexid, texts, item }) => {
                const isLike = aexids.includes(aexid);
                // The base number of likes is derived from the id, so it stays the same between
                // requests. Answer 23 has 23 % 7 = 2 likes, and 3 once it is liked.
                return {
                  at: submitted,
                  aexid,
                  uname: pupil.name,
                  portraits: pupil.portrait,
                  isLike: Number(isLike),
                  likeNum: (aexid % 7) + Number(isLike),
                  question: texts.map((myAnswer, index) => ({ id: item.questions[index]?.id, myAnswer })),
                };
              }),
          );
    // Sorting must come before paging, or each page would be ordered only within itself. The page
    // length is fixed at 10, whatever the request says.
    return { data: page(answers.sort(orders[Number(params.order)]), { ...params, len: 10 }) };
  }),

  'dsapi2/exam/setItemLike': classroomRoute((_uid, { school, params }) => {
    const likes = likesOf(school);
    const aexid = Number(params.aexid);
    // Removing the id first keeps it from being stored twice when a like is repeated. A type of 0
    // stops there, which makes it an unlike.
    likes.aexids = likes.aexids.filter((one) => one !== aexid);
    if (Number(params.type)) likes.aexids.push(aexid);
    return {};
  }),
};
