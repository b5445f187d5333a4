import { expect, it } from 'vitest';
import { readQuestion } from '@/kits/questions/question/readQuestion';
import { answerGroups, type GivenAnswer } from './answerGroups';
import { hasAllRight, readMemberAnswers } from './memberAnswers';

const itemOf = (type: number, right: string) =>
  readQuestion({
    type,
    item: [
      {
        type,
        score: 4,
        options:
          type === 3 ? undefined : [...'ABC'].map((id) => ({ id, text: id, isRight: right.includes(id) ? '1' : '0' })),
      },
    ],
  }).items[0]!;

const chose = (name: string, chosen: string): GivenAnswer => ({ name, chosen: [...chosen], text: '' });
const got = (name: string, score?: number): GivenAnswer => ({ name, chosen: [], score, text: '' });

it.each([
  [
    'chosen option, if only one option is right',
    itemOf(1, 'B'),
    [chose('李明', 'B'), chose('张伟', 'C')],
    ['选了A:', '选了B+:李明', '选了C:张伟', '未做:王芳'],
  ],
  [
    'chosen option, with an extra group for those who chose exactly the right options',
    itemOf(6, 'AC'),
    [chose('李明', 'CA'), chose('张伟', 'ABC'), chose('赵敏', 'A')],
    ['选了A:李明赵敏张伟', '选了B:张伟', '选了C:李明张伟', '正确答案AC:李明', '未做:王芳'],
  ],
  [
    'score, telling a score of 0 from no score',
    itemOf(3, ''),
    [got('李明', 4), got('张伟', 0), got('赵敏', 0.5), got('何伟')],
    ['未评分的人:何伟', '被评为0分的人:张伟', '被评为部分答对:赵敏', '被评为全对4分:李明', '未做:王芳'],
  ],
])("groups a class's answers by %s", (_case, item, given, expected) => {
  const sorted = (names: string) => [...names].sort().join('');
  const found = answerGroups(item, given, ['王芳']).map(
    ({ title, isRight, students }) => `${title}${isRight ? '+' : ''}:${students.map(({ name }) => name).join('')}`,
  );
  expect(found.map(sorted)).toEqual(expected.map(sorted));
});

it('reads choices that the platform lists by option; exams accept an extra wrong option if all right ones are chosen', () => {
  const people = (...names: string[]) => names.map((uname) => ({ uid: uname, uname }));
  const exercise = {
    type: 6,
    aliasname: '多选题',
    text: '哪些对？',
    item: [
      {
        type: 6,
        score: 4,
        answer: 'AC',
        unfinish: [{ uname: '王芳' }],
        option: [
          { isRight: '1', member: people('李明', '张伟') },
          { isRight: '0', member: people('张伟') },
          { isRight: '1', member: people('李明', '张伟') },
        ],
      },
    ],
  };
  const right = (...rule: [typeof hasAllRight?]) =>
    readMemberAnswers(exercise, ...rule)
      .groups[0]!.find(({ title }) => title === '正确答案AC')
      ?.students.map(({ name }) => name);
  expect([right(), right(hasAllRight)]).toEqual([['李明'], ['李明', '张伟']]);
});
