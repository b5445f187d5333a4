import type { Screens } from '@/core/navigation';
import { registerSender } from '@/core/outbox';
import type { ScannedAnswers } from './sendCard';

const states = {
  'main.cameraConfig': '/cameraConfig?type',
  'main.iasCorrectCheck': '/iasCorrectCheck',
} as const;

const screens: Screens<typeof states> = {
  'main.cameraConfig': () => import('./ClassChoiceScreen.vue'),
  'main.iasCorrectCheck': () => import('./CheckScreen.vue'),
};

registerSender('scannedCard', async (answers: ScannedAnswers, step) =>
  (await import('./sendCard')).sendCard(answers, step),
);

export const classScan = { states, screens, uncached: ['main.iasCorrectCheck'] };
