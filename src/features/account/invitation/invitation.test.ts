import { expect, it } from 'vitest';
import { appConf } from '@/core/config/appConf';
import { platform } from '../../../../tests/platform';
import { getShare } from './api';
import { invitationOptions } from './options';

const link = 'https://academy.test/?r=share&uid=9';

it.each([
  ['encoded', encodeURIComponent(link), '林晓梅', true, `${link}&from=app&account=${encodeURIComponent('林晓梅')}`],
  [
    'that is not encoded and contains a percent sign',
    `${link}&rate=5%`,
    '林晓梅',
    true,
    `${link}&rate=5%&from=app&account=${encodeURIComponent('林晓梅')}`,
  ],
  [
    'with a long inviter name, which is shortened',
    link,
    '欧阳林晓梅女士',
    true,
    `${link}&from=app&account=${encodeURIComponent('欧阳林')}...`,
  ],
  ["without the inviter's name", link, '林晓梅', false, `${link}&from=app`],
])('builds an invitation link: %s', async (_what, inviteUrl, name, byName, wanted) => {
  invitationOptions.choose({ byName });
  appConf.packageName = 'app';
  platform.answer('selvo/user/myShare', { data: { inviteUrl, name } });
  expect((await getShare()).inviteUrl).toBe(wanted);
});
