import { reactive, shallowRef } from 'vue';
import { dataOf, failureText, number, shape, showFailure, type ID } from '@/core/requests';
import { useUser, type ChildRecord } from '@/core/session';
import { lokiService } from '@/core/storage';
import { requestPV, useFamily } from '@/kits/pupil';
import { courseFlags, membership, membershipService, noCourses } from '@/kits/pupil/courses';
import {
  getCourseTotals,
  getPractices,
  getRank,
  getRecentPractice,
  getRecommendedCourses,
  practices,
  type RecommendedCourse,
} from '@/kits/pupil/learning';
import { isTipClosed } from './courseTip';

export const courseTip = shape({ status: number });

/** Creates an empty record for one child's courses and practice on the academy platform. */
function emptyRecord(uid?: ID) {
  return reactive({
    uid,
    currentStatus: noCourses(),
    /**
     * Number of wrong questions from the last seven days that are still to be
     * reviewed. `examRecords` counts the practice runs of those days.
     */
    wrongExam: { total: 0 },
    examRecords: { total: 0 },
    evaluationView: practices({}),
    /** Recommended courses, which other pupils take. */
    recommended: [] as RecommendedCourse[],
    recordDetail: undefined as Awaited<ReturnType<typeof getCourseTotals>>,
    mySelf: undefined as Awaited<ReturnType<typeof getRank>>,
    /** True if the hint that suggests a course should be shown. */
    isShowBox: false,
    /** True if the course centre failed to load the courses. */
    dataError: false,
    result: undefined as unknown,
  });
}

export type ChildLearning = ReturnType<typeof emptyRecord>;

/** A loader: makes one request, and resolves with a function that writes the reply into a `ChildLearning` record. */
type Reading = () => Promise<(record: ChildLearning) => void>;

/** Returns the `uid` for the requests below. If the child has no academy uid, the platform expects the parent's `bvuid` instead. */
const uid = () => useFamily().childS?.uid ?? useUser().info?.bvuid;

const readings = {
  async recentPractice() {
    const { wrongNum, practiceNum } = await getRecentPractice();
    return (record) => {
      record.wrongExam.total = wrongNum;
      record.examRecords.total = practiceNum;
    };
  },
  async evaluations() {
    const evaluationView = await getPractices();
    return (record) => Object.assign(record, { evaluationView });
  },
  async courses() {
    const reply = await requestPV.jsonp('user/getUserCourseStat');
    return (record) => Object.assign(record.currentStatus, dataOf(courseFlags, reply));
  },
  async recommended() {
    const recommended = await getRecommendedCourses();
    return (record) => Object.assign(record, { recommended });
  },
  async totals() {
    const recordDetail = await getCourseTotals();
    return (record) => {
      if (!recordDetail) return;
      record.recordDetail = recordDetail;
      lokiService.setUserKey('recordDetail', recordDetail);
    };
  },
  async courseTip() {
    const { status } = dataOf(courseTip, await requestPV.jsonp('study/isTipBuyCourse', { uid: uid() }));
    return (record) => {
      record.isShowBox = status === 1 && !isTipClosed(record.uid);
    };
  },
  async schedule() {
    const { data } = await requestPV.jsonp('schedule/situation', { _host: 'SVP_HOST', uid: uid() });
    return (record) => Object.assign(record, { result: data });
  },
  async rank() {
    const mySelf = await getRank();
    return (record) => {
      record.mySelf = mySelf;
      lokiService.setUserKey('mySelf', mySelf);
    };
  },
  async membership() {
    const reply = await requestPV.jsonp('user/getServiceStatus', { serviceID: membershipService });
    return (record) => {
      if (reply.data) record.currentStatus.trevin = dataOf(membership, reply);
    };
  },
} satisfies Record<string, Reading>;

export type ReadingName = keyof typeof readings;

/** Holds and loads the selected child's `ChildLearning` record. Replies for a previously selected child are ignored. */
export function followLearning() {
  const record = shallowRef(emptyRecord());

  async function read(name: ReadingName, onFailure: (error: unknown) => void = showFailure) {
    const own = record.value;
    try {
      const keep = await readings[name]();
      if (own === record.value) keep(own);
    } catch (error) {
      if (own === record.value) onFailure(error);
    }
  }

  return {
    record,
    read,
    /**
     * Runs the named loaders in the background. If one fails, the old value stays and no
     * toast is shown, because the screen reports network errors itself.
     */
    load: (...names: ReadingName[]) => names.forEach((name) => void read(name, failureText)),
    /** Starts an empty record if the child has changed. Returns true if it is still the same child. */
    follow(child?: ChildRecord) {
      const isSame = child?.uid === record.value.uid;
      if (!isSame) record.value = emptyRecord(child?.uid);
      return isSame;
    },
  };
}

export type Learning = ReturnType<typeof followLearning>;
