import type { ClassroomHost } from '@/core/config/hosts';
import { useMySocket } from '@/core/push/mySocket';
import { dataOf, id, listOf, shape, text } from '@/core/requests';
import type { HomeworkDetail, HomeworkItem } from '@/features/school/homework/detail';
import { isPaperDone, kindOf, resourceOf } from '@/features/school/homework/items';
import { getClassHomework, homeworkIn, openHomeworkIn } from '@/features/school/homework/lists';
import type { HomeworkOptions, OpenList, WholeList } from '@/features/school/homework/options';
import { pupil } from '@/kits/pupil';

/**
 * Creates the loader for today's homework. The server returns the whole list at once,
 * so the loader sorts it (earliest due first) and pages it.
 */
const today =
  (route: string, _host: ClassroomHost): OpenList['load'] =>
  async ({ request }, { uid, start, len }) =>
    openHomeworkIn(await request.jsonp(route, { _host, uid: pupil.isSelf ? undefined : uid }))
      .sort((one, other) => one.date - other.date)
      .slice(start, start + len);

const ownList: OpenList = {
  title: '待完成作业',
  emptyText: '已完成所有作业~',
  over: '已截止',
  load: today('stuhomework/today', 'BV3_HOST'),
};
const childsList: OpenList = {
  title: '今日作业',
  emptyText: '呵呵哒，今天没有作业',
  over: '已截止',
  load: today('sjob/todayList', 'BV_HOST'),
};

export const subjectsOfChild = shape({ subject: listOf(shape({ id, name: text })) });

/** Loads a page of the child's homework in all classes, for a parent. */
const childsHomework: WholeList['loadAll'] = async ({ request }, { uid, subjectID: subject, start, len }) => {
  const reply = await request.jsonp('sjob/list', { uid, subject, subjectInt: 1, start, len });
  return { subjects: dataOf(subjectsOfChild, reply).subject, homework: homeworkIn(reply) };
};

const preview = 1;

/**
 * Splits a homework item into the tasks to list. An item with both a lecture and a
 * paper becomes two tasks: watch the lecture, and answer the paper.
 */
function worksOf(item: HomeworkItem): HomeworkItem[] {
  const lecture = { ...item, examID: undefined };
  // A finished paper can always be opened, even if the teacher has not published its answers yet.
  const paper = { ...item, status: isPaperDone(item), openAnswerType: false };
  return [...(resourceOf(item) ? [lecture] : []), ...(kindOf(item) === 'paper' ? [paper] : [])];
}

/** Groups the items into after-class homework and preview homework, in that order. */
function itemGroups({ items, description, descriptionPreview }: HomeworkDetail) {
  const isPreview = ({ type }: HomeworkItem) => type === preview;
  return [
    { title: '课后作业', description, items: items.filter((item) => !isPreview(item)).flatMap(worksOf) },
    { title: '预习作业', description: descriptionPreview, items: items.filter(isPreview).flatMap(worksOf) },
  ].filter((group) => group.items.length);
}

export const homeworkWork: Partial<HomeworkOptions> = {
  openList: () => (pupil.isSelf ? ownList : childsList),
  wholeList: () => ({ load: getClassHomework, loadAll: pupil.isSelf ? undefined : childsHomework }),
  itemGroups,
  wantsSignature: false,
  boardType: 4,
  texts: { remind: '提醒子女完成作业', scan: '扫卷' },
  photograph: async (sheet) => (await import('../../photoScan/photographSheet')).photographSheet(sheet),
  // After a parent has sent a reminder, notify the child's app, so that it refreshes its unread counts.
  reminded: (peerID) => useMySocket().send('message', { Type: 'Banvo_APP', peerID }),
};
