import {
  dataOf,
  flag,
  id,
  listOf,
  maybe,
  maybeNumber,
  number,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import type { Classroom } from '@/kits/pupil';

export const termList = maybe(
  shape({
    list: listOf(shape({ id, title: text, begin: number, current: flag })),
    /** True if the school has the exam system enabled. */
    isOpenTms: flag,
  }),
);
export const examList = shape({
  total: number,
  examinationList: listOf(
    shape({
      id,
      title: text,
      realStart: maybeNumber,
      realEnd: maybeNumber,
      begin: maybeNumber,
      grade: text,
      type: text,
      subjectList: listOf(shape({ title: text })),
    }),
  ),
});

export type ExamRow = Clean<typeof examList>['examinationList'][number];

/** Options of the exam type filter. The index is the platform's type id; 0 means all types. */
const examTypes = [
  '全部考试',
  '周考',
  '月考',
  '单元考',
  '期中',
  '期末',
  '学业水平模拟考试',
  '升学模拟考试',
  '联考',
].map((name, id) => ({ id, name }));
const jointExam = 8;

export const examTypesOf = ({ hasJointExams = true }) =>
  examTypes.filter(({ id }) => hasJointExams || id !== jointExam);

export const enum ExamPhase {
  running = 2,
  over = 3,
}

type Asking = Pick<Classroom, 'request'>;

/** Loads the school terms that have begun, and the current term's id. If no term has begun, returns a placeholder term named "暂无". */
export async function getTerms({ request }: Asking) {
  const reply = await request.jsonp('exam/getTermList', { _host: 'TMS_HOST', access: 1 });
  const data = dataOf(termList, reply);
  if (!data) return undefined;
  const { list, isOpenTms } = data;
  const begun = list.filter(({ begin }) => begin < (reply.systime ?? Date.now()));
  return {
    isOpen: isOpenTms,
    hasTerms: list.length > 0,
    terms: begun.length ? begun.map((term) => ({ id: term.id, name: term.title })) : [{ id: 0, name: '暂无' }],
    current: (begun.find(({ current }) => current) ?? begun[0])?.id ?? 0,
  };
}

export interface ExamQuery {
  termID: ID;
  /** Exam type to filter by; omit for all types. */
  typeID?: ID;
  /** For teachers: one or more grade ids, comma-separated. Omitted for pupils, who get their own grade's exams. */
  gradeID?: ID;
  status: ExamPhase;
  start: number;
  len: number;
  uid?: ID;
}

export async function getExams(
  { request, account, schoolTypeID }: Pick<Classroom, 'request' | 'account' | 'schoolTypeID'>,
  query: ExamQuery,
) {
  const whose =
    query.gradeID === undefined ? { year: account.userYear, schoolTypeID } : { termID: query.termID || undefined };
  return dataOf(
    examList,
    await request.jsonp('exam/getExaminationList', { _host: 'TMS_HOST', access: 1, totalInt: 1, ...query, ...whose }),
  );
}
