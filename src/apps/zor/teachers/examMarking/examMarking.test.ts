import { expect, it, vi } from 'vitest';
import { effectScope } from 'vue';
import { useAppProfile } from '@/core/profile';
import { useUser } from '@/core/session';
import type { Sheet } from '@/features/school/grading/sheets';
import { platform } from '../../../../../tests/platform';
import { pupil } from '../../pupil';
import { Stage, type MarkingItem } from './api';
import { useBatches } from './batches';
import { groupOf, headingOf, nextItem } from './items';
import { createMarks } from './marks';
import { useMarking } from './useMarking';

const item = (exerNo: string, subNo = '1', rest: Partial<MarkingItem> = {}): MarkingItem => ({
  exerciseItemID: `${exerNo}/${subNo}`,
  exerciseID: exerNo,
  exerNo,
  exerciseNo: '',
  subNo,
  exerciseType: 2,
  submitNum: 40,
  correctNum: 0,
  blurNum: 0,
  myCorrectNum: 0,
  userList: [],
  ...rest,
});
const part = { exerciseType: 4 };

it.each([
  [[item('3'), item('4'), item('5')], '题组评分：第3~5题'],
  [[item('7', '1', part), item('7', '2', part)], '题组评分：第7-1~7-2题'],
  [[item('3'), item('6')], '题组评分：第3题、第6题'],
  [[item('3'), item('4', '1', part)], '题组评分：第3题、第4-1题'],
  [[item('5', '1'), item('5', '2')], '题组评分：第5~5-2题'],
])('builds the heading for items that are marked together', (items, heading) => expect(headingOf(items)).toBe(heading));

it('marks an item together with its group or, if it has none, with the ungrouped items of its exercise', () => {
  const items = [item('1', '1'), item('1', '2'), item('1', '3'), item('2')];
  const own = { items, group: [{ exerciseItems: [{ exerciseItemID: '1/3' }, { exerciseItemID: '2/1' }] }] };
  expect(groupOf(own, items[0]!)).toEqual(items.slice(0, 2));
  expect(groupOf(own, items[3]!)).toEqual(items.slice(2));
});

it('picks the next unfinished item, wrapping round to the first', () => {
  const done = { correctNum: 38, blurNum: 2 };
  const items = [item('1'), item('2'), item('3', '1', done), item('4')];
  expect([nextItem(items, '2/1'), nextItem(items, '4/1'), nextItem([items[0]!], '1/1')]).toEqual([
    items[3],
    items[0],
    undefined,
  ]);
});

const sheet = (id: number): Sheet => ({ name: '', answers: [{ id, label: '', text: '答', full: 4, comment: '' }] });
const give = ({ sheets }: ReturnType<typeof useBatches>, index: number) =>
  Object.assign(sheets[index]!.answers[0]!, { score: 1 });

function signIn() {
  useAppProfile().pupil = pupil;
  useUser().loginEnd({ ssk: 'account', data: { uid: 1, utype: 2, bvssk: 'room' } });
}

it('fetches a few students ahead', async () => {
  let id = 0;
  const batches = useBatches(async () => (id < 4 ? sheet(++id) : undefined));
  void batches.fill();
  // A second call waits for the students that the first one has requested.
  await batches.fill();
  expect(batches.sheets).toHaveLength(3);
  for (const index of [0, 1, 2]) give(batches, index);
  await batches.fill();
  expect([batches.sheets.length, batches.isOver.value]).toEqual([4, false]);
  give(batches, 3);
  await batches.fill();
  expect(batches.isOver.value).toBe(true);
});

it('lists a student only once, and waits for the next until all are marked, if the server keeps returning that student', async () => {
  signIn();
  let aexid = 1;
  platform.answer('tms/correct/GetMyCorrectList', { data: { items: [item('1')] } });
  platform.answer('tms/correct/getCorrection', () => ({
    data: { list: [{ aexid, exerciseItemID: '1/1', answer: ['答'], score: 4 }] },
  }));
  const scope = effectScope();
  const { loadOwnItems, begin, fresh } = scope.run(() => useMarking(1))!;
  await loadOwnItems();
  begin(item('1'));
  const batches = fresh.value;
  await batches.fill();
  give(batches, 0);
  await batches.fill();
  expect([batches.sheets.length, batches.isOver.value]).toEqual([1, false]);
  aexid++;
  await batches.fill();
  expect(batches.sheets.map(({ name }) => name)).toEqual(['第1/40份', '第2/40份']);
  give(batches, 1);
  platform.answer('tms/correct/GetMyCorrectList', {
    data: { items: [item('1', '1', { correctNum: 39, blurNum: 1 })] },
  });
  await batches.fill();
  expect(batches.isOver.value).toBe(true);
  scope.stop();
});

it("overwrites the teacher's own score, whichever of the earlier replies were lost", async () => {
  signIn();
  const marks = createMarks(() => {});
  const score = (given: number) => marks.score(sheet(6).answers[0]!, given);
  // The first score arrives, the second doesn't, and the third overwrites the first.
  await expect(score(4)).rejects.toMatchObject({ kind: 'transport' });
  await expect(score(3)).rejects.toMatchObject({ kind: 'transport' });
  let held = 4;
  platform.answer('tms/correct/submitScore', ({ params }) => {
    if (params.status !== '2') return Object.assign({ status: 1 }, { score: held });
    held = Number(params.score);
    if (held === 2) throw new Error('offline');
    return {};
  });
  await expect(score(2)).rejects.toMatchObject({ kind: 'transport' });
  expect([await score(1), held]).toEqual([undefined, 1]);
});

it('sends the previous status of an answer, and keeps the score of a faster colleague', async () => {
  signIn();
  const before: Stage[] = [];
  const marks = createMarks((stage) => before.push(stage));
  const answer = sheet(5).answers[0]!;
  platform.answer('tms/correct/markAsBlur');
  platform.answer('tms/correct/submitScore', Object.assign({ status: 1 }, { score: 3 }));
  await marks.aside(answer);
  expect(await marks.score(answer, 4)).toBe(3);
  platform.answer('tms/correct/submitScore');
  expect(await marks.score(answer, 2)).toBeUndefined();
  expect(
    platform.calls.filter(({ route }) => /submitScore/.test(route)).map(({ params }) => Number(params.status)),
  ).toEqual([Stage.aside, Stage.scored]);
  expect(before).toEqual([Stage.open, Stage.aside, Stage.scored]);
});

it("scores a set-aside answer as such, even if the list doesn't flag it", async () => {
  signIn();
  platform.answer('tms/correct/getBlurList', {
    data: { list: [[{ aexid: 5, exerciseItemID: '1/1', answer: ['答'], score: 4 }]] },
  });
  platform.answer('tms/correct/submitScore');
  const scope = effectScope();
  const { loadAside, aside, marks } = scope.run(() => useMarking(1))!;
  await loadAside();
  await marks.score(aside.value[0]!.answers[0]!, 4);
  expect(platform.calls.find(({ route }) => /submitScore/.test(route))!.params.status).toBe(String(Stage.aside));
  scope.stop();
});

it('ignores a late reply for an item that the teacher has left', async () => {
  signIn();
  const arrive: (() => void)[] = [];
  platform.answer(
    'tms/correct/getAlreadyCorrectList',
    ({ params: { exerciseItemID } }) =>
      new Promise((resolve) => {
        arrive.push(() =>
          resolve({ data: { list: [[{ aexid: exerciseItemID, exerciseItemID, answer: ['答'], score: 4 }]] } }),
        );
      }),
  );
  const scope = effectScope();
  const { begin, loadScored, scored } = scope.run(() => useMarking(1))!;
  begin(item('1'));
  const first = loadScored();
  await vi.waitFor(() => expect(arrive).toHaveLength(1));
  begin(item('2'));
  const second = loadScored();
  await vi.waitFor(() => expect(arrive).toHaveLength(2));
  arrive[1]!();
  await second;
  arrive[0]!();
  await first;
  expect(scored.value.map(({ answers }) => answers[0]!.id)).toEqual(['2/1']);
  scope.stop();
});
