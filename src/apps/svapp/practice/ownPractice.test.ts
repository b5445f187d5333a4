import { expect, it } from 'vitest';
import { academyRun } from '@/kits/questions/practice/academyRun';
import { PracticeModule } from '@/kits/questions/practice/practiceModule';
import { readQuestion } from '@/kits/questions/question/readQuestion';
import { platform } from '../../../../tests/platform';
import { ownPractice } from './ownPractice';

const question = readQuestion({
  type: 3,
  item: [{ exerciseItemID: 7, type: 3, score: 10, question: [{ id: 70, type: 2 }] }],
});
const text = (typed: string) => ({ type: 'text' as const, text: typed });

it.each([
  [
    'text alone',
    'selvo/assess/post',
    PracticeModule.checkAndFill,
    [text('a<b'), text('x = 1')],
    { '[myAnswer]': 'a&lt;b<br />x = 1' },
  ],
  [
    'a photo, which goes in a separate field',
    'selvo/study/post',
    PracticeModule.photographed,
    [{ type: 'picture' as const, url: 'https://files.test/1.jpg' }, text('见图')],
    { '[myAnswer]': '见图', '[img][uri][]': 'https://files.test/1.jpg' },
  ],
])('sends a written answer with %s, to %s', async (_name, route, module, pieces, written) => {
  platform.answer(route, { data: { aqid: 5, answer: { 7: 50 } } });
  const run = academyRun(
    ownPractice.kinds![module]!,
    { aeid: 1, type: 1, situation: [{ eid: 3 }] },
    ownPractice.run!(String(module)),
  );
  await run.send({
    entry: run.entries[0]!,
    question,
    answer: { id: 3, items: [{ chosen: [], parts: [pieces] }] },
    submit: 0,
    duration: 0,
    submitExam: 1,
  });
  const { params } = platform.calls.at(-1)!;
  const part = 'data[0][item][0][question][0]';
  const sent = Object.entries(params)
    .filter(([name]) => /myAnswer|img/.test(name))
    .map(([name, value]) => [name.replace(part, ''), value]);
  expect(Object.fromEntries(sent)).toEqual(written);
  expect(params['data[0][submitExam]']).toBe('1');
});

it("gives a repeated test a key of its own, so that it doesn't count as answered", () => {
  const keyOf = (aeid: number) => academyRun(ownPractice.kinds![101]!, { aeid, examID: 7, situation: [] }).key;
  expect(keyOf(2)).not.toBe(keyOf(1));
});

it('treats an answered exercise as answered, even without answer ids', async () => {
  platform.answer('selvo/passer/getExerResult', {
    data: { exercise: { type: 1, item: [{ exerciseItemID: 7, score: 5, myscore: 5 }] } },
  });
  const run = academyRun(ownPractice.kinds![101]!, { situation: [{ eid: 3, aqid: 9 }] });
  expect((await run.load(run.entries[0]!))?.items[0]!.isAnswered).toBe(true);
});
