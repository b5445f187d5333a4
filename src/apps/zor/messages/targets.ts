import { link, type Link } from '@/core/navigation';
import { Role } from '@/core/session';
import type { MessageMatcher } from '@/features/messages/messageList/targets';
import { roleOf } from '../roles';
import type { SystemMessage } from './api';

interface MessageTarget extends MessageMatcher<SystemMessage> {
  /** Returns the link to the message's screen. Absent if the message links to no screen. */
  to?: (message: SystemMessage) => Link;
}

const isTeacher = () => roleOf() === Role.teacher;

export const assignedLesson = 107;

/** The types of system message that the app handles, with their links. For other types the user is referred to the website. */
export const targets: readonly MessageTarget[] = [
  { typeID: 101, subTypeID: 10107, to: () => (isTeacher() ? link('main.teaHomework') : link('main.stuHomework')) },
  {
    typeID: 101,
    to: ({ value }) =>
      isTeacher() ? link('main.teaHomeworkClass', { id: value }) : link('main.homeworkDetail', { assignmentId: value }),
  },
  {
    typeID: 102,
    to: ({ message: msg, examinationID }) =>
      isTeacher() ? link('main.teaExamInfo', { msg, examinationID }) : link('main.examInfo', { examinationID }),
  },
  { typeID: [106, assignedLesson] },
];
