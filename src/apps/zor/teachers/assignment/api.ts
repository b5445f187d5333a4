import { dataOf, id, maybeId, shape, text, type ID } from '@/core/requests';
import { sendOnceCheckingList, type UnconfirmedSend } from '@/core/sendOnceCheckingList';
import { escapeText } from '@/core/text/markup';
import { weekdayName } from '@/core/text/time';
import type { Textbook } from '@/features/school/textbooks/api';
import { getClassroom } from '@/kits/pupil';
import type { ResourceRecord } from '@/kits/resources';
import { ResourceKind } from '@/kits/resources/resourceKind';
import { resourceTitle } from '@/kits/resources/resourceTypes';
import { getPushRecords } from '../homeworkRecords/api';
import type { TeachingResource } from '../resources/api';

const day = 86_400_000;

/**
 * The part of the homework that a task belongs to: after-class work (0) or preview
 * of the next lesson (1). The numbers are sent to the server.
 */
export const enum Part {
  afterClass,
  preview,
}

export interface Task {
  resource: TeachingResource;
  part: Part;
}

export interface Assignment {
  tasks: Task[];
  /** The teacher's note for each part. */
  notes: Partial<Record<Part, string>>;
  classIDs: ID[];
  groupIDs: ID[];
  /** Days until the homework is due. */
  duration: number;
}

/** Returns a name such as "3月5日星期二作业". */
function assignmentName(now: number) {
  const date = new Date(now);
  return `${date.getMonth() + 1}月${date.getDate()}日${weekdayName(date)}作业`;
}

async function send(route: 'homework/assign' | 'prepare/createExam', data: object) {
  const { request } = await getClassroom();
  return request.post(route, { _host: 'CB_HOST', data });
}

/** Returns the due time of homework assigned at `now`. */
const dueOf = (now: number, { duration }: Pick<Assignment, 'duration'>) => now + day * duration;

export const assign = ({ tasks, notes, classIDs, groupIDs, duration }: Assignment, textbookID: ID, now: number) =>
  send('homework/assign', {
    name: assignmentName(now),
    ...(notes[Part.afterClass] && { description: escapeText(notes[Part.afterClass]) }),
    ...(notes[Part.preview] && { descriptionPreview: escapeText(notes[Part.preview]) }),
    tagid: textbookID,
    class: classIDs,
    group: groupIDs,
    supervision: 0,
    date: dueOf(now, { duration }),
    worklist: tasks.map(({ resource, part }) => ({
      ...resource,
      resourceType: resource.type,
      examID: resource.id,
      contentID: resource.id,
      name: resource.name || resource.title,
      type: part,
    })),
  });

/**
 * Assigns homework without creating a duplicate. After a lost reply, it searches the homework list of the first recipient class
 * for the same due time. The name cannot be used for this, because all homework assigned on one day has the same name.
 */
export const assignOnce = (
  attempt: UnconfirmedSend,
  assignment: Assignment,
  { id: textbookID, subjectID }: Pick<Textbook, 'id' | 'subjectID'>,
) =>
  sendOnceCheckingList(
    attempt,
    { ...assignment, textbookID, subjectID },
    {
      send: (now) => assign(assignment, textbookID, now),
      latest: async (sent, sentAt) => {
        const [classID] = [...sent.classIDs, ...sent.groupIDs];
        const due = dueOf(sentAt, sent);
        // The server may truncate the due time to whole seconds.
        const ends = [due, due - (due % 1000)];
        const { records } = await getPushRecords({ classID: classID!, subjectID: sent.subjectID, start: 0, len: 20 });
        return records.map((record) => ({ id: record.id, isAlike: () => ends.includes(record.date) }));
      },
      question: () => '修改前的作业已经布置，是否再布置一份？',
    },
  );

export const newPaper = shape({ id, examID: maybeId, title: text, name: text });

/** Creates a paper from the given exercises on the server, and returns it as a resource that can be assigned. */
export async function createPaper(
  title: string,
  chapterID: ID,
  exercises: ResourceRecord[],
): Promise<TeachingResource> {
  const reply = await send('prepare/createExam', {
    title,
    tagID: chapterID,
    exercise: exercises.map(({ id: eid }) => ({ from: 0, eid })),
  });
  const paper = dataOf(newPaper, reply);
  return {
    ...(reply.data as ResourceRecord),
    id: paper.id || paper.examID!,
    title: resourceTitle(paper) || title,
    type: ResourceKind.paper,
  };
}

/** Assigns a micro lesson as homework, due in one day. */
export const pushLesson = ({ id: contentID, title, tagID }: { id: ID; title: string; tagID?: ID }, classIDs: ID[]) =>
  send('homework/assign', {
    tagid: tagID,
    name: title,
    date: Date.now() + day,
    type: 4,
    worklist: [{ tagID, resourceType: ResourceKind.lecture, name: title, contentID }],
    class: classIDs,
  });
