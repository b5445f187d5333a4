import { openResource, type ResourceViewRequest } from '@/kits/resources';
import { finishTask, type TaskChapter, type TaskRecord } from './api';
import { checkBought } from './enterLesson';
import { liveCourseOptions } from './options';

const paper = 7;

const kinds: Record<number, { name: string; view?: ResourceViewRequest['itype'] }> = {
  2: { name: '音频', view: 'audio' },
  [paper]: { name: '测试' },
  17: { name: '教案', view: 'file' },
  18: { name: '课件', view: 'file' },
  25: { name: '视频', view: 'video' },
  26: { name: '视频', view: 'video' },
  27: { name: '视频', view: 'video' },
  30: { name: '导学案', view: 'file' },
  37: { name: '图片', view: 'pictures' },
};

export const kindName = ({ type }: TaskRecord) => kinds[type]?.name ?? '未知资源';
export const scoreOf = ({ type, status, scoreRate }: TaskRecord) => (type === paper && status === 1 ? `得分率：${scoreRate}%` : '');

export const isChapterDone = ({ children }: TaskChapter) =>
  children.every(({ tasks }) => tasks.every(({ records }) => records.every(({ status }) => status !== 0)));

/** Opens what a task asks for. Half of a video or recording, or half a minute with a document, finishes it. */
export async function openTask(record: TaskRecord) {
  if (!await checkBought()) return;
  const { id, type, name: title, url, duration, status } = record;
  if (type === paper) {
    const { examID, aeid, needToSelf } = record;
    return liveCourseOptions.chosen.openPaper({ isDone: status === 1, needsScores: needToSelf, examID, answerExamID: aeid, taskRecordID: id });
  }
  const itype = kinds[type]?.view;
  if (!itype) return;
  const start = Date.now();
  const finishItem = () => void finishTask(id, itype === 'pictures' ? undefined : Date.now() - start).then(() => {
    record.status = 1;
  }, () => {});
  await openResource({ url, title, itype, duration, finishItem }, record);
}
