import { usePrompt } from '@/core/prompt';
import { sameId, showFailure } from '@/core/requests';
import { openResource } from '@/kits/resources';
import { hasNativeVideo } from '@/kits/resources/nativeVideo';
import { ResourceKind } from '@/kits/resources/resourceKind';
import { resourceTypeOf, viewOf } from '@/kits/resources/resourceTypes';
import type { ResourceView, ResourceVisit } from '@/kits/resources/types';
import { finishTask, getTasks, type TaskChapter, type TaskRecord } from './api';
import { checkBought } from './enterLesson';
import { liveCourseOptions } from './options';

/** Resource kinds that a task can have. */
const known: number[] = [
  ResourceKind.paper,
  ResourceKind.audio,
  ResourceKind.video,
  ResourceKind.lecture,
  ResourceKind.course,
  ResourceKind.pictures,
  ResourceKind.plan,
  ResourceKind.slides,
  ResourceKind.guide,
];
const ownNames: Record<number, string> = {
  [ResourceKind.paper]: '测试',
  [ResourceKind.lecture]: '视频',
  [ResourceKind.course]: '视频',
};

export const kindName = ({ type }: TaskRecord) =>
  (known.includes(type) && (ownNames[type] ?? resourceTypeOf({ type })?.name)) || '未知资源';
export const scoreOf = ({ type, status, scoreRate }: TaskRecord) =>
  type === ResourceKind.paper && status === 1 ? `得分率：${scoreRate}%` : '';

export const isChapterDone = ({ children }: TaskChapter) =>
  children.every(({ tasks }) => tasks.every(({ records }) => records.every(({ status }) => status !== 0)));

/**
 * Returns the progress to report, in milliseconds. For a video in the web player it is the position
 * reached, or undefined if the video never started. Otherwise it is the time spent.
 */
function progressOf(itype: ResourceView, { elapsed, position, length }: ResourceVisit) {
  if (itype !== 'video' || hasNativeVideo()) return elapsed;
  return length ? 1000 * Math.max(1, Math.floor(position)) : undefined;
}

/**
 * Opens a paper. Unless it is known to be finished, loads its task first: it may have been handed in since, on another device or
 * in Pluvo, which doesn't tell Dremo, and another hand-in would replace the result.
 */
async function openPaper(task: TaskRecord) {
  if (task.status !== 1 || task.needToSelf) {
    const sections = (await usePrompt().loading.toOpen(getTasks())).flatMap(({ children }) => children);
    const tasks = sections.flatMap((section) => section.tasks.flatMap(({ records }) => records));
    const present = tasks.find(({ id }) => sameId(id, task.id));
    if (!present) return usePrompt().showTip('没有找到试卷');
    Object.assign(task, present);
  }
  liveCourseOptions.chosen.openPaper(task);
}

/**
 * Opens a task's resource or paper. For pupils, a video resumes at its last position, and the
 * progress is reported when the viewer closes. For parents, the task is reported as finished after
 * half of a video or audio file, or after 30 seconds with a document.
 */
export async function openTask(record: TaskRecord) {
  if (!(await checkBought())) return;
  const { id, type, name: title, url, duration } = record;
  if (type === ResourceKind.paper) return openPaper(record).catch(showFailure);
  // A task of kind `course` refers to a single lecture, so open it as a video.
  const itype = type === ResourceKind.course ? 'video' : viewOf({ type });
  if (!itype || !known.includes(type)) return;
  const finish = (playTime?: number) =>
    void finishTask(id, playTime).then(
      () => {
        record.status = 1;
      },
      () => {},
    );
  const start = Date.now();
  const isPicture = itype === 'pictures';
  if (!liveCourseOptions.chosen.work || isPicture) {
    await openResource(
      { url, title, itype, duration, finishItem: () => finish(isPicture ? undefined : Date.now() - start) },
      record,
    );
    return;
  }
  const visit = await openResource({ id, url, title, itype, duration });
  const playTime = visit && progressOf(itype, visit);
  if (playTime !== undefined) finish(playTime);
}
