/*
 * Binds one route, with five query parameters, to a screen whose code is imported when called.
 */
import type { Screens } from '@/core/navigation';

const states = { 'main.knowledgeDiagnosis': '/knowledgeDiagnosis?classID&id&uid&from&sceneID' } as const;

const screens: Screens<typeof states> = { 'main.knowledgeDiagnosis': () => import('./DiagnosisScreen.vue') };

export const knowledgeDiagnosis = { states, screens };
