import { link, type Link, type Screens } from '@/core/navigation';
import type { AccountInfo } from '@/core/session';

const states = { 'main.accountCheckout': '/accountCheckout' } as const;

const screens: Screens<typeof states> = { 'main.accountCheckout': () => import('./AccountCheckScreen.vue') };

/** A parent's account needs a name and a child before it is of use. */
export const accountCheck = { states, screens };

export const parentPlace = ({ name, children = [] }: Partial<AccountInfo>): Link =>
  link(name && children.length ? 'main.home' : 'main.accountCheckout');
