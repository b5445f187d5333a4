import {
  dataOf,
  flag,
  listOf,
  maybe,
  maybeId,
  maybeNumber,
  maybeText,
  number,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import type { DateValue } from '@/core/text/time';
import { pupil } from '@/kits/pupil';

const date = maybe<DateValue, string | number>((value) => value as DateValue);

const study = shape({
  type: number,
  /** True if the practice is finished. */
  status: flag,
  /** For an unfinished practice, the id of its knowledge point. For a finished strengthening practice, the `aeid` of its report. */
  value: maybeId,
  tag: shape({ aeid: maybeId, name: text }),
  date,
});
export type Study = Clean<typeof study>;
export const recentStudy = shape({ record: listOf(study) });

export const promotedVideos = shape({
  videos: listOf(shape({ title: text, url: text, cover: maybeText, duration: maybeNumber })),
});

const record = shape({ value: maybeId, name: text, scoreRate: maybeNumber, date });
export type StudyRecord = Clean<typeof record>;
export const studyRecords = shape({ record: listOf(record) });

const ask = (route: string, params: object = {}) => pupil.request.jsonp(route, { ...params });

export const getRecentStudy = async () => dataOf(recentStudy, await ask('home/recently')).record;
export const getPromotedVideos = async () => dataOf(promotedVideos, await ask('study/promoteVideo')).videos;
export const getRecords = async (wanted: { type?: ID; tagID?: ID; start: number; len: number }) =>
  dataOf(studyRecords, await ask('study/record', wanted)).record;
