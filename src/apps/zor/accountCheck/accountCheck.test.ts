import { expect, it, vi } from 'vitest';
import { useUser } from '@/core/session';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import AccountCheckScreen from './AccountCheckScreen.vue';
import { bindChild } from './bindChild';
import SchoolCheckScreen from './SchoolCheckScreen.vue';

it('binds no child and sets no name if another user has signed in meanwhile', async () => {
  const go = fakeNavigation();
  useUser().loginEnd({ ssk: 'own', data: { uid: 1, utype: 3 } });
  const { type, submit } = openScreen(AccountCheckScreen);
  const reloaded = vi.fn(() => {
    useUser().loginEnd({ ssk: 'other', data: { uid: 2, utype: 3, name: '李强' } });
    return { data: { uid: 1, utype: 3 } };
  });
  platform.answer('tsapi/user/signinBySsk', reloaded);
  type('name', '王芳');
  type('child', 'xiaoming');
  submit();
  await vi.waitFor(() => expect(reloaded).toHaveBeenCalled());
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(platform.routes()).toEqual([expect.stringContaining('signinBySsk')]);
  expect(go).not.toHaveBeenCalled();
  expect(useUser().info?.name).toBe('李强');
});

it("opens home if the bound child has a school, even if the platform refuses the parent's name", async () => {
  const go = fakeNavigation();
  useUser().loginEnd({ ssk: 'own', data: { uid: 1, utype: 3 } });
  platform.answer('tsapi/user/signinBySsk', { data: { uid: 1, utype: 3 } });
  platform.answer('tsapi/user/verifyBinding', { data: { uid: 10, schoolID: 701, schoolTypeID: 2 } });
  platform.answer('tsapi/user/setNick', { status: 1, msg: '昵称格式不正确' });
  const { type, submit } = openScreen(AccountCheckScreen);
  type('name', '古丽·买买提');
  type('child', 'xiaoming');
  submit();
  await vi.waitFor(() => expect(go).toHaveBeenCalled());
  expect(go.mock.calls[0]![0]).toBe('main.home');
});

it('creates only one child account when the first reply is lost', async () => {
  useUser().loginEnd({ ssk: 'own', data: { uid: 1, utype: 3 } });
  const children: object[] = [];
  let isOffline = false;
  const answer = (data: object) => {
    if (isOffline) throw new Error('offline');
    return { data };
  };
  platform.answer('tsapi/user/signinBySsk', () => answer({ uid: 1, utype: 3, children }));
  platform.answer('tsapi/user/verifyBinding', () => {
    children.push({ uid: 10 + children.length });
    isOffline = true;
    return answer({});
  });
  await expect(bindChild('', '')).rejects.toThrow();
  isOffline = false;
  await bindChild('', '');
  expect(children).toHaveLength(1);
  expect(useUser().info?.children).toMatchObject(children);
});

it('binds the entered child even if an earlier try has already created another child account', async () => {
  useUser().loginEnd({ ssk: 'own', data: { uid: 1, utype: 3 } });
  platform.answer('tsapi/user/signinBySsk', { data: { uid: 1, utype: 3, children: [{ uid: 10, account: 'made' }] } });
  platform.answer('tsapi/user/verifyBinding', { data: { uid: 11, account: 'xiaoming' } });
  await bindChild('xiaoming', '');
  expect(useUser().info?.children).toMatchObject([{ uid: 10 }, { uid: 11 }]);
});

it('saves the school that a parent enters to the first child, not to the parent', async () => {
  const go = fakeNavigation();
  const children = [{ uid: 10, schoolID: 701, schoolTypeID: 2 }, { uid: 11 }];
  useUser().loginEnd({ ssk: 'own', data: { uid: 1, utype: 3, name: '王芳', children } });
  platform.answer('tsapi/user/Perfect');
  openScreen(SchoolCheckScreen).submit();
  await vi.waitFor(() => expect(go).toHaveBeenCalled());
  expect(platform.calls).toMatchObject([{ params: { 'data[schoolID]': '701', 'data[childUID]': '10' } }]);
});
