import { expect, it } from 'vitest';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import { tellFreeDays } from './newAccount';

it.each([
  ['seven days', { status: 1, expire: 7 * 86_400_000 }, ['恭喜，您已获得Querlo·赢7天课程体验资格，\n快来体验吧！']],
  ['none left', { status: 1, expire: -1 }, []],
  ['no plan', { status: 0, expire: 7 * 86_400_000 }, []],
])('tells a new account about its free trial days: %s', (_name, { status, expire }, told) => {
  const systime = Date.now() + 86_400_000;
  void tellFreeDays(
    useUser().loginEnd({ systime, data: { uid: 1, utype: 1, vip: { status, expire: systime + expire } } }),
  );
  expect(usePrompt().dialogs.map(({ body }) => body)).toEqual(told);
});
