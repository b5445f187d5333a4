import { link, type Link, type Screens } from '@/core/navigation';
import { useUser } from '@/core/session';
import { profile } from '@/features/account/profile/feature';
import { nicknameRule } from './nickname';

const shared = profile({
  changesGrade: true,
  nickname: nicknameRule,
  hidesRealName: true,
  provesWhileBinding: true,
  changedTip: '修改成功',
  addresses: (): Link => (useUser().info?.postAddress.length ? link('main.address') : link('main.addAddress')),
});

const states = {
  ...shared.states,
  'main.mineInfo': '/myInfo',
  'main.mineSetting': '/mySetting',
  'main.setName': '/alterNick?type',
  'main.setPwd': '/alterPassword?force',
  'main.school': '/resetSchool?area&areaName',
  'main.address': '/address',
  'main.addAddress': '/addAddress',
  'main.alterAddress': '/alterAddress?id',
  'main.feedback': '/feedback',
} as const;

const addressForm = () => import('./AddressScreen.vue');

const screens: Screens<typeof states> = {
  ...shared.screens,
  'main.address': () => import('./AddressListScreen.vue'),
  'main.addAddress': addressForm,
  'main.alterAddress': addressForm,
  'main.feedback': () => import('./FeedbackScreen.vue'),
};

/** What the account says about the pupil, where parcels go to, and a word to the makers. */
export const account = { states, screens };
