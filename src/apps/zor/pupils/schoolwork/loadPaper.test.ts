import { effectScope } from 'vue';
import { beforeEach, expect, it, vi } from 'vitest';
import { useAppProfile } from '@/core/profile';
import { useUser } from '@/core/session';
import { openedTest } from '@/features/school/answerSheet/openedTest';
import { useAnswerSheet } from '@/features/school/answerSheet/useAnswerSheet';
import { getClassroom } from '@/kits/pupil';
import { ResourceKind } from '@/kits/resources/resourceKind';
import type { ScannedSubmission } from '@/features/school/sheetScan/options';
import { platform } from '../../../../../tests/platform';
import { pupil } from '../../pupil';
import './features';
import { turns } from '../../../../../tests/turns';
import { homeworkDraft, loadPaper } from './loadPaper';
import { scanningWork } from './scanning';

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

it('continues a saved class test after a reload, even if the list of tests fails to load', async () => {
  platform.answers.delete('evaluation/stuScanExam/list');
  openedTest.value = { examID: 7, aeid: 72, scanid: 6 };
  expect((await loadPaper(sheet))!.aeid).toBe(72);
});

it('continues a redone homework that was saved, even if it is opened from a list that is out of date', async () => {
  const homework = { itemid: '5', assignmentId: '3', examID: '7' };
  // It must not open blank while its answer record is unknown.
  await expect(loadPaper(homework)).rejects.toThrow();
  platform.answer('teachingV3/stuhomework/detail', {
    data: { detail: { items: [{ assignmentItemID: 5, status: 1, aeid: 74, doingAeid: 75 }] } },
  });
  expect((await loadPaper(homework))!.aeid).toBe(75);
});

it("opens a lesson's paper for answering after the lesson was watched, which sets their shared status", async () => {
  platform.answer('teachingV3/stuhomework/detail', {
    data: { detail: { items: [{ assignmentItemID: 6, status: 1, aeid: 0, resourceType: ResourceKind.lecture }] } },
  });
  const homework = { itemid: '6', assignmentItemID: '6', assignmentId: '3', examID: '7' };
  expect((await loadPaper(homework))!.isOver).toBeUndefined();
});

it('restores an answer that is saved while the paper is opened again', async () => {
  const save = 'evaluation/stuScanExam/submitExam2';
  const begun = { ...sheet, aeid: '73' };
  const ends = { handedIn: vi.fn(), closed: vi.fn(), showOverview: vi.fn() };
  openedTest.value = { examID: 7, aeid: 73, scanid: 8 };
  platform.answer('esapi/exercise/getExercise', { data: paper.topic[0]!.exercises[0] });
  const first = (await loadPaper(begun))!;
  const scope = effectScope();
  const answering = scope.run(() => useAnswerSheet(first, begun, ends))!;
  await answering.questionAt(0);
  answering.answers[0]!.items[0]!.parts = [[{ type: 'text', text: 'a' }]];
  let arrive = () => {};
  platform.answer(save, () => new Promise((resolve) => (arrive = () => resolve({ data: { aeid: 73 } }))));
  void answering.save();
  await vi.waitFor(() => expect(platform.routes()).toContain(save));
  scope.stop();
  // The answers on the platform are read before the save arrives.
  platform.answer('dsapi/exam/detailTopic', async () => {
    arrive();
    await turns(20);
    return { data: { detail: paper } };
  });
  expect((await loadPaper(begun))!.draft?.answers).toHaveLength(1);
});

it('keeps the unsent answers that a photographed sheet lacks, or that are newer', async () => {
  const classroom = await getClassroom();
  const draft = homeworkDraft(classroom, 5);
  await draft.write(unsent(1, 2));
  platform.answer('dsapi/sjob/submitExam2', { data: { aeid: 71 } });
  const exam = { exercises: [{ exerciseID: 1 }], submit: 0 };
  const ids = async () => (await draft.read())!.answers.map(({ id }) => id);
  await scanningWork.store!(classroom, { assignmentItemID: 5, exam } as ScannedSubmission, () => {});
  expect(await ids()).toEqual([1, 2]);
  exam.submit = 2;
  await scanningWork.store!(classroom, { assignmentItemID: 5, exam } as ScannedSubmission, () => {});
  expect(await ids()).toEqual([2]);
});
