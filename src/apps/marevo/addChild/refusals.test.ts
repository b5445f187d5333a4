import { expect, it } from 'vitest';
import { RequestFailure } from '@/core/requests';
import { refusedPassword, refusedRequest } from './refusals';

const child = { stuRealName: '赵一诺', paccount: 'zhao' };

it.each([
  ['bound already', 4, undefined, ['已关联\n（可在当前家长解绑孩子后再关联）', undefined], ['已关联', 'replace']],
  [
    'the child is bound to a parent without phone or e-mail',
    25,
    child,
    ['孩子（赵一诺）已经关联了家长（zhao）, 确定要关联吗？', 'insist'],
    ['孩子（赵一诺）已经关联了家长（zhao）, 确定要关联吗？', 'insist'],
  ],
  [
    'the child is bound to a parent with a phone',
    25,
    { ...child, phone: '138' },
    ['孩子（赵一诺）已经关联了家长（138）, 无法再关联', undefined],
    ['孩子（赵一诺）已经关联了家长（zhao）, 确定要更换关联？', 'replace'],
  ],
  ["no dialog if the reply lacks the child's name", 25, { phone: '138' }, undefined, undefined],
  ['another refusal', 1, undefined, undefined, undefined],
])('%s', (_what, status, data, byPassword, byCode) => {
  const error = new RequestFailure('reply', { status, msg: '已关联', data });
  expect(
    [refusedPassword(error), refusedRequest(error)].map((question) => question && [question.body, question.next]),
  ).toEqual([byPassword, byCode]);
});
