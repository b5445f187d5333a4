/*
 * Answers requests about the observations a pupil can report on and about membership of a growth
 * club. The observation handlers join the shared `observations` with the pupil's own reports,
 * which `addReport` and `removeReport` change and `reportsOn` reads. The two club routes work on
 * one `growthClub` record kept by the school, so joining shows in the next check.
 */
import type { membership } from '@/apps/marevo/growth/club';
import type {
  observationDetail,
  observations as observationList,
  observationTypes as typeList,
} from '@/apps/marevo/growth/api';
import { classroomRoute } from '../classroomRoute';
import { page } from '../page';
import { addReport, observations, observationTypes, removeReport, reportsOn } from '../school/growth';
import type { Reply, Routes } from '../types';

/** Routes for a pupil's growth records and the parents' growth club. */
export const routes: Routes = {
  'traceV3/observation/getObservationTypes': classroomRoute(
    (): Reply<typeof typeList> => ({ data: { list: observationTypes } }),
  ),
  'traceV3/observation/getObservations': classroomRoute((uid, { school, params }): Reply<typeof observationList> => {
    // A `typeID` that is missing, zero or not a number turns the filter off, because `Number` then
    // gives NaN or 0.
    const wanted = observations
      .filter(({ typeID }) => !Number(params.typeID) || typeID === Number(params.typeID))
      .map((one) => ({ ...one, isReach: Number(reportsOn(school, uid, one.id).length > 0) }));
    // Counted before paging, so `rate` and the totals describe the whole filtered list: 3 reached
    // out of 8 gives a rate of 38.
    const reached = wanted.filter(({ isReach }) => isReach).length;
    return {
      data: {
        list: page(wanted, params),
        rate: Math.round((reached / wanted.length) * 100),
        total: wanted.length,
        userTotal: reached,
      },
    };
  }),
  'traceV3/observation/getObservationDetail': classroomRoute(
    (uid, { school, params }): Reply<typeof observationDetail> => {
      const list = reportsOn(school, uid, Number(params.id));
      // The id must belong to a known observation, or this destructuring throws.
      const { name, note } = observations.find(({ id }) => id === Number(params.id))!;
      return { data: { name, note, isReach: Number(list.length > 0), list } };
    },
  ),
  'traceV3/observation/delObservationUser': classroomRoute((uid, { school, params }) => {
    removeReport(school, uid, Number(params.id));
    return {};
  }),
  'traceV3/observation/editObservationUser': classroomRoute((uid, { school, params }) => {
    const { name, note, certifier, voucherPic } = params;
    // A study time of zero or one that isn't a number counts as missing, and nothing is stored.
    if (!name || !note || !Number(params.studyTime)) return { status: 1, msg: '请填写完整' };
    addReport(school, {
      uid,
      observationID: Number(params.observationID),
      studyTime: Number(params.studyTime),
      name,
      note,
      certifier,
      voucherPic,
    });
    return {};
  }),

  'traceV3/stu/checkGrowGroup': {
    for: 'parent',
    answer: ({ school }): Reply<typeof membership> => ({
      data: { isJoin: Number(school.feature('growthClub', () => ({ hasJoined: false })).hasJoined) },
    }),
  },
  'traceV3/stu/addGrowGroup': {
    for: 'parent',
    answer({ school }) {
      school.feature('growthClub', () => ({ hasJoined: false })).hasJoined = true;
      return {};
    },
  },
  'api/parentAppJumpTicket': { for: 'parent', answer: ({ origin }) => ({ jumpUrl: `${origin}/growth-club` }) },
};
