import type { Screens } from '@/core/navigation';
import { invitationOptions, type InvitationOptions } from './options';

const states = {
  'main.invite': '/invite',
  'main.inviteIntro': '/inviteIntro',
  'main.inviteNum': '/inviteNum?type',
} as const;

const screens: Screens<typeof states> = {
  'main.invite': () => import('./InviteScreen.vue'),
  'main.inviteIntro': () => import('./RewardRulesScreen.vue'),
  'main.inviteNum': () => import('./InvitedScreen.vue'),
};

/** Feature for inviting others with a personal link, and the rewards for it. */
export function invitation(options: InvitationOptions = {}) {
  invitationOptions.choose(options);
  return { states, screens };
}
