import { expect, it } from 'vitest';
import { useUser } from '@/core/session';
import { platform } from '../../../../tests/platform';
import { saveAddress, usePostAddress } from './address';

it('sends a changed address back with the fields that only the platform uses', async () => {
  await useUser().loginEnd({ ssk: 'parent', data: { uid: 1, postAddress: [{ id: 5, receiveUser: '林晓梅', isDefault: 1 }] } });
  platform.answer('selvo/user/addPost', ({ params }) => ({ data: params }));
  await saveAddress({ ...usePostAddress().value!, receiveUser: '陈宇航' });
  expect(platform.calls.at(-1)!.params).toMatchObject({ id: '5', receiveUser: '陈宇航', isDefault: '1' });
  expect(usePostAddress().value).toMatchObject({ receiveUser: '陈宇航', isDefault: '1' });
});

it('a first address that is corrected after a lost reply replaces the one that arrived', async () => {
  const sent = { receiveUser: '林晓梅', phone: '13800138000', areaName: '', address: '青禾路 8 号' };
  const arrived: object[] = [];
  useUser().loginEnd({ ssk: 'parent', data: { uid: 1 } });
  platform.answer('parents/user/signinBySsk', () => ({ data: { uid: 1, postAddress: arrived } }));
  await expect(saveAddress(sent)).rejects.toThrow();
  arrived.push({ id: 5, ...sent });
  platform.answer('selvo/user/addPost', ({ params }) => ({ data: params }));
  await saveAddress({ ...sent, address: '青禾路 18 号' });
  expect(platform.calls.at(-1)!.params.id).toBe('5');
  expect(useUser().info?.postAddress).toMatchObject([{ id: '5', address: '青禾路 18 号' }]);
});
