import type { Screens } from '@/core/navigation';

const states = { 'main.coupon': '/coupon' } as const;

const screens: Screens<typeof states> = { 'main.coupon': () => import('./CouponScreen.vue') };

/** Feature for the screen that shows a pupil's coupon for the app's course. */
export const coupon = { states, screens, uncached: ['main.coupon'] };
