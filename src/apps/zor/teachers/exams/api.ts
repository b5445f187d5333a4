import { dataOf, flag, id, listOf, maybe, maybeId, maybeNumber, number, shape, text, type Clean, type ID } from '@/core/requests';
import { enterClassroom } from '@/kits/pupil';
import type { Option } from '@/ui/choices/chooseOption';

const ask = async (route: string, params: Record<string, unknown> = {}) =>
  (await enterClassroom()).request.jsonp(route, { _host: 'TMS_HOST', access: 1, ...params });

export const gradeList = shape({ list: listOf(shape({ id, title: text })) });

/** All grades together come first. */
export async function getGrades(): Promise<Option[]> {
  const { list } = dataOf(gradeList, await ask('exam/getGradeList'));
  return [{ id: list.map((grade) => grade.id).join(',') || 0, name: '全部年级' }, ...list.map((grade) => ({ id: grade.id, name: grade.title }))];
}

export const subjectProgress = shape({
  recordList: listOf(shape({
    id,
    subject: text,
    subjectID: maybeId,
    examID: maybeId,
    title: text,
    quesNumber: number,
    score: number,
    submitNumber: number,
    /** 1: answer sheets may still be scanned. 2: no more. */
    submitStatus: number,
    /** 1: all is marked, the results are there. */
    correctStatus: number,
    /** Whoever asks has answers to mark. */
    hasTask: flag,
    avg: maybeNumber,
  })),
});
export type SubjectProgress = Clean<typeof subjectProgress>['recordList'][number];

export const getProgress = async (examinationID?: ID) => dataOf(subjectProgress, await ask('exam/getExaminationRecordList', { examinationID })).recordList;

export const submitInfo = maybe(shape({ classUserList: listOf(shape({ title: text, userList: listOf(shape({ uname: text, AlreadySubmit: flag })) })) }));

/** By class, who has not handed in a subject. */
export async function getMissing(examinationRecordID?: ID) {
  const found = dataOf(submitInfo, await ask('exam/getSubmitInfo', { examinationRecordID }));
  return found?.classUserList.map(({ title, userList }) => ({ title, names: userList.filter(({ AlreadySubmit }) => !AlreadySubmit).map(({ uname }) => uname) }));
}
