import { expect, it, vi } from 'vitest';
import { nextTick, ref } from 'vue';
import { requestP } from '@/core/requests';
import { CodeScene } from '@/kits/people/verification/sendCode';
import { Entry, usePhoneFlow } from './phoneFlow';

const { signIn, register, verify } = CodeScene;

it.each([
  ['sign-in of an unknown number', Entry.signIn, 0, signIn, 11, register],
  ['registration of a known number', Entry.register, 1, register, 4, signIn],
  ['WeChat account, known number', Entry.weChat, 1, signIn, 5, signIn],
  ['WeChat account, new number', Entry.weChat, 0, register, 5, register],
  ['WeChat account, number registered meanwhile', Entry.weChat, 0, register, 4, signIn],
  ["verifying the parent's own phone", Entry.verify, 1, verify, 4, verify],
])('%s', async (_what, entry, isExists, first, refusal, second) => {
  vi.spyOn(requestP, 'jsonp').mockResolvedValue({ data: { isExists } });
  const flow = usePhoneFlow(entry, ref('13800138000'));
  expect(await flow.scene()).toBe(first);
  flow.follow(refusal);
  expect(await flow.scene()).toBe(second);
});

it('checks again whether the number is registered after it has changed', async () => {
  vi.spyOn(requestP, 'jsonp').mockResolvedValue({ data: { isExists: 0 } });
  const phone = ref('13800138000');
  const flow = usePhoneFlow(Entry.weChat, phone);
  await flow.scene();
  flow.follow(4);
  phone.value = '13900139000';
  await nextTick();
  expect(await flow.scene()).toBe(register);
});
