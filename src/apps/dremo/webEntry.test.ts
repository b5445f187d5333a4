import { expect, it, vi } from 'vitest';
import { fakeNavigation } from '../../../tests/fakeNavigation';
import { useNavigation } from '@/core/navigation';
import { useUser } from '@/core/session';
import { enterMain } from './webEntry';

it("redirects users of the messaging app to the platform's sign-in, only once", () => {
  const go = fakeNavigation();
  Object.assign(useNavigation(), {
    router: { currentRoute: { value: { name: 'main.studentReport', query: { title: '报告' } } } },
  });
  const replace = vi.spyOn(location, 'replace').mockImplementation(() => {});
  const agent = vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Android');
  enterMain();
  agent.mockReturnValue('Android MicroMessenger');
  expect([go.mock.calls.length, replace.mock.calls.length]).toEqual([1, 0]);

  enterMain();
  enterMain();
  expect([go.mock.calls.length, replace.mock.calls.length]).toEqual([2, 1]);
  const data = new URL(String(replace.mock.calls[0]![0])).searchParams.get('data')!;
  expect(JSON.parse(decodeURIComponent(atob(data)))).toEqual({ state: 'main.studentReport', param: { title: '报告' } });

  useUser().loginEnd({ data: { uid: 1, utype: 1 } });
  expect(enterMain()).toBe(true);
});
