import { beforeEach, describe, expect, it, vi } from 'vitest';
import { appConf } from '../config/appConf';
import { on } from '../events';
import { requestP, type ReplyEnvelope } from '../requests';
import { enterClassroom, loadClassroomAccount, needActivate } from './classroomAccount';
import { useUser } from './user';

const children = [
  { uid: 1, ssk: 'a', bvinfo: { uid: 10 } },
  { uid: 2, ssk: 'b', bvinfo: { uid: 20, ssk: 'bb', host: 'https://west.test/' } },
  { uid: 3, ssk: 'c' },
];
const east = { uid: 10, ssk: 'aa', host: 'https://east.test', activeStatus: 0 };

let answer: (data?: object) => void;

beforeEach(() => {
  useUser().loginEnd({ data: { uid: 9, children: structuredClone(children) } });
  vi.spyOn(requestP, 'jsonp').mockImplementation(() => new Promise((resolve) => {
    answer = (data) => resolve({ data } as ReplyEnvelope);
  }));
});

describe('the classroom server', () => {
  it('is the selected child\'s, once the account is there', async () => {
    const announced = vi.fn();
    on('changeHost', announced);
    const ready = enterClassroom();
    expect(announced).not.toHaveBeenCalled();
    answer(east);
    expect(await ready).toMatchObject(east);
    expect(appConf.BV_HOST).toBe('https://east.test/index.php?r=dsapi/');
    expect(announced).toHaveBeenCalledOnce();
  });

  it('stays the second child\'s when the first one\'s account comes late', async () => {
    const first = enterClassroom();
    useUser().selectChildByUid(2);
    await enterClassroom();
    answer(east);
    await expect(first).rejects.toMatchObject({ kind: 'silent' });
    expect(appConf.domain).toBe('https://west.test');
    expect(useUser().children.map(({ bvinfo }) => bvinfo?.ssk)).toEqual(['aa', 'bb', undefined]);
  });

  it.each([
    ['an account without uid', 1, { ssk: 'x', host: 'https://x.test' }, { status: 424, msg: '孩子信息获取失败,请联系客服人员' }],
    ['no account any more', 1, undefined, { status: 424 }],
    ['a child without one', 3, undefined, { kind: 'silent' }],
  ])('cannot be used with %s', async (_what, uid, data, failure) => {
    useUser().selectChildByUid(uid);
    const { domain } = appConf;
    const ready = enterClassroom();
    answer?.(data);
    await expect(ready).rejects.toMatchObject(failure);
    expect(appConf.domain).toBe(domain);
    expect(useUser().children[0]!.bvinfo).toEqual({ uid: 10 });
  });
});

it('an account reaches the child also when a sign-in has renewed its record, and never another parent', async () => {
  const load = loadClassroomAccount(useUser().childS!);
  useUser().loginEnd({ data: { uid: 9, children: structuredClone(children) } });
  answer({ ...east, isNeedActive: 0 });
  await load;
  expect(useUser().childS!.bvinfo).toMatchObject({ ssk: 'aa', activeStatus: 1 });
  expect(needActivate(useUser().childS!)).toBe(false);

  const late = loadClassroomAccount(useUser().childS!);
  useUser().loginEnd({ data: { uid: 8, children: [{ uid: 5 }] } });
  answer(east);
  expect(await late).toBeUndefined();
});
