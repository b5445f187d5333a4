import type { Screens } from '@/core/navigation';

const states = {
  'main.account': '/account',
  'main.accountDetail': '/accountDetail',
  'main.accountDetailCon': '/accountDetailCon?id',
  'main.accountRecord': '/accountRecord',
  'main.withdraw': '/withdraw?money',
  'main.withdrawRecord': '/withdrawRecord',
  'main.withdrawMethod': '/withdrawMethod',
  'main.addWithdrawMethod': '/addWithdrawMethod?type',
} as const;

const screens: Screens<typeof states> = {
  'main.account': () => import('./WalletScreen.vue'),
  'main.accountDetail': () => import('./ChangeListScreen.vue'),
  'main.accountDetailCon': () => import('./ChangeScreen.vue'),
  'main.accountRecord': () => import('./RewardListScreen.vue'),
  'main.withdraw': () => import('./WithdrawScreen.vue'),
  'main.withdrawRecord': () => import('./WithdrawalListScreen.vue'),
  'main.withdrawMethod': () => import('./BalanceScreen.vue'),
  'main.addWithdrawMethod': () => import('./NewAccountScreen.vue'),
};

/** Feature for an account's earnings and their withdrawal. Any app can add it to its features. */
export const wallet = { states, screens, uncached: ['main.account'] };
