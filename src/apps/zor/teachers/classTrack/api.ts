import { dataOf, id, listOf, maybeText, number, mapOf, shape, text, type ID, type Shape } from '@/core/requests';
import { testRecords } from '@/features/school/studyTrack/api';
import type { Classroom } from '@/kits/pupil';

export interface ClassSelection {
  classID: ID;
  subjectID: ID;
  /** Start of the period, in milliseconds. */
  begin: number;
}

export const assigned = shape({ total: number, submitRateAvg: number });

export const lateStudents = shape({
  list: listOf(shape({ uid: id, uname: text, portrait: maybeText, unsubmitTotal: number })),
});

const times = shape({ timeTotal: number });
export const inClass = shape({
  situation: shape({ scoreTotal: number, studentTotal: number, interaction: times, exploration: times }),
});
/** The class's average reward points per day, keyed by the day's start time. */
export const pointsOfDays = shape({ record: mapOf(number) });

export function classTrackApi({ request }: Classroom, selection: ClassSelection) {
  const ask = async <C, W>(route: string, wanted: Shape<C, W>, more = {}) =>
    dataOf(wanted, await request.jsonp(route, { _host: 'TRACE3_HOST', ...selection, end: Date.now(), ...more }));
  return {
    tests: async () => (await ask('exercise/getRecord', testRecords)).records,
    assigned: () => ask('homework/assignSituation', assigned),
    late: async (start: number, len: number) =>
      (await ask('homework/getUnsubmitList', lateStudents, { start, len })).list,
    inClass: async () => (await ask('inclass/situation', inClass)).situation,
    points: async () => (await ask('inclass/getScoreRecordByDay', pointsOfDays)).record,
  };
}
