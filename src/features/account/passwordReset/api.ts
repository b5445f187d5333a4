import { requestSV } from '@/core/requests';
import { md5 } from '@/core/text/crypto';
import { accountType } from '@/kits/people/verification/sendCode';
import { passwordResetOptions } from './options';

interface ProvenAccount {
  account: string;
  /** The verification code sent to the account. */
  code: string;
}

const call = (route: string, { account, code }: ProvenAccount, more = {}) =>
  requestSV.jsonp(route, {
    _host: passwordResetOptions.chosen.host,
    account,
    code,
    type: accountType(account),
    ...more,
  });

export const proveAccount = (proven: ProvenAccount) => call('user/checkCode', proven);
export const resetPassword = (proven: ProvenAccount, password: string) =>
  call(passwordResetOptions.chosen.route, proven, { newpwd: md5(password) });
