import {
  dataOf,
  flag,
  id,
  listOf,
  maybe,
  maybeId,
  maybeNumber,
  number,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import { getClassroom } from '@/kits/pupil';
import type { Option } from '@/ui/choices/chooseOption';

const ask = async (route: string, params: Record<string, unknown> = {}) =>
  (await getClassroom()).request.jsonp(route, { _host: 'TMS_HOST', access: 1, ...params });

export const gradeList = shape({ list: listOf(shape({ id, title: text })) });

/** Returns the grade options, starting with one for all grades. */
export async function getGrades(): Promise<Option[]> {
  const { list } = dataOf(gradeList, await ask('exam/getGradeList'));
  return [
    { id: list.map((grade) => grade.id).join(',') || 0, name: '全部年级' },
    ...list.map((grade) => ({ id: grade.id, name: grade.title })),
  ];
}

export const subjectProgress = shape({
  recordList: listOf(
    shape({
      id,
      subject: text,
      subjectID: maybeId,
      examID: maybeId,
      title: text,
      quesNumber: number,
      score: number,
      submitNumber: number,
      /** 1: answer sheets may still be scanned. 2: hand-in is closed. */
      submitStatus: number,
      /** 1: marking is complete and the results are available. */
      correctStatus: number,
      /** True if the signed-in teacher has answers to mark. */
      hasTask: flag,
      avg: maybeNumber,
    }),
  ),
});
export type SubjectProgress = Clean<typeof subjectProgress>['recordList'][number];

export const getProgress = async (examinationID?: ID) =>
  dataOf(subjectProgress, await ask('exam/getExaminationRecordList', { examinationID })).recordList;

export const submitInfo = maybe(
  shape({
    classUserList: listOf(shape({ title: text, userList: listOf(shape({ uname: text, AlreadySubmit: flag })) })),
  }),
);

/** Returns, by class, the names of the students who have not handed in a subject. */
export async function getMissing(examinationRecordID?: ID) {
  const found = dataOf(submitInfo, await ask('exam/getSubmitInfo', { examinationRecordID }));
  return found?.classUserList.map(({ title, userList }) => ({
    title,
    names: userList.filter(({ AlreadySubmit }) => !AlreadySubmit).map(({ uname }) => uname),
  }));
}
