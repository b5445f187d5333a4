import { expect, it } from 'vitest';
import { useUser } from '@/core/session';
import { platform } from '../../../../tests/platform';
import { addressKeeper } from './address';

it('edits an address that was added despite a lost reply, instead of adding a duplicate', async () => {
  const first = { id: 4, receiveUser: '陈宇航', phone: '13800138000', areaName: '', address: '学校' };
  const arrived: object[] = [first];
  const account = () => ({ data: { uid: 1, postAddress: arrived } });
  useUser().loginEnd({ ssk: 'pupil', ...account() });
  platform.answer('selvo/user/signinBySsk', account);
  const keep = addressKeeper();
  const home = { ...first, id: undefined, address: '青禾路 8 号' };
  await expect(keep(home)).rejects.toThrow();
  // The first try has arrived (id 6), and another phone has added an address too (id 5).
  arrived.push({ ...first, id: 5, address: '外婆家' }, { ...home, id: 6 });
  for (const address of ['青禾路 1 号', '青禾路 18 号']) {
    await expect(keep({ ...home, address })).rejects.toThrow();
  }
  platform.answer('selvo/user/editPost', ({ params }) => ({ data: params }));
  await keep({ ...home, address: '青禾路 18 号' });
  expect(platform.routes().filter((route) => route.endsWith('addPost'))).toHaveLength(1);
  expect(useUser().info?.postAddress.map(({ address }) => address)).toEqual(['学校', '外婆家', '青禾路 18 号']);
});
