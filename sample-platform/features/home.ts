import type { Routes } from '../types';

/** What the academy platform knows of each child, by its academy uid. */
interface Learning {
  wrongNum: number;
  practiceNum: number;
  joined: string[];
  membership: { status: number; expire?: number };
}

const learning: Record<number, Learning> = {
  2001: { wrongNum: 12, practiceNum: 5, joined: ['mathClearance'], membership: { status: 1, expire: Date.now() + 120 * 86_400_000 } },
  2002: { wrongNum: 4, practiceNum: 9, joined: ['scoreCourse'], membership: { status: 0 } },
};

const newcomer: Learning = { wrongNum: 0, practiceNum: 0, joined: [], membership: { status: 0 } };
const of = (uid = 0) => learning[uid] ?? newcomer;

const courses = ['trevinCourse', 'syncCourse', 'mathClearance', 'scoreCourse'];

export const routes: Routes = {
  'selvo/syncEvaluation/getUserRecentPracticeStat': {
    for: 'child',
    answer({ session }) {
      const { wrongNum, practiceNum } = of(session?.uid);
      return { data: { wrongNum, practiceNum } };
    },
  },

  'selvo/syncEvaluation/myPractices': {
    for: 'child',
    answer({ session }) {
      const { practiceNum } = of(session?.uid);
      const list = ['一次函数', '全等三角形', '整式的乘法'].slice(0, practiceNum).map((examName, index) => ({
        aeid: 9000 + index, examID: 400 + index, sceneID: 139, subject: '数学', examName, myScore: 92 - 6 * index,
      }));
      return { data: { total: list.length, list } };
    },
  },

  'selvo/user/getUserCourseStat': {
    for: 'child',
    answer({ session }) {
      const { joined } = of(session?.uid);
      const joinStat = Object.fromEntries(courses.map((course) => [course, Number(joined.includes(course))]));
      return { data: { joinStat, buyStat: joinStat } };
    },
  },

  'selvo/user/getTestRecordTotal': {
    for: 'child',
    answer: ({ session }) => ({ data: { evaluationDoneTotal: of(session?.uid).practiceNum, reviewDoneTotal: 3, reviewTotal: 18 } }),
  },

  'selvo/study/isTipBuyCourse': {
    for: 'child',
    answer: ({ session }) => ({ data: { status: Number(!of(session?.uid).joined.length) } }),
  },

  'parents/schedule/situation': { for: 'child', answer: () => ({ data: {} }) },

  'selvo/user/GetEnergyRankList': {
    for: 'child',
    answer: ({ session }) => ({ data: { list: [], mySelf: { myRank: 128, energyNum: 40 * of(session?.uid).practiceNum } } }),
  },

  'selvo/user/getServiceStatus': { for: 'child', answer: ({ session }) => ({ data: of(session?.uid).membership }) },

  'traceV3/stu/saveGrowVisitLog': { for: 'parent', answer: () => ({}) },
};
