import type { Screens } from '@/core/navigation';

const states = { 'main.coupon': '/coupon' } as const;

const screens: Screens<typeof states> = { 'main.coupon': () => import('./CouponScreen.vue') };

/** A pupil's coupon for the course that the app sells. */
export const coupon = { states, screens, uncached: ['main.coupon'] };
