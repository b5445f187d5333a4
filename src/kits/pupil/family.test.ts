import { createPinia, setActivePinia } from 'pinia';
import { nextTick } from 'vue';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { useUser } from '@/core/session';
import { lokiService } from '@/core/storage';
import { fakeNavigation } from '../../../tests/fakeNavigation';
import { platform } from '../../../tests/platform';
import { useFamily } from './family';
import { requestPV } from './pupil';

const children = [
  { uid: 1, ssk: 'a' },
  { uid: 2, ssk: 'b', bvinfo: { uid: 20 } },
  { uid: 3, ssk: 'c' },
];
const signIn = (list: object[] = children) =>
  useUser().loginEnd({ ssk: 'parent', data: { uid: 9, children: structuredClone(list) } });

let family: ReturnType<typeof useFamily>;

beforeEach(() => {
  signIn();
  family = useFamily();
});

describe('the selected child', () => {
  it.each<[string, () => unknown, number | undefined]>([
    ['is the first child by default', () => {}, 1],
    ['is found by a uid given as text', () => family.selectChildByUid('2'), 2],
    ['is found by classroom uid', () => family.selectChildByBVUid(20), 2],
    ['is the first child if no uid matches', () => family.selectChildByUid(7), 1],
    [
      'survives the next sign-in',
      () => {
        family.selectChildByUid(3);
        signIn(children.slice(1));
      },
      3,
    ],
    [
      'falls back to the first child if it is no longer in the account',
      () => {
        family.selectChildByUid(3);
        signIn(children.slice(0, 2));
      },
      1,
    ],
    ['is undefined if there are no children', () => signIn([]), undefined],
  ])('%s', (_what, act, uid) => {
    act();
    expect(family.childS?.uid).toBe(uid);
  });

  it('is the same object as its entry in `children`', () => {
    family.selectChildByUid(2);
    signIn();
    family.children[1]!.name = 'renamed';
    expect(family.childS?.name).toBe('renamed');
  });

  it('stays the same when a browser tab reloads, although another tab has selected a different one', async () => {
    family.selectChildByUid(2);
    await nextTick();
    lokiService.setKey('user', { ...useUser().user, childS: children[2] });
    setActivePinia(createPinia());
    expect(useFamily().childS?.uid).toBe(2);
    // A new tab starts with the child that was selected last.
    window.sessionStorage.clear();
    setActivePinia(createPinia());
    expect(useFamily().childS?.uid).toBe(3);
  });

  it.each([
    [1, 2],
    [2, 1],
    [3, 2],
  ])('is child 2 at first; after child %i is unbound, it is child %i', async (gone, uid) => {
    platform.answer('selvo/user/unrelate');
    family.selectChildByUid(2);
    await family.unrelateChild(gone);
    expect(family.childS?.uid).toBe(uid);
  });

  it('provides the session for academy requests, and the parent does if there is no child', async () => {
    platform.answer('selvo/a/b');
    family.selectChildByUid(2);
    await requestPV.jsonp('a/b');
    signIn([]);
    await requestPV.post('a/b');
    expect(platform.calls.map(({ params }) => params.ssk)).toEqual(['b', 'parent']);
  });

  it('may be missing: if the parent then loses the session, the sign-in opens', async () => {
    const go = fakeNavigation();
    signIn([]);
    platform.answer('selvo/a/b', { status: 401 });
    void requestPV.jsonp('a/b');
    await vi.waitFor(() => expect(go).toHaveBeenCalledWith('single.login', { reLogin: true }, { replace: true }));
  });
});

describe('binding a child', () => {
  const before = [...children, { uid: 6, account: 'xiaogang' }];
  const bound = { uid: 4, account: 'xiaoming', phone: '13900139000' };
  const another = { uid: 5, account: 'xiaohong' };
  const refused = { status: 4, msg: '该孩子已经与您关联' };

  it.each<[string, string, object | undefined, object[] | undefined, unknown]>([
    ['succeeds', 'xiaoming', { data: bound }, [bound], 4],
    ['succeeds although the reply is lost', 'xiaoming', undefined, [bound], 4],
    ['succeeds if a retry is rejected because the first attempt arrived', '13900139000', refused, [bound], 4],
    ['twice', 'xiaogang', refused, [], '该孩子已经与您关联'],
    [
      'fails if the reply is lost and only a different child was bound meanwhile',
      'xiaoming',
      undefined,
      [another],
      '网络',
    ],
    ['reports the rejection if the family cannot be reloaded', 'xiaoming', refused, undefined, refused.msg],
  ])('%s', async (_what, account, reply, come, outcome) => {
    signIn(before);
    if (reply) platform.answer('selvo/user/relate', reply);
    if (come) platform.answer('parents/user/signinBySsk', { data: { uid: 9, children: [...before, ...come] } });
    const told = await family.relateChild({ account, pwd: '' }).then(
      () => family.childS?.uid,
      ({ msg }) => msg,
    );
    expect(told).toEqual(typeof outcome === 'string' ? expect.stringContaining(outcome) : outcome);
    expect(platform.routes()).toEqual(['selvo/user/relate', 'parents/user/signinBySsk']);
  });
});
