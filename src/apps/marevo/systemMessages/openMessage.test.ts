import { beforeEach, expect, it, vi } from 'vitest';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import { useFamily } from '@/kits/pupil';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { platform } from '../../../../tests/platform';
import { openedTest } from '@/features/school/answerSheet/openedTest';
import { systemMessage } from './api';
import { forgetOpening, openMessage } from './openMessage';

const account = (uid: number) => ({ uid, ssk: `s${uid}`, host: 'https://school.test' });

beforeEach(async () => {
  await useUser().loginEnd({
    ssk: 'parent',
    data: {
      uid: 1,
      children: [
        { uid: 11, ssk: 'c11', bvinfo: account(51) },
        { uid: 12, ssk: 'c12', bvinfo: { uid: 52 } },
      ],
    },
  });
});

const message = (fields: object) => systemMessage({ _id: 'm', childID: '51', isRead: 1, ...fields });

it.each([
  [{ typeID: 101, subTypeID: 10107 }, 'main.homework', {}],
  [{ typeID: '101', subTypeID: '10111', value: 5 }, 'main.homeworkDetail', { assignmentId: 5, uid: '51' }],
  [{ typeID: 101, subTypeID: 10101, value: 5 }, 'main.homeworkDetail', { assignmentId: 5 }],
  [{ typeID: 102, aeid: 6, submitStatus: 1 }, 'main.testResults', { aeid: 6, sceneID: 5 }],
  [{ typeID: 102, examinationID: 9 }, 'main.examInfo', { uid: '51', examinationID: 9 }],
  [{ typeID: 106, aeid: 6, aeStatus: 1 }, 'main.testResults', { aeid: 6, sceneID: 2 }],
  [{ typeID: 106, aeid: 6, examID: 8 }, 'main.stuHomeworkAnswer.exam', { aeid: 6, type: 'correct' }],
  [{ typeID: 106, aeid: 6 }, 'main.correctRecord', { uid: '51' }],
  [{ typeID: 202, childID: 99 }, 'main.noticeDetail', { _id: 'm', isParent: 1 }],
  [{ typeID: 114, subTypeID: 11401, parentMongoID: 'n' }, 'main.noticeDetail', { _id: 'n', isParent: 1 }],
  [{ typeID: 114, subTypeID: 11402 }, 'main.systemLook', { id: 'm' }],
  [{ typeID: 111, subTypeID: 11101 }, 'main.buyIntroduce', { type: 1 }],
  [
    { typeID: 111, subTypeID: 11102, purchaseStatus: 0 },
    'main.buyAdd',
    { type: 2, items: expect.stringContaining('"_id":"m"') },
  ],
  [{ typeID: 115, studentReportMongoID: 'r' }, 'main.learningRecordDetail', { id: 'r' }],
])('%o opens %s', async (fields, state, params) => {
  const go = fakeNavigation();
  await openMessage(message(fields));
  expect(go).toHaveBeenCalledExactlyOnceWith(state, params);
});

it('looks up the class test that a message is about among all kinds of class test', async () => {
  platform.answer('evaluation/stuScanExam/list', ({ params }) => ({
    data: { list: [{ aeid: `${params.typeID}6`, examID: 8, scanid: 4, type: params.typeID }] },
  }));
  const go = fakeNavigation();
  await openMessage(message({ typeID: 106, aeid: 16 }));
  expect(go).toHaveBeenCalledExactlyOnceWith('main.stuHomeworkAnswer.exam', { aeid: 16, type: 'correct', method: 1 });
  expect(openedTest.value).toMatchObject({ aeid: '16', examID: 8, scanid: 4 });
});

it("does not navigate for a bought course, another parent's child or an unknown purchase type", async () => {
  const go = fakeNavigation();
  await openMessage(message({ typeID: 111, subTypeID: 11102 }));
  expect(usePrompt().tips.map(({ text }) => text)).toEqual(['该课程已购买，不需要重复购买！']);
  await openMessage(message({ typeID: 101, childID: 99 }));
  await openMessage(message({ typeID: 111, subTypeID: 1 }));
  expect(go).not.toHaveBeenCalled();
});

it('selects the child once its classroom account has loaded, and follows only the last tap', async () => {
  const go = fakeNavigation();
  const other = message({ typeID: 106, aeid: 6, examID: 8, childID: 52 });
  await openMessage(other);
  expect([useFamily().childS?.uid, usePrompt().tips[0]?.text, go.mock.calls.length]).toEqual([11, '网络连接失败', 0]);

  let answer = () => {};
  platform.answer(
    'parents/user/GetBvUserInfoBySSK',
    () =>
      new Promise((resolve) => {
        answer = () => resolve({ data: account(52) });
      }),
  );
  const first = openMessage(other);
  await vi.waitFor(() => expect(platform.calls).toHaveLength(2));
  expect(useFamily().childS?.uid).toBe(11);
  await openMessage(message({ typeID: 101, subTypeID: 10107 }));
  answer();
  await first;
  expect([useFamily().childS?.uid, go.mock.calls]).toEqual([11, [['main.homework', {}]]]);

  await openMessage(other);
  expect([useFamily().childS?.uid, openedTest.value?.examID]).toEqual([12, 8]);
});

it("marks an unread report as read on the child's server, and opens it even if that fails", async () => {
  const go = fakeNavigation();
  await openMessage(message({ typeID: 115, studentReportMongoID: 'r', isRead: 0 }));
  expect(platform.calls).toMatchObject([
    { route: 'dsapi/study/readStudentReport', host: 'https://school.test', params: { _id: 'r', ssk: 's51' } },
  ]);
  expect(go).toHaveBeenCalledOnce();
});

it('does not navigate if the user has left the message list', async () => {
  const go = fakeNavigation();
  const opening = openMessage(message({ typeID: 115, studentReportMongoID: 'r', childID: 52 }));
  forgetOpening();
  await opening;
  expect([useFamily().childS?.uid, go.mock.calls.length]).toEqual([11, 0]);
});
