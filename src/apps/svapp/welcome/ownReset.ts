import { link } from '@/core/navigation';
import { usualReset, type PasswordResetOptions } from '@/features/account/passwordReset/options';
import { passwordRule } from './newAccount';

const anAccount = '请输入正确的手机或邮箱';

export const ownReset: PasswordResetOptions = {
  ...usualReset,
  title: '找回密码',
  complaints: { missing: anAccount, wrong: anAccount },
  rule: { ...passwordRule, words: { ...passwordRule.words, save: '完成' } },
  doneTip: '重设成功',
  leadsTo: () => link('single.welcomePage'),
};
