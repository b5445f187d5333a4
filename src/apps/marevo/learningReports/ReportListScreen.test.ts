/*
 * Checks that tapping an unread report opens it only after the server has marked it as read, and
 * only if its subject is still selected. The platform answers are faked, and the reply to the
 * marking request is held back until the test releases it.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { useUser } from '@/core/session';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import ReportListScreen from './ReportListScreen.vue';

const report = { begin: 1, end: 2, create: 3, parentIsRead: 0, parentMongoID: 'read' };

beforeEach(() => {
  const bvinfo = { uid: 3, ssk: 'class', host: 'https://school.example.com', schoolTypeID: 2 };
  useUser().loginEnd({
    ssk: 'parent',
    data: { uid: 1, children: [{ uid: 2, ssk: 'child', schoolTypeID: 2, bvinfo }] },
  });
  const subject = [
    { id: 1, title: '语文' },
    { id: 2, title: '数学' },
  ];
  platform.answer('teachingV3/prepare/getSubjectBySchoolType', { data: { list: [{ schoolType: 2, subject }] } });
  // The subject is part of the id, so `report-1` can only come from subject 1.
  platform.answer('dsapi/study/getStudentReportList', ({ params }) => ({
    data: { list: [{ ...report, _id: `report-${params.subjectID}` }] },
  }));
});

it.each([
  ['opens an unread report once it is marked as read', false],
  ['does not open the report if another subject is selected while it is being marked as read', true],
])('%s', async (_name, turnsAway) => {
  const go = fakeNavigation();
  // Replaced by the real release function once the marking request arrives.
  let noted = () => {};
  platform.answer(
    'dsapi/study/readStudentReport',
    () =>
      new Promise((resolve) => {
        noted = () => resolve({});
      }),
  );
  const { root } = openScreen(ReportListScreen);
  // Retries until the text is on screen, since a missing element makes the click throw.
  const press = (text: string) =>
    vi.waitFor(() =>
      [...root.querySelectorAll<HTMLElement>('button, [role=radio]')]
        .find(({ textContent }) => textContent!.includes(text))!
        .click(),
    );

  await press('未读');
  // Without this wait, `noted()` could still be the empty function, and the request would never
  // finish.
  await vi.waitFor(() => expect(platform.routes()).toContain('dsapi/study/readStudentReport'));
  if (turnsAway) await press('数学');
  noted();
  // Leaves time for a wrong navigation to show up.
  await new Promise((resolve) => {
    setTimeout(resolve, 20);
  });
  expect(go.mock.calls).toEqual(
    turnsAway
      ? []
      : [['main.learningRecordDetail', { id: 'report-1', begin: 1, end: 2, reportType: undefined, sid: 1 }]],
  );
});
