import { link, type Link } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import type { MessageMatcher } from '@/features/messages/messageList/targets';
import { openedTest, type OpenedTest } from '@/features/school/answerSheet/openedTest';
import { findClassTest } from '@/features/school/classTests/classTests';
import type { Classroom } from '@/kits/pupil';
import { readReport, type SystemMessage } from './api';

interface MessageTarget extends MessageMatcher<SystemMessage> {
  /** If true, the child that the message is about is selected first. */
  isAboutChild?: boolean;
  /** Runs before navigating. Its result, if any, is passed to `to` as `test`. */
  prepare?: (message: SystemMessage, classroom: Classroom) => Promise<OpenedTest | undefined>;
  /** Returns the link to open, or the text of a toast if there is nothing to open. */
  to: (message: SystemMessage, test?: OpenedTest) => Link | string;
}

const scene = { classTest: 2, exam: 5 };

/** The target screen for each type of system message. */
export const targets: readonly MessageTarget[] = [
  { typeID: 101, subTypeID: 10107, isAboutChild: true, to: () => link('main.homework') },
  {
    typeID: 101,
    subTypeID: 10111,
    isAboutChild: true,
    to: ({ value, childID }) => link('main.homeworkDetail', { assignmentId: value, uid: childID }),
  },
  { typeID: 101, isAboutChild: true, to: ({ value }) => link('main.homeworkDetail', { assignmentId: value }) },

  {
    typeID: 102,
    when: ({ submitStatus }) => submitStatus,
    isAboutChild: true,
    to: ({ aeid }) => link('main.testResults', { aeid, sceneID: scene.exam }),
  },
  {
    typeID: 102,
    isAboutChild: true,
    to: ({ childID, examinationID }) => link('main.examInfo', { uid: childID, examinationID }),
  },

  {
    typeID: 106,
    when: ({ aeStatus }) => aeStatus,
    isAboutChild: true,
    to: ({ aeid }) => link('main.testResults', { aeid, sceneID: scene.classTest }),
  },
  {
    typeID: 106,
    isAboutChild: true,
    // The answer sheet needs `examID`. Most messages lack it, so look the test up.
    prepare: async (message, classroom) =>
      message.examID === undefined
        ? usePrompt().loading.toOpen(findClassTest(classroom, message.aeid).catch(() => undefined))
        : message,
    to({ aeid, childID }, test) {
      if (!test) return link('main.correctRecord', { uid: childID });
      openedTest.value = test;
      return link('main.stuHomeworkAnswer.exam', { aeid, type: 'correct', method: test.type });
    },
  },

  { typeID: [201, 202], to: ({ _id }) => link('main.noticeDetail', { _id, isParent: 1 }) },
  {
    typeID: 114,
    subTypeID: 11401,
    to: ({ parentMongoID }) => link('main.noticeDetail', { _id: parentMongoID, isParent: 1 }),
  },

  { typeID: 111, subTypeID: 11101, to: () => link('main.buyIntroduce', { type: 1 }) },
  {
    typeID: 111,
    subTypeID: 11102,
    when: ({ purchaseStatus }) => purchaseStatus !== undefined && purchaseStatus < 1,
    to: (message) => link('main.buyAdd', { type: 2, items: JSON.stringify(message) }),
  },
  { typeID: 111, subTypeID: 11102, to: () => '该课程已购买，不需要重复购买！' },
  { typeID: 111, subTypeID: 11103, to: () => link('main.buyIntroduce', { type: 0 }) },
  { typeID: 111, to: () => '' },

  {
    typeID: 115,
    isAboutChild: true,
    async prepare({ isRead, studentReportMongoID }, classroom) {
      // Open the report even if marking it as read fails.
      if (!isRead) await readReport(classroom, studentReportMongoID).catch(() => {});
      return undefined;
    },
    to: ({ studentReportMongoID }) => link('main.learningRecordDetail', { id: studentReportMongoID }),
  },
];

export const otherwise = ({ _id }: SystemMessage) => link('main.systemLook', { id: _id });
