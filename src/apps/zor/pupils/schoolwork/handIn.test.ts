import { expect, it, vi } from 'vitest';
import { RequestFailure } from '@/core/requests';
import type { Classroom } from '@/kits/pupil';
import type { RecordState } from '@/features/school/answerSheet/recordState';
import type { ScannedSubmission } from '@/features/school/sheetScan/options';
import { startAnswer } from '@/kits/questions/answering/answers';
import { readQuestion } from '@/kits/questions/question/readQuestion';
import { changedExercises, platformOf } from './handIn';
import { scanningWork } from './scanning';

const written = (id: number, myAnswer?: string) =>
  readQuestion({ id, type: 3, item: [{ exerciseItemID: id * 10, type: 3, question: [{ id: id * 100, myAnswer }] }] });
const questions = [written(1, '旧'), written(2, '旧'), written(3), written(4)];

it('sends changed exercises at their positions, including a cleared answer', () => {
  const answers = questions.map(startAnswer);
  answers[1]!.items[0]!.parts = [[]];
  answers[2]!.items[0]!.parts = [
    [
      { type: 'picture', url: 'https://files.test/a.jpg' },
      { type: 'text', text: 'b' },
    ],
  ];
  expect(changedExercises(questions, { answers, isChanged: (index) => index === 1 || index === 2 })).toEqual([
    null,
    { exerciseID: 2, type: 3, items: [{ exerciseItemID: 20, type: 3 }] },
    {
      exerciseID: 3,
      type: 3,
      items: [
        {
          exerciseItemID: 30,
          type: 3,
          answers: [{ subjectiveID: 300, answer: '<img src=https://files.test/a.jpg><br>b' }],
        },
      ],
    },
  ]);
});

/** What the app knew of the paper when it was opened. */
type Known = { aeid?: number; before?: RecordState };
const asNew: Known = { before: { isHandedIn: false } };

it.each<[string, { status: number; aeid?: number; doingAeid?: number }, (number | null)[], number, Known?]>([
  ['has arrived: it is not sent again', { status: 1, aeid: 7 }, [null], 7],
  ['has only started an answer record: the retry hands in that record', { status: 0, doingAeid: 8 }, [null, 8], 8],
  ['has not arrived: it is sent again', { status: 0 }, [null, null], 9],
  [
    'of a redone paper has not arrived: it is sent again, and the earlier record stays',
    { status: 1, aeid: 7 },
    [null, null],
    9,
    { before: { isHandedIn: true, aeid: 7 } },
  ],
  [
    'of a redone paper has only started an answer record: the retry hands in that record',
    { status: 1, aeid: 7, doingAeid: 8 },
    [null, 8],
    8,
    { before: { isHandedIn: true, aeid: 7 } },
  ],
  [
    'of a redone paper, whose homework failed to load on opening, has not arrived: it is sent again',
    { status: 1, aeid: 7, doingAeid: 8 },
    [8, 8],
    8,
    { aeid: 8 },
  ],
])('after a lost reply, the first hand-in %s', async (_what, item, records, aeid, known = asNew) => {
  const post = vi
    .fn()
    .mockRejectedValueOnce(new RequestFailure('transport'))
    .mockResolvedValue({ data: { aeid: item.doingAeid ?? 9 } });
  const jsonp = vi.fn().mockResolvedValue({ data: { detail: { items: [{ assignmentItemID: 5, ...item }] } } });
  const classroom = { request: { post, jsonp } } as unknown as Classroom;
  const platform = platformOf(
    { classroom, params: { itemid: '5', assignmentId: '3' } },
    { examID: 1, questions, ...known, answeredIn: async () => [] },
  );
  const work = { answers: questions.map(startAnswer), isChanged: () => false, used: 1 };
  await expect(platform.post(work)).rejects.toThrow();
  const receipt = (await platform.loadChanges!(work.isChanged)).handedIn ?? (await platform.post(work));
  expect(post.mock.calls.map(([, { data }]) => JSON.parse(data).exam.answerExamID)).toEqual(records);
  expect(platform.outcome(receipt).aeid).toBe(aeid);
});

it('finds the answer record of a scanned sheet, even if the reply names it only as `answerExam.id`', async () => {
  const post = vi.fn().mockResolvedValue({ data: { answerExam: { id: 71 } } });
  const classroom = { request: { post } } as unknown as Classroom;
  const content = { assignmentItemID: 5 } as ScannedSubmission;
  expect(await scanningWork.store!(classroom, content, () => {})).toBe(71);
});
