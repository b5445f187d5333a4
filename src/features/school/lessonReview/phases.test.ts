import { expect, it } from 'vitest';
import type { LessonResource, Operation } from './api';
import { phasesOf, placeAmong } from './phases';

const operation = (prepareItemTypeID: number, seconds: number, more: Partial<Operation> = {}): Operation => ({
  prepareItemTypeID,
  prepareItemID: prepareItemTypeID,
  start: seconds * 1000,
  value: '',
  type: 0,
  ...more,
});
const resource = (type: number, contentID: number, more: Partial<LessonResource> = {}): LessonResource => ({
  type,
  contentID,
  title: '',
  url: '',
  cache: undefined,
  value: '',
  detail: undefined,
  ...more,
});
const lesson = (operations: Operation[], end?: number) => ({ start: 0, end, operations });

it.each([
  [
    'merges consecutive actions of one type into one phase',
    [
      [3, 0],
      [3, 30],
      [4, 60],
      [4, 65],
      [3, 300],
    ],
    600,
    '讲授 60, 堂练 240, 讲授 300',
  ],
  [
    'leaves out phases shorter than ten seconds',
    [
      [2, 0],
      [3, 9.9],
      [4, 19.9],
    ],
    60,
    '讲授 10, 堂练 40.1',
  ],
  [
    'leaves out the preparation at home',
    [
      [1, 0],
      [3, 600],
    ],
    1200,
    '讲授 600',
  ],
  [
    'assumes two hours for a lesson without an end time',
    [
      [3, 0],
      [6, 7000],
    ],
    undefined,
    '讲授 7000, 小结 200',
  ],
  ['returns no phases if no actions were recorded', [], 600, ''],
] as const)('%s', (_case, taps, end, expected) => {
  const phases = phasesOf(
    lesson(
      taps.map(([type, start]) => operation(type, start)),
      end && end * 1000,
    ),
    [],
  );
  expect(phases.map(({ title, seconds }) => `${title} ${seconds}`).join(', ')).toBe(expected);
});

it('groups a question with the media of its lesson plan step, and drops groups without a question', () => {
  const steps = [
    { id: 'a', resources: [resource(25, 1), resource(37, 2)] },
    {
      id: 'b',
      resources: [
        resource(25, 3),
        resource(6, 4, { exerciseID: 40 }),
        resource(6, 5, { exerciseID: 50 }),
        resource(26, 3),
      ],
    },
  ];
  const [phase] = phasesOf(
    lesson([
      operation(5, 0, { prepareItemID: 'a', value: 1 }),
      operation(5, 60, { prepareItemID: 'b', value: '40' }),
      operation(5, 90, { prepareItemID: 'b', value: '40' }),
    ]),
    steps,
  );
  expect(phase!.groups.map((group) => group.map(({ contentID }) => contentID))).toEqual([[3, 4]]);
});

it('in phases without questions, shows the texts of the first plan step, then only the resources that the teacher opened', () => {
  const steps = [{ id: 3, resources: [resource(18, 1), resource(25, 2), resource(49, 3)] }];
  const [phase] = phasesOf(lesson([operation(3, 0, { value: 2 })]), steps);
  expect(phase!.groups.map((group) => group.map(({ contentID }) => contentID))).toEqual([[3, 2]]);
});

it('lists homework before tests, whichever the teacher opened first', () => {
  const [phase] = phasesOf(
    lesson([
      operation(8, 0, { type: 105, value: 7 }),
      operation(8, 5, { type: 104, value: 8 }),
      operation(8, 9, { type: 104, value: 9 }),
    ]),
    [],
  );
  expect(phase!.handedOut).toMatchObject([
    { kind: 'homework', ids: [8, 9] },
    { kind: 'classTest', ids: [7] },
  ]);
});

it('gives pupils with equal scores the same rank', () => {
  const scores = [70, 85, 90, 85].map((score, uid) => ({ uid, score }));
  expect([0, 1, 2, 3, 4].map((uid) => placeAmong(scores, uid)?.rank)).toEqual([4, 2, 1, 2, undefined]);
});
