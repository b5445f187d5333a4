import { link, type Link } from '@/core/navigation';
import type { Target } from '@/features/messages/messageList/targets';
import { openedTest } from '@/features/school/answerSheet/openedTest';
import type { Classroom } from '@/kits/pupil';
import { readReport, type SystemMessage } from './api';

interface MessageTarget extends Target<SystemMessage> {
  /** The child it is about is selected first. */
  isAboutChild?: boolean;
  /** What the screen needs beforehand. */
  prepare?: (message: SystemMessage, classroom?: Classroom) => unknown;
  /** A place, or a tip where there is none to go to. */
  to: (message: SystemMessage) => Link | string;
}

const scene = { classTest: 2, exam: 5 };

/** Where a system message leads. */
export const targets: readonly MessageTarget[] = [
  { typeID: 101, subTypeID: 10107, isAboutChild: true, to: () => link('main.homework') },
  { typeID: 101, subTypeID: 10111, isAboutChild: true, to: ({ value, childID }) => link('main.homeworkDetail', { assignmentId: value, uid: childID }) },
  { typeID: 101, isAboutChild: true, to: ({ value }) => link('main.homeworkDetail', { assignmentId: value }) },

  { typeID: 102, when: ({ submitStatus }) => submitStatus, isAboutChild: true, to: ({ aeid }) => link('main.testResults', { aeid, sceneID: scene.exam }) },
  { typeID: 102, isAboutChild: true, to: ({ childID, examinationID }) => link('main.examInfo', { uid: childID, examinationID }) },

  { typeID: 106, when: ({ aeStatus }) => aeStatus, isAboutChild: true, to: ({ aeid }) => link('main.testResults', { aeid, sceneID: scene.classTest }) },
  // The answer sheet needs the paper; without it the test opens from its list.
  { typeID: 106, when: ({ examID }) => examID === undefined, isAboutChild: true, to: ({ childID }) => link('main.correctRecord', { uid: childID }) },
  {
    typeID: 106,
    isAboutChild: true,
    prepare: (message) => {
      openedTest.value = message;
    },
    to: ({ aeid }) => link('main.stuHomeworkAnswer.exam', { aeid, type: 'correct' }),
  },

  { typeID: [201, 202], to: ({ _id }) => link('main.noticeDetail', { _id, isParent: 1 }) },
  { typeID: 114, subTypeID: 11401, to: ({ parentMongoID }) => link('main.noticeDetail', { _id: parentMongoID, isParent: 1 }) },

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
    // The report opens all the same when it cannot be marked.
    prepare: ({ isRead, studentReportMongoID }, classroom) =>
      !isRead && readReport(classroom!, studentReportMongoID).catch(() => {}),
    to: ({ studentReportMongoID }) => link('main.learningRecordDetail', { id: studentReportMongoID }),
  },
];

export const otherwise = ({ _id }: SystemMessage) => link('main.systemLook', { id: _id });
