import { reactive, shallowRef } from 'vue';
import {
  dataOf, failureText, id, listOf, maybe, number, shape, showFailure, text, type Clean, type ID, type Params, type ReplyEnvelope,
} from '@/core/requests';
import { useUser, type ChildRecord } from '@/core/session';
import { requestPV, useFamily } from '@/kits/pupil';
import { courseFlags, membership, membershipService, noCourses } from '@/kits/pupil/courses';
import { isTipClosed } from './courseCentre';

const recentPractice = shape({ wrongNum: number, practiceNum: number });
const evaluations = shape({
  total: number,
  list: listOf(shape({ aeid: id, examID: id, sceneID: number, subject: text, examName: text, tagName: text, myScore: number })),
});
const recommended = shape({ list: listOf(shape({ thumb: text, version: text, title: text, stuNum: number })) });
const totals = shape({ evaluationDoneTotal: number, reviewDoneTotal: number, reviewTotal: number });
const courseTip = shape({ status: number });
const rank = shape({ mySelf: maybe(shape({ myRank: number, energyNum: number })) });

/** What the academy platform tells about one child: its courses and its practice. */
function emptyRecord(uid?: ID) {
  return reactive({
    uid,
    currentStatus: noCourses(),
    /** Of the last seven days: wrong questions still to review, and practice runs. */
    wrongExam: { total: 0 },
    examRecords: { total: 0 },
    evaluationView: evaluations({}),
    /** Courses that other pupils take. */
    recommended: recommended({}).list,
    recordDetail: totals({}),
    mySelf: undefined as Clean<typeof rank>['mySelf'],
    /** The course tip is to show. */
    isShowBox: false,
    /** The course centre could not learn about the courses. */
    dataError: false,
    result: undefined as unknown,
  });
}

export type ChildLearning = ReturnType<typeof emptyRecord>;

interface Reading {
  route: string;
  params?: () => Params;
  keep: (record: ChildLearning, reply: ReplyEnvelope) => void;
}

/** The child's academy uid; a parent's classroom uid stands in where there is none. */
const uid = () => useFamily().childS?.uid ?? useUser().info?.bvuid;

const readings = {
  recentPractice: {
    route: 'syncEvaluation/getUserRecentPracticeStat',
    keep(record, reply) {
      const { wrongNum, practiceNum } = dataOf(recentPractice, reply);
      record.wrongExam.total = wrongNum;
      record.examRecords.total = practiceNum;
    },
  },
  evaluations: {
    route: 'syncEvaluation/myPractices',
    params: () => ({ tabType: 'cloudspace', start: 0, len: 10 }),
    keep(record, reply) {
      record.evaluationView = dataOf(evaluations, reply);
    },
  },
  courses: {
    route: 'user/getUserCourseStat',
    keep: (record, reply) => Object.assign(record.currentStatus, dataOf(courseFlags, reply)),
  },
  recommended: {
    route: 'user/recommendCourses',
    params: () => ({ _host: 'T_HOST' }),
    keep(record, reply) {
      record.recommended = dataOf(recommended, reply).list;
    },
  },
  totals: {
    route: 'user/getTestRecordTotal',
    keep(record, reply) {
      if (!reply.data) return;
      record.recordDetail = dataOf(totals, reply);
    },
  },
  courseTip: {
    route: 'study/isTipBuyCourse',
    params: () => ({ uid: uid() }),
    keep(record, reply) {
      record.isShowBox = dataOf(courseTip, reply).status === 1 && !isTipClosed(record.uid);
    },
  },
  schedule: {
    route: 'schedule/situation',
    params: () => ({ _host: 'SVP_HOST', uid: uid() }),
    keep(record, { data }) {
      record.result = data;
    },
  },
  rank: {
    route: 'user/GetEnergyRankList',
    params: () => ({ limit: 100, offset: 0 }),
    keep(record, reply) {
      record.mySelf = dataOf(rank, reply).mySelf;
    },
  },
  membership: {
    route: 'user/getServiceStatus',
    params: () => ({ serviceID: membershipService }),
    keep(record, reply) {
      if (reply.data) record.currentStatus.trevin = dataOf(membership, reply);
    },
  },
} satisfies Record<string, Reading>;

export type ReadingName = keyof typeof readings;

/** Keeps the record of the selected child. An answer about an earlier one is dropped. */
export function followLearning() {
  const record = shallowRef(emptyRecord());

  async function read(name: ReadingName, onFailure: (error: unknown) => void = showFailure) {
    const own = record.value;
    const { route, params, keep }: Reading = readings[name];
    try {
      const reply = await requestPV.jsonp(route, params?.());
      if (own === record.value) keep(own, reply);
    } catch (error) {
      if (own === record.value) onFailure(error);
    }
  }

  return {
    record,
    read,
    /** In the background: what fails stays as it was, and the screen's own content tells of a lost connection. */
    load: (...names: ReadingName[]) => names.forEach((name) => void read(name, failureText)),
    /** Begins an empty record when another child has been selected; true when it is still the same. */
    follow(child?: ChildRecord) {
      const isSame = child?.uid === record.value.uid;
      if (!isSame) record.value = emptyRecord(child?.uid);
      return isSame;
    },
  };
}

export type Learning = ReturnType<typeof followLearning>;
