import { dataOf, id, listOf, number, requestSV, shape, text, type Clean, type ID } from '@/core/requests';

/**
 * A teacher's students. `course` is the number of review course units done, out of `courseTotal`. `testNum`
 * counts the tests taken. `siteRank` is the rank among all users, or 0 if unranked.
 */
export const traces = shape({
  students: listOf(shape({ name: text, course: number, courseTotal: number, testNum: number, siteRank: number })),
});
export type Trace = Clean<typeof traces>['students'][number];

export const groups = shape({ groups: listOf(shape({ id, name: text })) });

const host = { _host: 'RA_HOST' } as const;

export const getGroups = async () => dataOf(groups, await requestSV.jsonp('teacher/getGroups', host)).groups;

export const getTraces = async (
  selection: { groupID: ID } | { keyword: string } | object,
  start: number,
  len: number,
) => dataOf(traces, await requestSV.jsonp('teacher/getStuTraces', { ...host, ...selection, start, len })).students;
