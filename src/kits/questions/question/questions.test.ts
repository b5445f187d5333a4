import { expect, it, vi } from 'vitest';
import { openScreen } from '../../../../tests/openScreen';
import ItemView from './ItemView.vue';
import { createQuestionCache } from './createQuestionCache';
import { exerciseNumber, sectionsOf, topicsByType, type PaperExercise, type Topic } from './paper';
import { arrayContain, chosenLetters, isRight, isScanned, rightLetters, type Question } from './question';
import { readQuestion } from './readQuestion';

const options = [
  { id: 5, text: 'x', right: '1' },
  { id: 6, text: 0, right: '0' },
  { id: 7, text: '', right: 1 },
];
const read = (item: object) => readQuestion({ id: 1, item: [item] }).items[0]!;

it('reads a choice the same way from every platform', () => {
  const items = [
    {
      type: '6',
      options,
      myOptions: ['5', '7'],
      answerExerciseID: 9,
      sysScore: 0,
      idea: { text: '想', weikeID: '0', weikeUrl: '/a' },
    },
    {
      type: 6,
      aexid: 9,
      question: [{ options, myAnswer: [5, null, 7] }],
      sysScore: '0',
      idea: '想',
      ideaweike: '0',
      ideaweikeUrl: '/a',
    },
  ].map(read);
  for (const item of items) {
    expect([chosenLetters(item), rightLetters(item), isRight(item), item.isChoice]).toEqual(['AC', 'AC', true, true]);
    expect(item).toMatchObject({
      answerID: 9,
      scores: { system: 0, teacher: undefined },
      help: [{ text: '想', videos: [] }],
    });
    expect(item.options.map(({ text }) => text)).toEqual(['x', '0', '']);
  }
});

it('reads a written answer with its scoring points and help, and tolerates missing fields', () => {
  const part = {
    id: 3,
    myAnswer: '<img src=a.jpg>',
    answerText: '参考',
    text: '题',
    points: [{ score: '2.5', selected: '1' }],
  };
  const item = read({
    type: 2,
    question: [part, { id: 4, text: '另一空', myAnswer: null }],
    weikeUrl: '/b.mp4',
    weikeDuration: 65,
  });
  expect(item.parts).toMatchObject([
    { reference: '参考', points: [{ score: 2.5, isSelected: true }] },
    { reference: '另一空', answer: '' },
  ]);
  expect(item.help).toEqual([
    { title: '解题过程', text: '', videos: [{ name: '观看讲解', title: '解题过程', url: '/b.mp4', duration: 65 }] },
  ]);
  expect(isScanned(item)).toBe(true);
  expect(isScanned(read({ type: 2, question: [part, { myAnswer: 0 }] }))).toBe(false);
  // A question of the type "choose two options" (9) that has no options is answered in writing.
  expect(read({ type: 9, question: [{ text: '答' }] }).isChoice).toBe(false);
  expect(readQuestion({ id: 1, item: null }).items).toEqual([]);
});

it('shows the reference answer only if the platform sends one and the teacher does not withhold it', () => {
  const options = (right: number) => [{ id: 1, text: 'x', right }];
  const told = [
    { type: 1, options: options(1) },
    { type: 1, options: options(0) },
    { type: 3, question: [{ text: '答' }] },
    { type: 3, question: [{}] },
  ];
  const shown = (hideReference: boolean) =>
    told.map((item) =>
      openScreen(ItemView, {}, { item: read(item), hideReference }).root.textContent!.includes('参考答案'),
    );
  expect(shown(false)).toEqual([true, false, true, false]);
  expect(shown(true)).toEqual([false, false, false, false]);
});

it('reads the items of a practice, which have no type of their own', () => {
  const choice = { type: 1, options, myAnswer: [5] };
  const written = { type: 2, text: '参考', myAnswer: ['一', '<br />二'] };
  const kindOf = (type: number, question: object) => {
    const [item] = readQuestion({ type, item: [{ question: [question] }] }).items;
    return [item!.type, item!.isChoice, item!.chosen, item!.parts[0]!.answer];
  };
  expect(kindOf(7, choice)).toEqual([7, true, [5], '']);
  expect(kindOf(4, choice)).toEqual([6, true, [5], '']);
  expect(kindOf(4, { ...choice, options: options.slice(0, 2) })).toEqual([1, true, [5], '']);
  expect(kindOf(2, written)).toEqual([2, false, [], '一<br />二']);
  expect(kindOf(4, written)).toEqual([3, false, [], '一<br />二']);
});

it('numbers a paper in which items have their own numbers', () => {
  const shared = { hideExerNo: '1', item: [{ exerNo: 2 }, { exerNo: 3 }, {}] };
  const topics: Topic<PaperExercise>[] = [
    { title: '选择题', score: 5, exercises: [{ exerNo: 1 }, shared] },
    { title: '作文', exerNo: '乙卷 ', exercises: [{}] },
  ];
  const [first, second] = sectionsOf(topics);
  expect(first).toMatchObject({ heading: '一、选择题', score: 5 });
  expect(first!.entries.map(({ number, index, itemIndex }) => [number, index, itemIndex])).toEqual([
    ['1', 0, undefined],
    ['2', 1, 0],
    ['3', 1, 1],
    ['--', 1, 2],
  ]);
  expect(second).toMatchObject({ heading: '乙卷 作文', entries: [{ number: '--', index: 2 }] });
  expect([{ exerNo: 1 }, shared, {}].map((exercise) => exerciseNumber(exercise))).toEqual(['1', '2~--', '--']);
});

it('groups a flat list by type and numbers it consecutively', () => {
  const exercises = ['1', '6', '1', '9', '8'].map((type, id) => ({ id, type }));
  const sections = sectionsOf(topicsByType(exercises), (_, inPaper) => inPaper);
  expect(
    sections.map(({ heading, entries }) => [heading, entries.map(({ number, exercise }) => [number, exercise.id])]),
  ).toEqual([
    [
      '一、单选题',
      [
        ['1', 0],
        ['2', 2],
      ],
    ],
    ['二、多选题', [['3', 1]]],
    ['三、完形填空', [['4', 4]]],
    ['四、双选题', [['5', 3]]],
  ]);
});

it.each([
  [1, [1], '1', 'chosen'],
  [1, [1, 2], '1', 'doubtful'],
  [1, ['1', 2], '6', 'chosen'],
  [1, [1, 2], 9, 'chosen'],
  [3, [1, 2], '6', undefined],
])('styles option %i, with %o chosen in a question of type %s, as %s', (option, chosen, type, look) => {
  expect(arrayContain(option, chosen, type)).toBe(look);
});

it('requests a question once, and again after a failure', async () => {
  const question = { id: 1 } as Question;
  const ask = vi
    .fn<(position: number) => Promise<Question | undefined>>()
    .mockRejectedValueOnce(new Error('offline'))
    .mockResolvedValue(question);
  const questions = createQuestionCache(ask, [{ id: 0 } as Question]);
  await expect(Promise.all([questions.load(1), questions.load(1)])).rejects.toThrow('offline');
  expect(await Promise.all([questions.load(1), questions.load(1), questions.load(0)])).toEqual([true, true, true]);
  expect(questions.at(1)).toEqual(question);
  expect(ask).toHaveBeenCalledTimes(2);
});
