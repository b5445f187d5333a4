import { expect, it } from 'vitest';
import { useUser } from '@/core/session';
import { platform } from '../../../../tests/platform';
import { saveAddress, usePostAddress } from './address';

it('preserves fields that the app does not use when it saves a changed postal address', async () => {
  await useUser().loginEnd({
    ssk: 'parent',
    data: { uid: 1, postAddress: [{ id: 5, receiveUser: '林晓梅', isDefault: 1 }] },
  });
  platform.answer('selvo/user/addPost', ({ params }) => ({ data: params }));
  await saveAddress({ ...usePostAddress().value!, receiveUser: '陈宇航' });
  expect(platform.calls.at(-1)!.params).toMatchObject({ id: '5', receiveUser: '陈宇航', isDefault: '1' });
  expect(usePostAddress().value).toMatchObject({ receiveUser: '陈宇航', isDefault: '1' });
});

it('updates the first postal address instead of adding a second if the reply to adding it was lost', async () => {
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
