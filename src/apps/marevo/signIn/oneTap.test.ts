import { expect, it, vi } from 'vitest';
import { effectScope } from 'vue';
import { appConf } from '@/core/config/appConf';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import { fakeDevice } from '../../../../tests/fakeDevice';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { platform } from '../../../../tests/platform';
import { toWithoutPsw, useOneTap } from './oneTap';

const verify = vi.fn();
const enter = (others = {}) =>
  fakeDevice({ 'yjyzPlugin.init': () => {}, 'yjyzPlugin.preVerify': () => {}, 'yjyzPlugin.verify': verify, ...others });

it('one-tap sign-in is offered only if the platform allows it and the carrier knows the number', async () => {
  appConf.oneTap = { appKey: 'k', appSecret: 's' };
  const offered = () => effectScope().run(useOneTap)!;
  enter();
  const isOffered = offered();
  expect(isOffered.value).toBe(false);
  platform.answer('parents/user/login', { ssk: 'device', ...{ loginMode: [0, 4] } });
  await useUser().deviceLogin();
  await vi.waitFor(() => expect(isOffered.value).toBe(true));

  enter({
    'yjyzPlugin.preVerify': () => {
      throw 'no SIM card';
    },
  });
  const other = offered();
  await new Promise((resolve) => setTimeout(resolve));
  expect(other.value).toBe(false);
});

it.each([
  ['Android', { seqId: 'a', operator: 'CM', tag: 'b' }],
  ['iPhone', { operatorToken: 'a', operatorType: 'CM', token: 'b' }],
])("signs in with the carrier's token on %s", async (agent, tokens) => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(agent);
  const go = fakeNavigation();
  enter();
  verify.mockReturnValue(JSON.stringify(tokens));
  platform.answer('parents/user/SecVerifyLogin', { ssk: 'parent', data: { uid: 9 } });
  await toWithoutPsw();
  expect(platform.calls[0]!.params).toMatchObject({ opToken: 'a', operator: 'CM', token: 'b', type: '1' });
  expect(go.mock.calls[0]?.[0]).toBe('main.home');
});

it("shows the hotline after too many tries, and the plugin's message when it fails", async () => {
  enter();
  appConf.serviceHotline = '400';
  verify.mockReturnValue('{}');
  platform.answer('parents/user/SecVerifyLogin', { status: 74, msg: 'often' });
  await toWithoutPsw();
  expect(usePrompt().dialogs[0]!.body).toMatch(/请联系平台客服400$/);
  for (const error of ['已取消', '', { code: 3 }]) {
    verify.mockImplementation(() => {
      throw error;
    });
    await toWithoutPsw();
  }
  expect(usePrompt().tips.map(({ text }) => text)).toEqual(['已取消']);
});
