/*
 * Answers the maths course requests for a pupil: review and assessment progress, past test results
 * and textbook courses. Progress figures are fixed, with `pointsOf` turning counts into a status
 * for each name. Results come from the caller's own learning record. `hasBegun` decides whether
 * the review and textbook routes send their fixed entries or nothing.
 */
import type { pointReply, resultList, reviewReply, textbookCourses } from '@/apps/marevo/mathCourse/api';
import { learningOf, pointsFor } from '../school/learning';
import { at, day } from '../school/time';
import type { Call, Reply, Routes } from '../types';

/**
 * Gives the first `done` names status 1, the next `running` names 2 and the rest 0. With 2 done
 * and 1 running, the eight basics become 1, 1, 2, 0, 0, 0, 0, 0.
 */
const pointsOf = (done: number, running: number, names: string[]) =>
  names.map((name, index) => ({ name, status: index < done ? 1 : Number(index < done + running) * 2 }));

const basics = [
  '有理数与实数',
  '整式与因式分解',
  '分式与二次根式',
  '一元一次方程',
  '二元一次方程组',
  '不等式与不等式组',
  '一次函数',
  '三角形与全等三角形',
];
const topics = ['动点问题', '最值问题', '新定义与阅读理解（含图形变换的综合探究）', '方案设计'];

/**
 * Ignores the caller, so each pupil gets the same progress. The `done` count must agree with the
 * first argument of `pointsOf`, as nothing derives one from the other.
 */
const assessment = (): Reply<typeof pointReply> => ({
  data: { done: 2, total: basics.length, records: pointsOf(2, 1, basics) },
});

/** True if the child has taken a test. For a child who has not, the review and textbook routes below return empty lists. */
const hasBegun = ({ school, asker }: Call) => learningOf(school.learning, asker).evaluations.length > 0;

/**
 * Takes the name of a list in the learning record and returns the handler for it, so two routes
 * share one body. The whole list is sent without paging, and `total` is its length. `scoreRate` is
 * turned into points for that particular paper.
 */
const results =
  (kind: 'typeTests' | 'mockExams') =>
  ({ school, asker }: Call): Reply<typeof resultList> => {
    const tests = learningOf(school.learning, asker)[kind];
    return {
      data: {
        total: tests.length,
        records: tests.map(({ aeid, title, date, used, scoreRate, paper }) => ({
          name: title,
          date,
          score: pointsFor(scoreRate, paper),
          used: used / 1000,
          value: aeid,
        })),
      },
    };
  };

export const routes: Routes = {
  'selvo/study/getReviewTest': {
    for: 'pupil',
    // Each `done` is repeated as the first argument of `pointsOf`, and the two have to change
    // together.
    answer: (call): Reply<typeof reviewReply> => ({
      data: {
        records: hasBegun(call)
          ? [
              { done: 3, total: basics.length, tags: pointsOf(3, 1, basics) },
              { done: 0, total: topics.length, tags: pointsOf(0, 1, topics) },
            ]
          : [],
      },
    }),
  },
  'selvo/study/getTagTest': { for: 'pupil', answer: assessment },
  'selvo/study/getAssessmentTest': { for: 'pupil', answer: assessment },
  'selvo/study/getExerTypeTest': { for: 'pupil', answer: results('typeTests') },
  'selvo/study/getExamTest': { for: 'pupil', answer: results('mockExams') },
  'selvo/study/getTeachCourse': {
    for: 'pupil',
    // Shows one course for each `expireStatus`: 0 with an end date 90 days ahead, 1 with one 30
    // days past, and 2 with no `expire` at all.
    answer: (call): Reply<typeof textbookCourses> => ({
      data: hasBegun(call)
        ? [
            {
              cover: '',
              textBookName: '八年级下册',
              done: 7,
              total: 24,
              expire: Date.now() + 90 * day,
              expireStatus: 0,
            },
            { cover: '', textBookName: '八年级上册', done: 24, total: 24, expire: at(-30), expireStatus: 1 },
            { cover: '', textBookName: '九年级上册', done: 0, total: 22, expireStatus: 2 },
          ]
        : [],
    }),
  },
};
