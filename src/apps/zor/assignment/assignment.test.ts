import { expect, it } from 'vitest';
import { useProfile } from '@/core/profile';
import { useUser } from '@/core/session';
import { platform } from '../../../../tests/platform';
import { pupil } from '../pupil';
import type { TeachingResource } from '../resources/api';
import { selectionOf } from '../resources/selection';
import { assign, Part } from './api';

it('publishes tasks in the order in which they were chosen, named for the day', async () => {
  useProfile().pupil = pupil;
  useUser().loginEnd({ ssk: 'account', data: { uid: 1, utype: 2, bvssk: 'room' } });
  platform.answer('teachingV3/homework/assign');
  const lecture = { id: 5, type: 26, title: '三角形的边' };
  const now = new Date(2024, 2, 5, 9).getTime();
  await assign({
    tasks: [{ resource: lecture, part: Part.preview }, { resource: lecture, part: Part.afterClass }],
    notes: { [Part.preview]: '先看一遍' }, classIDs: [301], groupIDs: [3021], duration: 3,
  }, 802, now);
  const { params } = platform.calls.at(-1)!;
  expect(params).toMatchObject({
    'data[name]': '3月5日星期二作业', 'data[date]': String(now + 259_200_000), 'data[tagid]': '802', 'data[descriptionPreview]': '先看一遍',
    'data[class][]': '301', 'data[group][]': '3021',
    'data[worklist][0][type]': '1', 'data[worklist][0][resourceType]': '26', 'data[worklist][0][contentID]': '5', 'data[worklist][0][name]': '三角形的边',
    'data[worklist][1][type]': '0',
  });
  expect(params).not.toHaveProperty('data[description]');
});

it('tells resources of different kinds apart, whose numbers repeat', () => {
  const [lecture, paper] = [{ id: 5, type: 26 }, { id: 5, type: 7 }];
  const selection = selectionOf<TeachingResource>([lecture]);
  expect(selection.has(paper)).toBe(false);
  selection.toggle(paper);
  selection.toggle({ id: '5', type: '26' });
  expect(selection.items).toEqual([paper]);
});
