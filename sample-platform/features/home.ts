/*
 * Answers an academy pupil's requests for practice results, course flags, rankings and
 * recommendations. Most handlers go through `childRoute`, which looks up the `Learning` of the
 * asking child and passes it on with the call. The ranking route does its own lookup because it
 * also needs the child's name and classroom. The replies are computed from the current records at
 * each request, and nothing here changes them.
 */
import type {
  recentBuyers,
  recentPractice,
  practices,
  courseTotals as courseTotalsOfPupil,
  recommendedCourses,
  energyRank,
} from '@/kits/pupil/learning';
import {
  boughtOf,
  learningOf,
  ownTests,
  pointsFor,
  rankOf,
  recent,
  serviceOf,
  type Learning,
} from '../school/learning';
import type { energyRanking } from '@/features/academy/ranking/api';
import type { courseMembership } from '@/apps/dremo/mathCourse/strengthening';
import type { serviceStatus } from '@/apps/dremo/textbookCourse/api';
import type { membership, courseFlags } from '@/kits/pupil/courses';
import type { courseTip } from '@/apps/marevo/homeState/childLearning';
import { portraitOf } from '../school/people';
import { pupilNo } from '../school/pupils';
import { courseTotals } from '../school/reviewCourse';
import { shelves } from '../school/shop';
import { subjects } from '../school/subjects';
import { courseStatus } from '../school/textbookCourse';
import type { Call, Reply, Routes } from '../types';

/**
 * These names become the keys of both `joinStat` and `buyStat`, so a course the child lacks is
 * still sent, with 0.
 */
const courses = ['trevinCourse', 'syncCourse', 'mathClearance', 'scoreCourse'];

/** Creates an academy route whose handler gets the `Learning` of the session's child. */
const childRoute = (answer: (learning: Learning, call: Call) => Reply) =>
  ({ for: 'pupil', answer: (call: Call) => answer(learningOf(call.school.learning, call.asker), call) }) as const;

export const routes: Routes = {
  'selvo/syncEvaluation/getUserRecentPracticeStat': childRoute((learning): Reply<typeof recentPractice> => {
    // Both figures cover the recent evaluations alone: wrong counts of 2, 0 and 3 give `wrongNum`
    // 5 and `practiceNum` 3.
    const evaluations = recent(learning);
    return {
      data: { wrongNum: evaluations.reduce((sum, { wrong }) => sum + wrong, 0), practiceNum: evaluations.length },
    };
  }),

  'selvo/syncEvaluation/myPractices': childRoute(
    ({ evaluations }, { params }): Reply<typeof practices> => ({
      data: {
        total: evaluations.length,
        list: evaluations
          .slice(Number(params.start), Number(params.start) + Number(params.len))
          .map(({ aeid, paper, title, scoreRate }) => ({
            aeid,
            examID: paper.id,
            sceneID: 139,
            subject: subjects[paper.subject],
            examName: title,
            myScore: pointsFor(scoreRate, paper),
          })),
      },
    }),
  ),

  'selvo/user/getUserCourseStat': childRoute((learning): Reply<typeof courseFlags> => {
    const flags = (list: string[]) =>
      Object.fromEntries(courses.map((course) => [course, Number(list.includes(course))]));
    // The membership includes the video course.
    const trevinCourse = Number(serviceOf(learning).status === 1);
    // `trevinCourse` must come after the spread, so that the membership status replaces the flag
    // derived from separate purchases.
    return { data: { joinStat: flags(learning.joined), buyStat: { ...flags(boughtOf(learning)), trevinCourse } } };
  }),

  'selvo/user/getTestRecordTotal': childRoute((learning, call): Reply<typeof courseTotalsOfPupil> => {
    const { done, total } = courseTotals(call);
    return {
      data: {
        evaluationDoneTotal: ownTests(learning).filter(({ isFinished }) => isFinished).length,
        reviewDoneTotal: done,
        reviewTotal: total,
      },
    };
  }),

  'selvo/order/getRecentBuyRecord': childRoute(
    (): Reply<typeof recentBuyers> => ({
      data: { list: [4, 9, 17, 23].map((no) => ({ userName: pupilNo(no)!.name })) },
    }),
  ),

  'selvo/study/isTipBuyCourse': childRoute(
    ({ joined }): Reply<typeof courseTip> => ({ data: { status: Number(!joined.length) } }),
  ),

  'parents/schedule/situation': childRoute(() => ({ data: {} })),

  'selvo/user/GetEnergyRankList': {
    for: 'pupil',
    answer({ school, asker }): Reply<typeof energyRanking> & Reply<typeof energyRank> {
      const own = school.children.find(({ uid }) => uid === asker)!;
      // Used when the child's rank lies beyond the list; three evaluations give 120.
      const energyNum = 40 * learningOf(school.learning, asker).evaluations.length;
      // The energy falls with each row, which keeps it in step with the rank: index 0 gives 4200,
      // index 1 gives 4164 and index 99 gives 541. The remainder term varies the steps but is too
      // small to reverse the order.
      const list = Array.from({ length: 100 }, (_, index) => {
        const pupil = pupilNo(index + 1)!;
        return {
          rank: index + 1,
          userName: pupil.name,
          portraits: portraitOf(pupil.uid),
          energyNum: 4200 - index * 37 + (index % 5),
          isMySelf: 0,
        };
      });
      // The portrait belongs to the classroom identity, so a child without a classroom gets an
      // empty string.
      const portraits = own.classroom ? portraitOf(own.classroom.uid) : '';
      const myRank = rankOf(learningOf(school.learning, asker));
      // The child takes over the name and portrait of the row at this rank. The row keeps its
      // `rank` and `energyNum`, so the list stays sorted. Ranks start at 1; a rank of 0 would find
      // no row and make `Object.assign` throw.
      if (myRank < list.length) Object.assign(list[myRank - 1]!, { userName: own.name, portraits, isMySelf: 1 });
      // The energy is read from the child's row where there is one, so the summary and the list
      // show the same number.
      return { data: { list, mySelf: { myRank, portraits, energyNum: list[myRank - 1]?.energyNum ?? energyNum } } };
    },
  },

  'selvo/user/getServiceStatus': childRoute(
    (learning, call): Reply<typeof courseMembership> & Reply<typeof serviceStatus> & Reply<typeof membership> => {
      const { serviceID, teachCourseID } = call.params;
      // A `teachCourseID` takes precedence over `serviceID`. Without it, the service is looked up
      // by the course of the matching shelf, or with undefined if no shelf matches.
      return {
        data: teachCourseID
          ? courseStatus(call)
          : serviceOf(learning, shelves.find((shelf) => shelf.serviceID === Number(serviceID))?.course),
      };
    },
  ),

  'tsapi/user/recommendCourses': childRoute((_learning, { asker, school }): Reply<typeof recommendedCourses> => {
    const { gradeName } = school.children.find(({ uid }) => uid === asker)!;
    return {
      data: {
        list: [
          { thumb: '', version: '人教版', title: `${gradeName}数学同步微课`, stuNum: 12840 },
          { thumb: '', version: '统编版', title: `${gradeName}语文阅读与写作`, stuNum: 9315 },
        ],
      },
    };
  }),

  'traceV3/stu/saveGrowVisitLog': { for: 'parent', answer: () => ({}) },
};
