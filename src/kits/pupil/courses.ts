import { dataOf, maybeNumber, number, shape, type Clean } from '@/core/requests';
import { requestPV } from './pupil';

const flags = shape({ trevinCourse: maybeNumber, syncCourse: maybeNumber, mathClearance: maybeNumber, scoreCourse: maybeNumber });

/** What a child has joined and bought, 1 or 0 for each course that the app is told of. */
export const courseFlags = shape({ joinStat: flags, buyStat: flags });

/** `status`: 0 never held, 1 active, 2 expired; `expire` in milliseconds. */
export const membership = shape({ status: number, expire: maybeNumber });

export interface CourseStat extends Clean<typeof courseFlags> {
  trevin: Clean<typeof membership>;
}

export const noCourses = (): CourseStat => ({ ...courseFlags({}), trevin: membership({}) });

/** The number of the membership among the academy's service plans. */
export const membershipService = 35;

/** A failing answer is tried for again before anybody is told. */
export const patience = { retryCount: 4, retryInterval: 1000 };

export const getMembership = async (serviceID = membershipService) =>
  dataOf(membership, await requestPV.jsonp('user/getServiceStatus', { serviceID }, patience));
