import { expect, it } from 'vitest';
import { homeworkDetail } from '@/features/school/homework/detail';
import { ResourceKind } from '@/kits/resources/resourceKind';
import { homeworkWork } from './homework';

const lesson = ResourceKind.lecture;

it.each([
  ['a paper that was handed in', { resourceType: ResourceKind.paper }, [true]],
  ['a watched lesson, whose paper is still to be answered', { resourceType: lesson, aeid: 0 }, [true, false]],
  ['a lesson and its paper, which was handed in', { resourceType: lesson, aeid: 7 }, [true, true]],
])('shows as done: %s', (_what, item, done) => {
  const { detail } = homeworkDetail({ detail: { items: [{ examID: 5, status: 1, ...item }] } });
  expect(homeworkWork.itemGroups!(detail!)[0]!.items.map(({ status }) => status)).toEqual(done);
});
