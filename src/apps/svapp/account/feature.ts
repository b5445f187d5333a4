import { link, type Link, type Screens } from '@/core/navigation';
import { useUser } from '@/core/session';
import { profile } from '@/features/account/profile/feature';
import { ContactKind } from '@/kits/people/verification/contacts';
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
  'main.exerfeedback': '/exerfeedback?contentID',
} as const;

const feedbackForm = () => import('./FeedbackScreen.vue');
const addressForm = () => import('./AddressScreen.vue');

const screens: Screens<typeof states> = {
  ...shared.screens,
  'main.address': () => import('./AddressListScreen.vue'),
  'main.addAddress': addressForm,
  'main.alterAddress': addressForm,
  'main.feedback': feedbackForm,
  'main.exerfeedback': feedbackForm,
};

const steps: Record<string, Link> = {
  '/alterGrade': link('main.mineInfo'),
  '/getArea': link('main.mineInfo'),
  '/bindPhone': link('main.setEmailOrPhone', { type: ContactKind.phone }),
  '/bindEmail': link('main.setEmailOrPhone', { type: ContactKind.email }),
};

/** The pupil's profile, postal addresses and feedback. */
export const account = { states, screens, steps };
