import { dataOf, maybeNumber, number, shape, type Clean } from '@/core/requests';
import { requestPV } from './pupil';

const flags = shape({ trevinCourse: maybeNumber, syncCourse: maybeNumber, mathClearance: maybeNumber, scoreCourse: maybeNumber });

/** The courses that a child has joined and bought: 1 or 0 for each course that the platform reports to this app. */
export const courseFlags = shape({ joinStat: flags, buyStat: flags });

/** `status`: 0 never held, 1 active, 2 expired; `expire` in milliseconds. */
export const membership = shape({ status: number, expire: maybeNumber });

export interface CourseStat extends Clean<typeof courseFlags> {
  trevin: Clean<typeof membership>;
}

export const noCourses = (): CourseStat => ({ ...courseFlags({}), trevin: membership({}) });

/** The membership's id among the academy's service plans. */
export const membershipService = 35;

/** Request options that retry a failed request before the user sees an error. */
export const patience = { retryCount: 4, retryInterval: 1000 };

export const getMembership = async (serviceID = membershipService) =>
  dataOf(membership, await requestPV.jsonp('user/getServiceStatus', { serviceID }, patience));
