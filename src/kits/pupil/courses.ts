import { dataOf, maybeNumber, number, shape, type Clean } from '@/core/requests';
import { requestPV } from './pupil';

const flags = shape({
  trevinCourse: maybeNumber,
  syncCourse: maybeNumber,
  mathClearance: maybeNumber,
  scoreCourse: maybeNumber,
});

/**
 * The courses that a child has joined (`joinStat`) and bought (`buyStat`). Each flag is 1 or
 * 0, or absent if the platform doesn't report that course to this app.
 */
export const courseFlags = shape({ joinStat: flags, buyStat: flags });

/** A pupil's membership or paid course. `status` is a `ServiceStatus`, `expire` a timestamp in milliseconds. */
export const membership = shape({ status: number, expire: maybeNumber });

export interface CourseStat extends Clean<typeof courseFlags> {
  trevin: Clean<typeof membership>;
}

export const noCourses = (): CourseStat => ({ ...courseFlags({}), trevin: membership({}) });

/** The membership's `serviceID` on the academy platform. */
export const membershipService = 35;

/** Request options that retry a failed request before the user sees an error. */
export const patience = { retryCount: 4, retryInterval: 1000 };

export const getMembership = async (serviceID = membershipService) =>
  dataOf(membership, await requestPV.jsonp('user/getServiceStatus', { serviceID }, patience));
