import { dataOf, id, maybeId, shape, text, type ID } from '@/core/requests';
import { escapeText } from '@/core/text/markup';
import { weekdayName } from '@/core/text/time';
import { enterClassroom } from '@/kits/pupil';
import type { ResourceRecord } from '@/kits/resources';
import { ResourceKind } from '@/kits/resources/resourceKind';
import { titleOf } from '@/kits/resources/resourceTypes';
import type { TeachingResource } from '../resources/api';

const day = 86_400_000;

/** Where a task belongs: its value on the platform. */
export const enum Part { afterClass, preview }

export interface Task {
  resource: TeachingResource;
  part: Part;
}

export interface Assignment {
  tasks: Task[];
  /** A word about the tasks of each part. */
  notes: Partial<Record<Part, string>>;
  classIDs: ID[];
  groupIDs: ID[];
  /** Days until it is due. */
  duration: number;
}

/** "3月5日星期二作业" */
function assignmentName(now: number) {
  const date = new Date(now);
  return `${date.getMonth() + 1}月${date.getDate()}日${weekdayName(date)}作业`;
}

async function send(route: 'homework/assign' | 'prepare/createExam', data: object) {
  const { request } = await enterClassroom();
  return request.post(route, { _host: 'CB_HOST', data });
}

export const assign = ({ tasks, notes, classIDs, groupIDs, duration }: Assignment, textbookID: ID, now = Date.now()) => send('homework/assign', {
  name: assignmentName(now),
  ...(notes[Part.afterClass] && { description: escapeText(notes[Part.afterClass]) }),
  ...(notes[Part.preview] && { descriptionPreview: escapeText(notes[Part.preview]) }),
  tagid: textbookID, class: classIDs, group: groupIDs, supervision: 0, date: now + day * duration,
  worklist: tasks.map(({ resource, part }) => ({
    ...resource, resourceType: resource.type, examID: resource.id, contentID: resource.id, name: resource.name || resource.title, type: part,
  })),
});

export const newPaper = shape({ id, examID: maybeId, title: text, name: text });

/** Makes a paper of these exercises. */
export async function createPaper(title: string, chapterID: ID, exercises: ResourceRecord[]): Promise<TeachingResource> {
  const reply = await send('prepare/createExam', { title, tagID: chapterID, exercise: exercises.map(({ id: eid }) => ({ from: 0, eid })) });
  const paper = dataOf(newPaper, reply);
  return { ...(reply.data as ResourceRecord), id: paper.id || paper.examID!, title: titleOf(paper) || title, type: ResourceKind.paper };
}

/** A micro lesson as homework for the next day. */
export const pushLesson = ({ id: contentID, title, tagID }: { id: ID; title: string; tagID?: ID }, classIDs: ID[]) => send('homework/assign', {
  tagid: tagID, name: title, date: Date.now() + day, type: 4,
  worklist: [{ tagID, resourceType: ResourceKind.lecture, name: title, contentID }], class: classIDs,
});
