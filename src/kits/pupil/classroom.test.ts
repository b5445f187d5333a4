import { beforeEach, describe, expect, it } from 'vitest';
import { appConf } from '@/core/config/appConf';
import { setNavigation, type Navigation } from '@/core/navigation';
import type { ReplyEnvelope } from '@/core/requests';
import { useUser } from '@/core/session';
import { serviceManager } from '@/core/storage';
import { platform } from '../../../tests/platform';
import { classroomOf, getClassroom, loadClassroomAccount } from './classroom';
import { useFamily } from './family';

const children = [
  { uid: 1, ssk: 'a', bvinfo: { uid: 10 } },
  { uid: 2, ssk: 'b', bvinfo: { uid: 20, ssk: 'bb', host: 'https://west.test/' } },
  { uid: 3, ssk: 'c' },
];
const east = { uid: 10, ssk: 'aa', host: 'https://east.test', activeStatus: 0 };
const accountRoute = 'parents/user/GetBvUserInfoBySSK';

let answer: (reply: ReplyEnvelope) => void;
const signIn = () => useUser().loginEnd({ ssk: 'parent', data: { uid: 9, children: structuredClone(children) } });

beforeEach(() => {
  signIn();
  platform.answer(accountRoute, () => new Promise((resolve) => (answer = resolve)));
  platform.answer('dsapi/a/b');
  setNavigation({ state: { name: 'main.home' } } as Navigation);
});

const settle = () => new Promise((resolve) => setTimeout(resolve));

describe('a classroom', () => {
  it('uses the server and session of its own child, even after another child is selected', async () => {
    const [first, second] = useFamily().children;
    const entered = classroomOf(first);
    await settle();
    answer({ data: east });
    const classrooms = [await entered, await classroomOf(second)];
    useFamily().selectChildByUid(3);
    for (const { request } of classrooms) await request.jsonp('a/b');
    expect(platform.calls.slice(1).map(({ host, params }) => [host, params.ssk])).toEqual([
      ['https://east.test', 'aa'],
      ['https://west.test', 'bb'],
    ]);
  });

  it('uses the default server if the school names none, and takes the school stage from the classroom account', async () => {
    const entered = classroomOf({ uid: 1, ssk: 'a', schoolTypeID: 1, bvinfo: { uid: 10 } as never });
    await settle();
    answer({ data: { ...east, host: '', schoolTypeID: 2 } });
    const { request, schoolTypeID } = await entered;
    await request.jsonp('a/b');
    expect([platform.calls.at(-1)!.host, schoolTypeID]).toEqual([appConf.domain, 2]);
  });

  it("of a child that is not selected does not sign the parent out when the child's session expires", async () => {
    const { request } = await classroomOf(useFamily().children[1]);
    platform.answer('dsapi/a/b', { status: 401 });
    await expect(request.jsonp('a/b')).rejects.toMatchObject({ kind: 'silent' });
    expect(useUser().user.ssk).toBe('parent');
  });

  it('continues with the new session after another sign-in, e.g. after a long absence', async () => {
    const entered = classroomOf(useFamily().children[0]);
    await settle();
    answer({ data: east });
    const { request, session } = await entered;
    signIn();
    const called = Promise.all([session(), request.jsonp('a/b')]);
    await settle();
    answer({ data: { ...east, ssk: 'new' } });
    expect((await called)[0]).toBe('new');
    expect(platform.calls.map(({ params }) => params.ssk)).toEqual(['a', 'a', 'new']);

    signIn();
    platform.answer(accountRoute, {});
    await expect(request.jsonp('a/b')).rejects.toMatchObject({ status: 424 });
  });

  it('is requested again after a lost session, because the earlier request never settles', async () => {
    void getClassroom();
    await settle();
    serviceManager.clearCache();
    signIn();
    const entered = getClassroom();
    await settle();
    answer({ data: east });
    await entered;
    expect(platform.calls).toHaveLength(2);
  });

  it('cannot be entered if another child is selected while it loads', async () => {
    const entered = getClassroom();
    await settle();
    useFamily().selectChildByUid(2);
    answer({ data: east });
    await expect(entered).rejects.toMatchObject({ kind: 'silent' });
    expect(useFamily().children.map(({ bvinfo }) => bvinfo?.ssk)).toEqual(['aa', 'bb', undefined]);
  });

  it.each([
    ['an account that has no uid', { ssk: 'x', host: 'https://x.test' }],
    ['an account that no longer exists', undefined],
  ])('cannot be entered with %s', async (_what, data) => {
    const entered = getClassroom();
    await settle();
    answer({ data });
    await expect(entered).rejects.toMatchObject({ status: 424, msg: '孩子信息获取失败,请联系客服人员' });
  });

  it('rejects silently for a child without a classroom account', async () => {
    await expect(classroomOf(useFamily().children[2])).rejects.toMatchObject({ kind: 'silent' });
    expect(platform.calls).toEqual([]);
  });
});

it('a classroom account that loads during a new sign-in is stored on the child', async () => {
  const load = loadClassroomAccount(useFamily().childS!);
  await settle();
  signIn();
  answer({ data: { ...east, isNeedActive: 0 } });
  await load;
  expect(useFamily().childS!.bvinfo).toMatchObject({ ssk: 'aa', activeStatus: 1 });
});
