import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { effectScope, type EffectScope } from 'vue';
import { usePrompt } from '@/core/prompt';
import { requestP, requestSV, RequestFailure } from '@/core/requests';
import { localStorage } from '@/core/storage';
import { CodeScene, useSendCode, type SendCodeOptions } from './sendCode';

const phone = '13800138000';
let scope: EffectScope;
const jsonp = vi.fn();

const sender = (options: Partial<SendCodeOptions> = {}) =>
  scope.run(() => useSendCode({ account: () => phone, scene: CodeScene.signIn, ...options }))!;

beforeEach(() => {
  vi.useFakeTimers({ now: 1_700_000_000_400 });
  scope = effectScope();
  vi.spyOn(requestSV, 'jsonp').mockImplementation(jsonp);
  jsonp.mockReset().mockResolvedValue({});
});

afterEach(() => {
  scope.stop();
  vi.useRealTimers();
});

it('counts down 60 seconds after sending a code, and sends no other code meanwhile', async () => {
  const control = sender();
  expect(control.label).toBe('获取验证码');
  await control.send();
  expect(control.label).toBe('60秒');
  vi.advanceTimersByTime(59_000);
  expect(control.label).toBe('1秒');
  expect(await control.send()).toBe(false);
  vi.advanceTimersByTime(1000);
  expect(control.label).toBe('重新获取');
  await control.send();
  expect(control.label).toBe('60秒');
  expect(jsonp).toHaveBeenCalledTimes(2);
});

it.each([
  ['49 s ago', -49_000, false],
  ['50 s ago', -50_000, true],
  ['in the future', 60_000, true],
])('a throttled form whose last code for the number was sent %s sends another: %s', async (_when, shift, isSent) => {
  localStorage.set(`${phone}_codeTime`, 1_700_000_000_000 + shift);
  expect(await sender({ throttle: 'tip' }).send()).toBe(isSent);
  expect(await sender().send()).toBe(true);
});

it('opens a device session first, and requests no code if that fails', async () => {
  const deviceLogin = vi
    .spyOn(requestP, 'jsonp')
    .mockRejectedValueOnce(new RequestFailure('transport', { msg: '网络连接失败' }));
  expect(await sender({ signsDeviceIn: true }).send()).toBe(false);
  expect(jsonp).not.toHaveBeenCalled();
  deviceLogin.mockResolvedValueOnce({ data: undefined, ssk: 'device' });
  expect(await sender({ signsDeviceIn: true }).send()).toBe(true);
});

it('shows each server error as configured (dialog, toast or not at all), and allows a retry', async () => {
  const prompt = usePrompt();
  const refuse = (status: number) =>
    jsonp.mockRejectedValueOnce(new RequestFailure('reply', { status, msg: `${status}` }));
  const control = sender({ dialogFor: (status) => status === 73, onRefusal: ({ status }) => status === 4 });
  for (const status of [4, 73, 5]) {
    refuse(status);
    expect(await control.send()).toBe(false);
    expect(control.label).toBe('获取验证码');
  }
  expect(prompt.dialogs.map(({ body }) => body)).toEqual(['73']);
  expect(prompt.tips.map(({ text }) => text)).toEqual(['5']);
  expect(prompt.loadingText).toBe('');
});
