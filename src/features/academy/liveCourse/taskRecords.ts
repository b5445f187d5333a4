import { openResource } from '@/kits/resources';
import { ResourceKind } from '@/kits/resources/resourceKind';
import { typeOf, viewOf } from '@/kits/resources/resourceTypes';
import { finishTask, type TaskChapter, type TaskRecord } from './api';
import { checkBought } from './enterLesson';
import { liveCourseOptions } from './options';

/** What a task can ask for. */
const known: number[] = [
  ResourceKind.paper, ResourceKind.audio, ResourceKind.video, ResourceKind.lecture, ResourceKind.course, ResourceKind.pictures,
  ResourceKind.plan, ResourceKind.slides, ResourceKind.guide,
];
const ownNames: Record<number, string> = { [ResourceKind.paper]: '测试', [ResourceKind.lecture]: '视频', [ResourceKind.course]: '视频' };

export const kindName = ({ type }: TaskRecord) => (known.includes(type) && (ownNames[type] ?? typeOf({ type })?.name)) || '未知资源';
export const scoreOf = ({ type, status, scoreRate }: TaskRecord) => (type === ResourceKind.paper && status === 1 ? `得分率：${scoreRate}%` : '');

export const isChapterDone = ({ children }: TaskChapter) =>
  children.every(({ tasks }) => tasks.every(({ records }) => records.every(({ status }) => status !== 0)));

/** Opens what a task asks for. Half of a video or recording, or half a minute with a document, finishes it. */
export async function openTask(record: TaskRecord) {
  if (!await checkBought()) return;
  const { id, type, name: title, url, duration, status } = record;
  if (type === ResourceKind.paper) {
    const { examID, aeid, needToSelf } = record;
    return liveCourseOptions.chosen.openPaper({ isDone: status === 1, needsScores: needToSelf, examID, answerExamID: aeid, taskRecordID: id });
  }
  // Of a whole course, a task names a single lecture.
  const itype = type === ResourceKind.course ? 'video' : viewOf({ type });
  if (!itype || !known.includes(type)) return;
  const start = Date.now();
  const finishItem = () => void finishTask(id, itype === 'pictures' ? undefined : Date.now() - start).then(() => {
    record.status = 1;
  }, () => {});
  await openResource({ url, title, itype, duration, finishItem }, record);
}
