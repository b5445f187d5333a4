import type { Screens } from '@/core/navigation';
import { classTestsOptions, type ClassTestsOptions } from './options';

const states = { 'main.correctRecord': '/correctRecord?uid' } as const;

const screens: Screens<typeof states> = { 'main.correctRecord': () => import('./ClassTestsScreen.vue') };

export function classTests(options: Partial<ClassTestsOptions> = {}) {
  classTestsOptions.choose({ ...classTestsOptions.chosen, ...options });
  return { states, screens };
}
