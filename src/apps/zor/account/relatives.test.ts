import { expect, it } from 'vitest';
import { setAppProfile, useAppProfile } from '@/core/profile';
import { useUser } from '@/core/session';
import { platform } from '../../../../tests/platform';
import { pupil } from '../pupil';
import { relate } from './relatives';

const refused = { status: 4, msg: '已经与您关联' };

it('succeeds on a retry if an earlier try bound the child but its reply was lost', async () => {
  useUser().loginEnd({ ssk: 'own', data: { uid: 1, utype: 3 } });
  await expect(relate('xiaoming', '')).rejects.toThrow('网络');
  platform.answer('selvo/user/relate', refused);
  platform.answer('tsapi/user/signinBySsk', { data: { uid: 1, utype: 3, children: [{ id: 2, account: 'xiaoming' }] } });
  await relate('xiaoming', '');
  expect(useUser().info?.children).toMatchObject([{ uid: 2 }]);
});

it('recognises the newly bound parent after a lost reply, even if the school lists parents by name only', async () => {
  setAppProfile({ ...useAppProfile(), pupil });
  const account = { data: { uid: 1, utype: 1, bvssk: 'classroom', parents: [{ name: '林晓梅' }] } };
  useUser().loginEnd({ ssk: 'own', ...account });
  platform.answer('tsapi/user/signinBySsk', account);
  platform.answer('dsapi/system/getRelevance', { data: [{ name: '林晓梅' }] });
  await expect(relate('13800138002', '')).rejects.toThrow('网络');
  platform.answer('selvo/user/relate', refused);
  platform.answer('dsapi/system/getRelevance', { data: [{ name: '林晓梅' }, { name: '郑海峰' }] });
  await relate('13800138002', '');
  expect(useUser().info?.parents).toHaveLength(2);
});
