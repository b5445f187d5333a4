import { openResource } from '@/kits/resources';
import { hasNativeVideo } from '@/kits/resources/nativeVideo';
import { ResourceKind } from '@/kits/resources/resourceKind';
import { typeOf, viewOf } from '@/kits/resources/resourceTypes';
import type { ResourceView, ResourceVisit } from '@/kits/resources/types';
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

/** How far a visit has come, in milliseconds: the place reached in a video, else the time it took. Absent for a video that never began. */
function progressOf(itype: ResourceView, { elapsed, position, length }: ResourceVisit) {
  if (itype !== 'video' || hasNativeVideo()) return elapsed;
  return length ? 1000 * Math.max(1, Math.floor(position)) : undefined;
}

/**
 * Opens what a task asks for. Pupils go on in a video where they left it, and the platform
 * is told each time how far they have come. For who looks on, half of a video or recording,
 * or half a minute with a document, finishes it.
 */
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
  const finish = (playTime?: number) => void finishTask(id, playTime).then(() => {
    record.status = 1;
  }, () => {});
  const start = Date.now();
  const isPicture = itype === 'pictures';
  if (!liveCourseOptions.chosen.work || isPicture) {
    await openResource({ url, title, itype, duration, finishItem: () => finish(isPicture ? undefined : Date.now() - start) }, record);
    return;
  }
  const visit = await openResource({ id, url, title, itype, duration });
  const playTime = visit && progressOf(itype, visit);
  if (playTime !== undefined) finish(playTime);
}
