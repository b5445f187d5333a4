import {
  dataOf,
  flag,
  id,
  listOf,
  maybe,
  maybeId,
  maybeText,
  number,
  requestSV,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';

export const enum PaperKind {
  real = 10,
  mock = 13,
}

export const years = shape({ list: listOf(id) });
export const getYears = async () => dataOf(years, await requestSV.jsonp('evaluation/getExamYearList')).list;

export const places = shape({ area: shape({ province: listOf(shape({ id, title: text })) }) });
export const getProvinces = async () => dataOf(places, await requestSV.jsonp('system/getArea')).area.province;

/** The pupil's attempt at a paper. */
const ownRecord = shape({ answerExamID: maybeId, status: number, needToSelf: flag, score: number });

export const paperList = shape({
  list: listOf(
    shape({ id, name: text, doneTotal: number, avgScore: number, isFree: flag, hasRecord: maybe(ownRecord) }),
  ),
});
export type ListedPaper = Clean<typeof paperList>['list'][number];

export interface Selection {
  kind: PaperKind;
  /** Year to filter by. An empty string means any year; the same holds for `areaID`. */
  year: ID;
  areaID: ID;
  subjectID?: ID;
}

/** The reply has the subject's name at its top level, outside `data`. */
const besideList = shape({ subject: maybeText });

export async function getPapers({ kind, year, areaID, subjectID }: Selection, offset: number, limit: number) {
  const reply = await requestSV.jsonp('evaluation/getExamListByType', {
    offset,
    limit,
    examTypeID: kind,
    year: year || undefined,
    areaID: areaID || undefined,
    subjectID,
  });
  return { ...dataOf(paperList, reply), subject: besideList(reply).subject };
}

/** Checks access to a paper: rejects if the pupil may not open it. */
export const askForPaper = (examID: ID) => requestSV.jsonp('evaluation/examDetail', { examID });
