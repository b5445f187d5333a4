import { beforeEach, expect, it, vi } from 'vitest';
import { usePrompt } from '@/core/prompt';
import { useAppProfile } from '@/core/profile';
import { useUser } from '@/core/session';
import { serviceManager } from '@/core/storage';
import { platform } from '../../../../../tests/platform';
import { pupil } from '../../pupil';
import { $classAnswer } from './classAnswer';
import { classService } from './classService';
import { $textbookResource } from './textbookResource';

const signIn = () => useUser().loginEnd({ ssk: 'account', data: { uid: 1, utype: 2, bvssk: 'room' } });

beforeEach(() => {
  useAppProfile().pupil = pupil;
  signIn();
});

const options = [
  { id: 11, isRight: '1' },
  { id: 12, isRight: '0' },
  { id: 13, isRight: '1' },
];
const choice = (...myAnswer: number[]) => ({ type: 6, question: [{ options, myAnswer }] });
const written = (...myAnswer: string[]) => ({ type: 3, question: [{ myAnswer }] });

it.each([
  ['the right options in any order', [choice(13, 11)], true, 2],
  ['a wrong option', [choice(12)], true, 1],
  ['nothing chosen', [choice()], true, '0'],
  ['a text', [written('因为平行')], true, 1],
  ['a missing text once the question is closed', [choice(13, 11), written()], true, '0'],
  ['a missing text while the question is still open', [choice(13, 11), written()], false, 2],
])('scores an answer with %s', (_what, item, end, score) => {
  $classAnswer.init();
  $classAnswer.setExerciseExploration({ resource: [{}, { detail: { id: 5, item } }] }, 77);
  $classAnswer.end = end;
  expect($classAnswer.setExplorationResultData()).toBe(score);
  expect($classAnswer.exploration).toMatchObject({ teachingID: 77, resource: [{}, { integral: 0 }] });
  expect($classAnswer.exercise.exploration[0]?.rightAnswer?.[0]).toEqual(item[0]?.type === 6 ? ['A', 'C'] : []);
});

it("sends the current lesson's id with requests, and resets it on sign-out", async () => {
  for (const route of ['class/getAllStudent', 'class/getExam', 'class/dispense'])
    platform.answer(`teachingV3/${route}`);
  Object.assign(classService, { teachingID: 77, onlineStudent: [{}] });
  await classService.getAllStudent();
  await classService.getExam({ examID: 5, classID: 6 });
  await classService.dispenseResource({ value: 8 });
  serviceManager.clearCache();
  signIn();
  await classService.getAllStudent();
  expect(
    platform.calls.map(({ method, params: { teachingID, examID, classID } }) => [method, teachingID, examID, classID]),
  ).toEqual([
    ['GET', '77', undefined, undefined],
    ['GET', undefined, '5', undefined],
    ['POST', '77', undefined, undefined],
    ['GET', '0', undefined, undefined],
  ]);
  expect(classService.onlineStudent).toEqual([]);
});

it("shows the server's message if the lesson has no textbook", async () => {
  const showTip = vi.spyOn(usePrompt(), 'showTip');
  platform.answer('teachingV3/class/getTextbook', { status: 1, msg: '没有教材' });
  await expect(classService.getTeaching()).rejects.toMatchObject({ msg: '没有教材' });
  expect(showTip).toHaveBeenCalledWith('没有教材');
});

it('steps through the chapters of the chosen textbook, and resumes there after a restart', async () => {
  const tag = [11, 12, 13].map((id) => ({ id, title: `${id}`, level: 2 }));
  const books = [
    { id: 1, title: '上册', tag: [{ id: 10, title: '10', level: 2 }] },
    { id: 2, title: '下册', tag },
  ];
  platform.answer('dsapi/user/getTextbookContent', { data: { textbook: books } });
  expect(
    await new Promise((ok) => {
      expect($textbookResource.getTextbookContent(ok)).toEqual([]);
    }),
  ).toMatchObject({ data: { textbook: books } });
  $textbookResource.changeTextbook($textbookResource.textbook[1]!);
  $textbookResource.changeChapter(tag[1]!);
  expect([true, true, false].map((forward) => $textbookResource.getChapterAround(forward).id)).toEqual([13, 13, 12]);
  expect($textbookResource.getChapterIndex()).toEqual({ textbook: 1, chapter: 1 });

  vi.resetModules();
  const { setAppProfile } = await import('@/core/profile');
  setAppProfile(useAppProfile());
  const { $textbookResource: restarted } = await import('./textbookResource');
  expect([restarted.getCurrentTextbook(), restarted.getChapterAround(false).id]).toEqual([undefined, 11]);
});

it.each([
  [undefined, '微课 专题 试题 试卷 教案 导学案 课件'],
  ['2', '微课 专题 试题 试卷 教案 导学案 课件'],
  [3, '微课 专题'],
])('lists the resource tabs of role %s', (role, titles) => {
  expect(
    $textbookResource.getResource(role).map((tabs) =>
      [tabs]
        .flat()
        .map(({ title }) => title)
        .join(' '),
    ),
  ).toEqual([titles, titles, titles]);
});
