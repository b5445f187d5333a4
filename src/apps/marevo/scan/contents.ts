import { id, shape, text, type Clean } from '@/core/requests';
import { handOver } from '@/core/storage';
import type { ScannedTest } from '@/kits/resources/scannedContent';

const scannedPaper = 135;

/** Where a test opens in the course app: to be answered, to be scored by oneself, or its report. */
export function testTarget({ examID, hasRecord }: ScannedTest): [state: string, params: Record<string, unknown>] {
  const { answerExamID, status, needToSelf } = hasRecord ?? {};
  if (!answerExamID || status !== 1) return ['main.do', { examID, sceneID: scannedPaper, type: 'parent' }];
  return needToSelf === 1
    ? ['main.stuTestSelf', { aeid: answerExamID, view: 'answer' }]
    : ['main.scanReport', { answerExamID, type: 'parent' }];
}

/** The account behind a binding code, and what the platform says of it. */
export const bindingOffer = shape({ scanTip: text, userInfo: shape({ uid: id, name: text, account: text, portraits: text }) });

/** For the screen that asks whether to bind it. */
export const scannedAccount = handOver<Clean<typeof bindingOffer>>();
