import 'fake-indexeddb/auto';
import { beforeEach, expect, it } from 'vitest';
import { useAppProfile } from '@/core/profile';
import { useUser } from '@/core/session';
import { openedTest } from '@/features/school/answerSheet/openedTest';
import { platform } from '../../../../../tests/platform';
import { pupil } from '../../pupil';
import './features';
import { loadPaper } from './loadPaper';

const paper = {
  eid: 7,
  topic: [{ exercises: [{ id: 1, type: 3, item: [{ exerciseItemID: 10, type: 3, question: [{ id: 100 }] }] }] }],
};
const sheet = { type: 'correct', examID: '7' };
const unsent = (...ids: number[]) => ({
  answers: ids.map((id) => ({ id, changedAt: 1, known: [], items: [{ chosen: [], parts: [[]] }] })),
  used: 0,
});
const listed = (...list: object[]) => platform.answer('evaluation/stuScanExam/list', { data: { list } });

beforeEach(() => {
  useAppProfile().pupil = pupil;
  useUser().loginEnd({ ssk: 'a', data: { uid: 1, utype: 1, bvssk: 's' } });
  platform.answer('teachingV3/class/getExam', { data: paper });
  platform.answer('dsapi/exam/detailTopic', { data: { detail: paper } });
  listed();
});

it('keeps the unsent answers of two class tests with the same paper apart', async () => {
  openedTest.value = { examID: 7, scanid: 4 };
  await (await loadPaper(sheet))!.drafts!.write(unsent(1));
  openedTest.value = { examID: 7, scanid: 5 };
  expect((await loadPaper(sheet))!.draft).toBeUndefined();
  openedTest.value = { examID: 7, scanid: 4 };
  expect((await loadPaper(sheet))!.draft).toBeDefined();
});

it("doesn't take another class test's hand-in for this one's if neither belongs to a scanned test", async () => {
  listed({ aeid: 70, scanid: 0, answerStatus: 2 }, { aeid: 71, scanid: 0, answerStatus: 1 });
  openedTest.value = { examID: 7, aeid: 71, scanid: 0 };
  expect((await loadPaper({ ...sheet, aeid: '71' }))!.isOver).toBeUndefined();
});
