import { expect, it, vi } from 'vitest';
import { useUser } from '@/core/session';
import { platform } from '../../../../tests/platform';
import { registerByCode } from './codeSignIn';

vi.mock('@/core/text/crypto', async (original) => ({
  ...(await original<object>()),
  returnRsa: async (text: string) => text,
}));

it('signs in with the same code if an earlier try registered the number but its reply was lost', async () => {
  platform.answer('parents/user/login', { ssk: 'device' });
  platform.answer('parents/user/register', { status: 4, msg: '该手机号已经注册' });
  platform.answer('parents/user/signinByCode', ({ params }) => ({ ssk: 'new', data: { uid: 7, ...params } }));
  await registerByCode('13900139000', '246810');
  expect(useUser().info).toMatchObject({ uid: 7, phone: '13900139000' });
  expect(platform.calls.at(-1)!.params.code).toBe('246810');
});
