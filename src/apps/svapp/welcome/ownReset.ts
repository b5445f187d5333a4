import { link } from '@/core/navigation';
import { usualReset, type PasswordResetOptions } from '@/features/passwordReset/options';
import { passwordRule } from './newAccount';

export const ownReset: PasswordResetOptions = {
  ...usualReset, rule: passwordRule, doneTip: '重设成功', leadsTo: () => link('single.welcomePage'),
};
