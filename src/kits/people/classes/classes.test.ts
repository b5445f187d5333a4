import { beforeEach, expect, it } from 'vitest';
import { useUser } from '@/core/session';
import type { Classroom } from '@/kits/pupil';
import { getMembers, getSubjects } from './classes';
import { contactOf } from './contacts';

const answering = (data: unknown) =>
  ({ schoolTypeID: 2, request: { jsonp: async () => ({ data }) } }) as unknown as Classroom;

beforeEach(() => void useUser().loginEnd({ data: { uid: 1 } }));

it('caches the members of a class and their parents, and keeps them when the next list is empty', async () => {
  const parent = { uid: 8, name: '李妈妈' };
  const members = await getMembers(
    answering({ member: { 5: { uid: '5', name: '李明', type: '1', parent: [parent] } } }),
    301,
  );
  expect(members).toMatchObject([{ uid: '5', type: 1 }]);
  expect(await getMembers(answering(null), 302)).toEqual([]);
  expect([contactOf(5)?.name, contactOf('8')?.name]).toEqual(['李明', '李妈妈']);
});

it.each([
  [
    {
      list: [
        { schoolType: 1, subject: [] },
        { schoolType: '2', subject: [{ id: 4, title: '物理' }] },
      ],
    },
    [{ id: 4, name: '物理' }],
  ],
  [{ list: [{ schoolType: 1 }] }, []],
  [null, []],
])("finds the subjects of the child's school stage in %o", async (data, subjects) => {
  expect(await getSubjects(answering(data))).toEqual(subjects);
});
