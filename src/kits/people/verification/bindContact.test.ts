import { expect, it } from 'vitest';
import { useUser } from '@/core/session';
import { platform } from '../../../../tests/platform';
import { bindContact } from './bindContact';
import { ContactKind } from './contacts';

const taken = { status: 4, msg: '该账号已被其他用户绑定' };
const lost = '网络';

it.each<[string, object | undefined, object | undefined, string]>([
  ['is bound although the reply was lost', undefined, { phone: '13900139000' }, 'bound'],
  ['is bound if a retry is rejected because the first attempt arrived', taken, { phone: '13900139000' }, 'bound'],
  ['that belongs to another user is rejected', taken, { phone: '13800138000' }, taken.msg],
  [
    'with a wrong SMS code reports that error, even if reloading the account fails',
    { status: 1, msg: '验证码错误' },
    undefined,
    '验证码错误',
  ],
  ['is not bound without a network', undefined, undefined, lost],
])('a phone number %s', async (_what, reply, child, outcome) => {
  useUser().loginEnd({ ssk: 'parent', data: { uid: 1, children: [{ uid: 2 }] } });
  if (reply) platform.answer('parents/user/bindAccount', reply);
  if (child) platform.answer('parents/user/signinBySsk', { data: { uid: 1, children: [{ uid: 2, ...child }] } });
  const binding = bindContact(
    { account: '13900139000', type: ContactKind.phone, code: '246810' },
    () => useUser().info?.children[0],
  );
  expect(
    await binding.then(
      () => 'bound',
      ({ msg }) => msg,
    ),
  ).toContain(outcome);
});
