/*
 * Checks how homework is put into a request and recognised again after a lost reply, and how the
 * resources for it are found and selected. The sending tests read the flattened form fields that
 * the fake platform recorded. The last two tests exercise the sources and the selection, which
 * supply the tasks.
 */
import { beforeEach, expect, it } from 'vitest';
import { useAppProfile } from '@/core/profile';
import { useUser } from '@/core/session';
import { platform } from '../../../../../tests/platform';
import { pupil } from '../../pupil';
import type { TeachingResource } from '../resources/api';
import { selectionOf } from '../resources/selection';
import { homeworkSources } from '../resources/sources';
import { assign, assignOnce, Part } from './api';

beforeEach(() => {
  useAppProfile().pupil = pupil;
  useUser().loginEnd({ ssk: 'account', data: { uid: 1, utype: 2, bvssk: 'room' } });
});

it('publishes tasks in the order in which they were chosen, named for the day', async () => {
  platform.answer('teachingV3/homework/assign');
  const lecture = { id: 5, type: 26, title: '三角形的边' };
  // Months count from 0, so this is 5 March 2024, a Tuesday. With a duration of 3, the due time is
  // 3 × 86,400,000 = 259,200,000 ms later.
  const now = new Date(2024, 2, 5, 9).getTime();
  await assign(
    {
      tasks: [
        { resource: lecture, part: Part.preview },
        { resource: lecture, part: Part.afterClass },
      ],
      notes: { [Part.preview]: '先看 a<b' },
      classIDs: [301],
      groupIDs: [3021],
      duration: 3,
    },
    802,
    now,
  );
  const { params } = platform.calls.at(-1)!;
  expect(params).toMatchObject({
    'data[name]': '3月5日星期二作业',
    'data[date]': String(now + 259_200_000),
    'data[tagid]': '802',
    'data[descriptionPreview]': '先看 a&lt;b',
    'data[class][]': '301',
    'data[group][]': '3021',
    'data[worklist][0][type]': '1',
    'data[worklist][0][resourceType]': '26',
    'data[worklist][0][contentID]': '5',
    'data[worklist][0][name]': '三角形的边',
    'data[worklist][1][type]': '0',
  });
  // `notes` has no after-class entry, so `assign` leaves the field out instead of sending it
  // empty.
  expect(params).not.toHaveProperty('data[description]');
});

// The homework is due in 24 hours, but the colleague's in 25 (90,000,000 ms). The names are equal,
// so the due time alone tells them apart.
it.each([
  ['arrived', (sent: Record<string, string>) => Number(sent['data[date]'])],
  ['did not, although a colleague assigned homework with the same name', () => Date.now() + 90_000_000],
])('after a lost reply, checks whether the homework arrived: it %s', async (how, endOf) => {
  const record = { id: 1, title: '一次函数', date: Date.now() };
  platform.answer('teachingV3/homework/list', { data: { list: [record] } });
  // The list changes before the error is thrown, as if the server had stored the homework and then
  // the reply was lost. A listing made before the send shows just the old record.
  platform.answer('teachingV3/homework/assign', ({ params }) => {
    platform.answer('teachingV3/homework/list', {
      data: { list: [{ id: 2, title: params['data[name]'], date: endOf(params) }, record] },
    });
    throw Object.assign(new Error('lost'), { httpStatus: 0 });
  });
  const given = assignOnce(
    {},
    { tasks: [], notes: {}, classIDs: [301], groupIDs: [], duration: 1 },
    { id: 802, subjectID: 2 },
  );
  await (how === 'arrived'
    ? expect(given).resolves.toBeUndefined()
    : expect(given).rejects.toMatchObject({ kind: 'transport' }));
  expect(platform.calls.at(-1)!.params).toMatchObject({ classID: '301', subjectID: '2' });
});

it('tags a resource with the chapter that it was found under', async () => {
  for (const route of ['recommend', 'getMyResource'])
    platform.answer(`dsapi/resource/${route}`, { data: { list: [{ id: 5 }] } });
  const [recommended, uploaded] = homeworkSources(80201);
  const find = async (source = recommended!, isOfChapter = true) =>
    (await source.load({ type: 26, isOfChapter }, 0, 10))[0];
  // The reply holds nothing but the id; the type comes from the query and the tag from the chapter
  // given to `homeworkSources`.
  expect(await find()).toEqual({ id: 5, type: 26, tagID: 80201 });
  expect(await find(uploaded)).toHaveProperty('tagID', 80201);
  expect(await find(uploaded, false)).not.toHaveProperty('tagID');
});

it('distinguishes resources of different kinds that have the same id', () => {
  const [lecture, paper] = [
    { id: 5, type: 26 },
    { id: 5, type: 7 },
  ];
  const selection = selectionOf<TeachingResource>([lecture]);
  expect(selection.has(paper)).toBe(false);
  selection.toggle(paper);
  // Ids and types given as strings match the numeric ones, so this removes the lecture and leaves
  // the paper.
  selection.toggle({ id: '5', type: '26' });
  expect(selection.items).toEqual([paper]);
});
