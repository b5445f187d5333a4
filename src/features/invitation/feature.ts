import type { Screens } from '@/core/navigation';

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

/** Inviting others with a link of one's own, and what it earns. Any app takes it into its list of features. */
export const invitation = { states, screens };
