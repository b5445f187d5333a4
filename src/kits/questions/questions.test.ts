import { expect, it, vi } from 'vitest';
import { request, RequestFailure } from '@/core/requests';
import { keepExercises } from './exercises';
import { arrayContain, helpOf, isObjective, rightAnswer, topicGroups, type QuestionItem } from './questions';

const item = (type: string, rights = '', more = {}): QuestionItem =>
  ({ type, question: [{ options: [...rights].map((right) => ({ text: 'x', right })) }], ...more });

it('sorts a paper by type and counts what stands before', () => {
  const exercises = ['1', '6', '1', '9', '8'].map((type, id) => ({ id, type }));
  expect(topicGroups(exercises).map(({ title, total, exercises: own }) => [title, total, own.map(({ id }) => id)])).toEqual([
    ['单选题', 0, [0, 2]], ['多选题', 2, [1]], ['完形填空', 3, [4]],
  ]);
});

it('tells choices and their right answers', () => {
  expect(rightAnswer(item('6', '0110'))).toBe('BC');
  expect(['1', '2', '3', '4', '6', '7', '8', '9'].filter((type) => isObjective(item(type, '10')))).toEqual(['1', '6', '7', '8', '9']);
  expect(isObjective(item('9'))).toBe(false);
});

it.each([
  [{ ideaweike: '0', ideaweikeUrl: '/a.mp4', weike: '' }, []],
  [{ idea: '想', weike: 5, weikeUrl: '/b.mp4' }, [{ title: '解题思路', text: '想' }, { title: '解题过程', video: '/b.mp4' }]],
])('offers the help there is: %o', (fields, help) => expect(helpOf(item('1', '', fields))).toEqual(help));

it.each([
  [1, [1], '1', 'chosen'], [1, [1, 2], '1', 'doubtful'], [1, [1, 2], '6', 'chosen'], [3, [1, 2], '6', undefined],
])('marks option %i of %o in type %s: %s', (option, chosen, type, look) => {
  expect(arrayContain(option, chosen, type)).toBe(look);
});

it('asks for an exercise once, and again after a failure', async () => {
  const ask = vi.spyOn(request, 'jsonp')
    .mockRejectedValueOnce(new RequestFailure('transport', {}))
    .mockResolvedValue({ data: { id: 1 } });
  const load = keepExercises();
  await expect(Promise.all([load(1), load(1)])).rejects.toThrow(RequestFailure);
  expect(await Promise.all([load(1), load(1)])).toEqual([{ id: 1 }, { id: 1 }]);
  expect(ask).toHaveBeenCalledTimes(2);
});
