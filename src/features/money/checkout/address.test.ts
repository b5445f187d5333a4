import { expect, it } from 'vitest';
import { useUser } from '@/core/session';
import { platform } from '../../../../tests/platform';
import { saveAddress, usePostAddress } from './address';

it('sends a changed address back with what only the platform knows of it', async () => {
  await useUser().loginEnd({ ssk: 'parent', data: { uid: 1, postAddress: [{ id: 5, receiveUser: '林晓梅', isDefault: 1 }] } });
  platform.answer('selvo/user/addPost', ({ params }) => ({ data: params }));
  await saveAddress({ ...usePostAddress().value!, receiveUser: '陈宇航' });
  expect(platform.calls.at(-1)!.params).toMatchObject({ id: '5', receiveUser: '陈宇航', isDefault: '1' });
  expect(usePostAddress().value).toMatchObject({ receiveUser: '陈宇航', isDefault: '1' });
});
