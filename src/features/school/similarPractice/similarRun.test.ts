import { beforeEach, expect, it, vi } from 'vitest';
import { useUser } from '@/core/session';
import { getClassroom } from '@/kits/pupil';
import { startAnswer } from '@/kits/questions/answering/answers';
import type { RunAnswer } from '@/kits/questions/practice/run';
import { readQuestion } from '@/kits/questions/question/readQuestion';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import { similarOptions } from './options';
import SimilarPracticeScreen from './SimilarPracticeScreen.vue';
import { similarRun } from './similarRun';

beforeEach(() => {
  useUser().loginEnd({
    ssk: 'parent',
    data: { uid: 9, children: [{ uid: 1, ssk: 'a', bvinfo: { uid: 10, ssk: 'aa', host: 'https://school.test' } }] },
  });
  similarOptions.choose({ isScored: true });
});

const begin = async () => similarRun(await getClassroom(), { ids: [3, 4], wrongID: 8 });

it('reads the answer id and full marks of a written answer from the server, for self-scoring', async () => {
  platform.answer('dsapi/study/submitWrong', { data: [{ aqid: 7, type: true }] });
  platform.answer('esapi/exercise/detail', { data: { item: [{ type: 3, answerExerciseID: 70, score: 10 }] } });
  const question = readQuestion({ id: 3, type: 3, item: [{ exerciseItemID: 31, type: 3, question: [{ id: 32 }] }] });
  const receipt = await (await begin()).send({ question, answer: startAnswer(question) } as RunAnswer);
  expect([receipt, question.items[0]!.scores.full]).toEqual([{ aqid: 7, answer: { 31: 70 } }, 10]);
});

it('shows an answered question again even if the platform returns only its full marks', async () => {
  platform.answer('esapi/exercise/detail', { data: { item: [{ answerExerciseID: 70, score: 10 }] } });
  platform.answer('dsapi/resource/exerciseDetail', {
    data: { id: 3, type: 3, text: '概括', item: [{ exerciseItemID: 31, type: 3, question: [{ id: 32 }] }] },
  });
  const question = await (await begin()).load({ eid: 3, aqid: 7 });
  expect(question).toMatchObject({ stem: '概括', items: [{ id: 31, answerID: 70, scores: { full: 10 } }] });
});

it('scores a right choice when its question is reopened', async () => {
  platform.answer('esapi/exercise/detail', {
    data: {
      item: [
        {
          exerciseItemID: 31,
          type: 1,
          score: 5,
          question: [{ id: 32, options: [{ id: 5, right: 1 }, { id: 6 }], myAnswer: [5] }],
        },
      ],
    },
  });
  expect((await (await begin()).load({ eid: 3, aqid: 7 }))!.items[0]).toMatchObject({
    chosen: [5],
    scores: { own: 5, full: 5 },
  });
});

it('does not let an answered question be answered again after a page reload', async () => {
  fakeNavigation({ canGoBack: false });
  similarOptions.choose({ isScored: false });
  const exercise = {
    id: 3,
    type: 1,
    item: [
      { exerciseItemID: 31, type: 1, question: [{ id: 32, options: [{ id: 5, text: 'x', right: 1 }], myAnswer: [5] }] },
    ],
  };
  platform.answer('dsapi/wrong/detail', { data: { reviewedExercise: [{ id: 3, aqid: 7 }] } });
  for (const route of ['esapi/exercise/detail', 'dsapi/resource/exerciseDetail'])
    platform.answer(route, { data: exercise });
  const { root, close } = openScreen(SimilarPracticeScreen, { ids: '3', wrongID: '8' });
  await vi.waitFor(() =>
    expect([...root.querySelectorAll('footer button')].map(({ textContent }) => textContent!.trim())).toEqual([
      '完成练习',
    ]),
  );
  close();
});

it('marks the wrong question as reviewed once, after all similar ones are answered', async () => {
  platform.answer('dsapi/wrong/review');
  const run = await begin();
  const done = (position: number) => {
    run.entries[position]!.aqid = 1;
    run.answered!({ entry: run.entries[position]!, question: readQuestion({}), position });
  };
  done(1);
  await new Promise(setImmediate);
  expect(platform.routes()).toEqual([]);
  done(0);
  done(0);
  await vi.waitFor(() => expect(platform.routes()).toEqual(['dsapi/wrong/review']));
});
