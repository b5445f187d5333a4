import { beforeEach, expect, it } from 'vitest';
import { setNavigation, type Navigation } from '@/core/navigation';
import { useUser } from '@/core/session';
import { examSubjects } from './exam';
import { getClassroom } from '@/kits/pupil';
import { platform } from '../../../../tests/platform';
import { draftsOf } from '@/features/school/answerSheet/loadSheet';
import { formOf } from '@/kits/questions/answering/formOf';
import { joinLines } from '@/kits/questions/answering/pieces';
import { handInSaved } from './handInSaved';

const [subject] = examSubjects({ recordList: [{ id: 12, aeid: 70, examID: 7 }] }).recordList;
const exerciseOf = (option: number) => ({
  exerciseID: 2,
  type: 1,
  items: [{ exerciseItemID: 21, type: 1, option: [option] }],
});

beforeEach(() => {
  setNavigation({ state: { name: 'main.home' } } as Navigation);
  useUser().loginEnd({
    ssk: 'parent',
    data: { uid: 9, children: [{ uid: 1, ssk: 'a', bvinfo: { uid: 10, ssk: 'new', host: 'https://school.test' } }] },
  });
  platform.answer('dsapi2/exam/getExam', {
    data: {
      eid: 7,
      topic: [
        {
          exercises: [
            {
              id: 2,
              type: 1,
              item: [{ exerciseItemID: 21, type: 1, options: [{ id: 5 }, { id: 6 }], question: [{ id: 22 }] }],
            },
          ],
        },
      ],
    },
  });
  platform.answer('submitExam/getRecentAnswer', {
    data: { ssk: 'old', used: 500, exam: { submit: 1000, exercises: [exerciseOf(5)] } },
  });
  platform.answer('submitExam/getHost');
  platform.answer('dsapi/sjob/submitExam2');
});

it.each([
  ['the answers saved on the server', false, 5],
  ["this phone's draft if it never reached the server", true, 6],
])('hands in %s, also after an attempt that failed', async (_what, hasDraft, option) => {
  const classroom = await getClassroom();
  const drafts = draftsOf(classroom, 70);
  if (hasDraft)
    await drafts.write({
      used: 900,
      answers: [
        {
          id: 2,
          changedAt: 1,
          known: [formOf({ id: 2, items: [{ chosen: [5], parts: [[]] }] }, joinLines)],
          items: [{ chosen: [6], parts: [[]] }],
        },
      ],
    });
  platform.answer('dsapi/sjob/submitExam2', { status: 1 });
  await expect(handInSaved(classroom, subject!)).rejects.toThrow();
  platform.answer('dsapi/sjob/submitExam2');
  await handInSaved(classroom, subject!);
  const posts = platform.calls.filter(({ route }) => route === 'dsapi/sjob/submitExam2');
  const submission = { ssk: 'new', save: 1, exam: { exercises: [exerciseOf(option)] } };
  expect(posts.map(({ params }) => JSON.parse(params.data!))).toMatchObject([submission, submission]);
  expect(await drafts.read()).toBeUndefined();
});

it('hands in nothing if the saved answers cannot be read', async () => {
  platform.answer('submitExam/getRecentAnswer', { data: '{"exam":' });
  await expect(handInSaved(await getClassroom(), subject!)).rejects.toThrow('提交失败！');
  expect(platform.routes()).not.toContain('dsapi/sjob/submitExam2');
});
