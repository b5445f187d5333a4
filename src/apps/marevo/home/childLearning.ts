import { reactive, shallowRef } from 'vue';
import { appConf } from '@/core/config/appConf';
import { requestPV, showFailure, type Params } from '@/core/requests';
import { useUser, type ChildRecord } from '@/core/session';
import { lokiService } from '@/core/storage';
import { membershipService, noCourses } from '@/kits/launcher/courses';
import { isTipClosed } from './courseCentre';

/** What the academy platform tells about one child: its courses and its practice. */
function emptyRecord(uid?: ChildRecord['uid']) {
  return reactive({
    uid,
    currentStatus: noCourses(),
    /** Of the last seven days: wrong questions still to review, and practice runs. */
    wrongExam: { total: 0 },
    examRecords: { total: 0 },
    evaluationView: { total: 0, list: [] as any[] },
    recordDetail: { evaluationDoneTotal: 0, reviewDoneTotal: 0, reviewTotal: 0 },
    mySelf: undefined as Record<string, any> | undefined,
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
  keep: (record: ChildLearning, data: any) => void;
}

/** The child's academy uid; a parent's classroom uid stands in where there is none. */
const uid = () => useUser().childS?.uid ?? useUser().info?.bvuid;

const readings = {
  recentPractice: {
    route: 'syncEvaluation/getUserRecentPracticeStat',
    keep(record, data) {
      record.wrongExam.total = data?.wrongNum ?? 0;
      record.examRecords.total = data?.practiceNum ?? 0;
    },
  },
  evaluations: {
    route: 'syncEvaluation/myPractices',
    params: () => ({ tabType: 'cloudspace', start: 0, len: 10 }),
    keep(record, data) {
      record.evaluationView = { total: data?.total ?? 0, list: data?.list ?? [] };
    },
  },
  courses: {
    route: 'user/getUserCourseStat',
    keep: (record, data) => Object.assign(record.currentStatus, { joinStat: data?.joinStat ?? {}, buyStat: data?.buyStat ?? {} }),
  },
  totals: {
    route: 'user/getTestRecordTotal',
    keep(record, data) {
      if (!data) return;
      const { evaluationDoneTotal = 0, reviewDoneTotal = 0, reviewTotal = 0 } = data;
      record.recordDetail = { evaluationDoneTotal, reviewDoneTotal, reviewTotal };
      lokiService.setUserKey('recordDetail', record.recordDetail);
    },
  },
  courseTip: {
    route: 'study/isTipBuyCourse',
    params: () => ({ uid: uid() }),
    keep(record, data) {
      record.isShowBox = Number(data?.status) === 1 && !isTipClosed(record.uid);
    },
  },
  schedule: {
    route: 'schedule/situation',
    params: () => ({ _host: appConf.SVP_HOST, uid: uid() }),
    keep(record, data) {
      record.result = data;
    },
  },
  rank: {
    route: 'user/GetEnergyRankList',
    params: () => ({ limit: 100, offset: 0 }),
    keep(record, data) {
      record.mySelf = data?.mySelf;
      lokiService.setUserKey('mySelf', data?.mySelf);
    },
  },
  membership: {
    route: 'user/getServiceStatus',
    params: () => ({ serviceID: membershipService }),
    keep(record, data) {
      if (data) record.currentStatus.trevin = data;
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
      const { data } = await requestPV.jsonp(route, params?.());
      if (own === record.value) keep(own, data);
    } catch (error) {
      if (own === record.value) onFailure(error);
    }
  }

  return {
    record,
    read,
    load: (...names: ReadingName[]) => names.forEach((name) => void read(name)),
    /** Begins an empty record when another child has been selected; true when it is still the same. */
    follow(child?: ChildRecord) {
      const isSame = child?.uid === record.value.uid;
      if (!isSame) record.value = emptyRecord(child?.uid);
      return isSame;
    },
  };
}

export type Learning = ReturnType<typeof followLearning>;
