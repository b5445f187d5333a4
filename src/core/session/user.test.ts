import { createPinia, setActivePinia } from 'pinia';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { requestP, requestSV, type ReplyEnvelope } from '../requests';
import { lokiService } from '../storage';
import { sessions } from './sessions';
import { useUser } from './user';

const children = [
  { uid: 1, name: 'a', ssk: 'a' },
  { uid: 2, name: 'b', ssk: 'b', bvinfo: { uid: 20 } },
  { uid: 3, name: 'c', ssk: 'c' },
];
const reply = (list: object[] = children): ReplyEnvelope => ({ status: 0, ssk: 'parent', data: { uid: 9, bvssk: 'bv', children: structuredClone(list) } });

let account: ReturnType<typeof useUser>;

beforeEach(() => {
  account = useUser();
  account.clearCache();
  account.loginEnd(reply());
});

describe('the selected child', () => {
  it.each<[string, () => unknown, number | undefined, number]>([
    ['is the first at first', () => {}, 1, 0],
    ['is found by uid, number or text', () => account.selectChildByUid('2'), 2, 1],
    ['is found by classroom uid', () => account.selectChildByBVUid(20), 2, 1],
    ['is the first when nobody matches', () => account.selectChildByUid(7), 1, 0],
    ['survives the next sign-in', () => {
      account.selectChildByUid(3);
      account.loginEnd(reply(children.slice(1)));
    }, 3, 1],
    ['gives way to the first when it is gone', () => {
      account.selectChildByUid(3);
      account.loginEnd(reply(children.slice(0, 2)));
    }, 1, 0],
    ['is nobody without children', () => account.loginEnd(reply([])), undefined, 0],
  ])('%s', (_what, act, uid, index) => {
    act();
    expect(account.childS?.uid).toBe(uid);
    expect(account.info?.childIndex).toBe(index);
    expect(sessions.child?.uid).toBe(uid);
  });

  it('is an entry of the children, also after a restart', () => {
    account.selectChildByUid(2);
    setActivePinia(createPinia());
    const restarted = useUser();
    restarted.children[1]!.name = 'renamed';
    expect(restarted.childS?.name).toBe('renamed');
    expect(sessions.ssk).toBe('parent');
  });

  it.each([
    [1, 2, 0],
    [2, 1, 0],
    [3, 2, 1],
  ])('after child %i is unbound is child %i', async (gone, uid, index) => {
    vi.spyOn(requestSV, 'jsonp').mockResolvedValue(reply());
    account.selectChildByUid(2);
    await account.unrelateChild(gone);
    expect([account.childS?.uid, account.info?.childIndex]).toEqual([uid, index]);
  });
});

it('refuses a sign-in reply without an account and keeps what it had', () => {
  expect(() => account.loginEnd({ status: 0, data: undefined })).toThrow();
  expect(account.info?.uid).toBe(9);
});

it('tells the platform of a first start and of an upgrade only', async () => {
  const jsonp = vi.spyOn(requestP, 'jsonp').mockResolvedValue({ data: undefined, ssk: 'device' });
  lokiService.setKey('lastDeviceLogin', 0);
  const types = [];
  for (const last of [undefined, undefined, 1]) {
    if (last) lokiService.setKey('lastDeviceLogin', last);
    await account.deviceLogin();
    types.push(jsonp.mock.lastCall![1]!.starttype);
  }
  expect(types).toEqual([1, undefined, 2]);
  expect(sessions.ssk).toBe('device');
});

it('opens each parent\'s own store and closes it at sign-out', () => {
  lokiService.setUserKey('textbook', 'mine');
  account.clearCache();
  expect(lokiService.getUserKey('textbook')).toBeUndefined();
  expect(sessions).toMatchObject({ ssk: '', bvssk: '', account: undefined, child: undefined });
  account.loginEnd({ ...reply(), data: { uid: 10 } });
  expect(lokiService.getUserKey('textbook')).toBeUndefined();
  account.loginEnd(reply());
  expect(lokiService.getUserKey('textbook')).toBe('mine');
});
