import { expect, it, vi } from 'vitest';
import { usePrompt } from '@/core/prompt';
import { openPaper } from '@/features/academy/examPapers/openPaper';
import { examPapersOptions } from '@/features/academy/examPapers/options';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { platform } from '../../../../tests/platform';
import { ownPapers } from './ownPapers';
import { paperOptions } from './paperOptions';
import { ownReports } from './reports';

const chapter = { examID: '7', sceneID: '139', subjectID: '2', title: '同步测试报告', sync: '1' };
const receipt = { aeid: 71, needsScore: false };

it.each([
  [
    'a chapter test',
    chapter,
    { sceneID: '139' },
    'main.studentReport',
    { answerExamID: '71', type: 'exam', sceneID: '139', subjectID: '2', title: '同步测试报告', sync: '1' },
  ],
  [
    'a paper',
    { examID: '7', sceneID: '128' },
    { sceneID: '128' },
    'main.studentReport',
    { answerExamID: '71', type: 'exam', sceneID: '128', title: '升学备考能力评估报告', examID: '7' },
  ],
  [
    'a paper opened without a sceneID',
    { examID: '7' },
    {},
    'main.studentReport',
    { answerExamID: '71', type: 'exam', title: '升学备考能力评估报告', examID: '7' },
  ],
  [
    'a knowledge point practice',
    { pAeid: '4', tagID: '6' },
    { sceneID: 133, pAeid: '4', tagID: '6' },
    'main.tagReport',
    { answerExamID: '4', tagID: '6' },
  ],
])('%s is sent with the right sceneID and links to its report', (_, params, fields, state, report) => {
  const options = paperOptions(params);
  expect(options.fields).toEqual(fields);
  const next = options.handedIn(receipt);
  expect([next.state, JSON.parse(JSON.stringify(next.params))]).toEqual([state, report]);
});

it('requires the membership even for a free paper, but not for the report of a finished one', async () => {
  examPapersOptions.choose(ownPapers);
  platform.answer('selvo/user/getServiceStatus', { data: { status: 2 } });
  const go = fakeNavigation();
  const opened = vi.fn(async () => {});
  const paper = { id: 7, name: '', doneTotal: 0, avgScore: 0, isFree: true };
  await openPaper(paper, opened);
  expect(go).toHaveBeenCalledExactlyOnceWith('main.buyIntroduce365');
  expect(opened).not.toHaveBeenCalled();
  await openPaper({ ...paper, hasRecord: { answerExamID: 71, status: 1, needToSelf: false, score: 5 } }, opened);
  expect(opened).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ state: 'main.studentReport' }));
});

it('creates a new chapter test for a retake, and does not open a paper that must be bought', async () => {
  const again = ownReports.practice!.again!;
  platform.answer('selvo/SyncEvaluation/reDone', { data: { examID: 8 } });
  expect(await again({ answerExamID: '71', examID: '7', sync: 'true' })).toMatchObject({
    state: 'main.do',
    params: { examID: 8, sceneID: 139, sync: 'true' },
  });
  platform.answer('selvo/evaluation/examDetail', { status: 66 });
  const next = again({ answerExamID: '71', examID: '7' });
  await vi.waitFor(() => expect(usePrompt().dialogs).toHaveLength(1));
  const [dialog] = usePrompt().dialogs;
  dialog!.tap(dialog!.buttons.find(({ text }) => text === '知道了')!);
  expect(await next).toBeUndefined();
});
