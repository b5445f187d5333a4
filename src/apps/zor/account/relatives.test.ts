import { expect, it } from 'vitest';
import { useUser } from '@/core/session';
import { platform } from '../../../../tests/platform';
import { relate } from './relatives';

it('a child that an earlier try has bound unheard is there, and no longer refused', async () => {
  useUser().loginEnd({ ssk: 'own', data: { uid: 1, utype: 3 } });
  await expect(relate('xiaoming', '')).rejects.toThrow('网络');
  platform.answer('selvo/user/relate', { status: 4, msg: '该孩子已经与您关联' });
  platform.answer('tsapi/user/signinBySsk', { data: { uid: 1, utype: 3, children: [{ id: 2, account: 'xiaoming' }] } });
  await relate('xiaoming', '');
  expect(useUser().info?.children).toMatchObject([{ uid: 2 }]);
});
