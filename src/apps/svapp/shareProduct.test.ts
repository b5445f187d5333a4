import { expect, it } from 'vitest';
import { appConf } from '@/core/config/appConf';
import { useUser } from '@/core/session';
import { callsOf, fakeDevice } from '../../../tests/fakeDevice';
import { shareProduct } from './shareProduct';

it('shares a text with the practice name, the rate and a link to the report', () => {
  appConf.academySite = 'academy.test';
  const device = fakeDevice({ 'SharePlugin.share': () => {} });
  useUser().loginEnd({ data: { id: 7 } });
  shareProduct(3, 88, 75);
  expect(callsOf(device, 'SharePlugin.share')[0]![0]).toBe(
    '我在SelvoQuerlo客户端完成一次考点强化测试，正确率75%。更多精彩尽在SelvoQuerlo。 https://academy.test/share/?type=3&value=88&reportid=7',
  );
});
