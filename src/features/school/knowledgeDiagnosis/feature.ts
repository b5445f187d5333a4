import { featureOptions } from '@/core/featureOptions';
import type { Screens } from '@/core/navigation';

const states = { 'main.knowledgeDiagnosis': '/knowledgeDiagnosis?classID&id&uid&from&sceneID' } as const;

const screens: Screens<typeof states> = { 'main.knowledgeDiagnosis': () => import('./DiagnosisScreen.vue') };

interface DiagnosisOptions {
  /** Returns true if the signed-in user may write the teacher's comment. */
  writesWords?: () => boolean;
}

export const diagnosisOptions = featureOptions<DiagnosisOptions>();

export function knowledgeDiagnosis(options: DiagnosisOptions = {}) {
  diagnosisOptions.choose(options);
  return { states, screens };
}
