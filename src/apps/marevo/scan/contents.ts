import { id, shape, text, type Clean } from '@/core/requests';
import { untilSignOut } from '@/core/storage';
import type { ScannedTest } from '@/kits/resources/scannedContent';

const scannedPaper = 135;

/** Returns the Pluvo state for a scanned test: answering, self-scoring or the report, depending on its progress. */
export function testTarget({ examID, hasRecord }: ScannedTest): [state: string, params: Record<string, unknown>] {
  const { answerExamID, status, needToSelf } = hasRecord ?? {};
  if (!answerExamID || status !== 1) return ['main.do', { examID, sceneID: scannedPaper, type: 'parent' }];
  return needToSelf === 1
    ? ['main.stuTestSelf', { aeid: answerExamID, view: 'answer' }]
    : ['main.scanReport', { answerExamID, type: 'parent' }];
}

/** Reply to scanning a binding QR code: the account that the code belongs to, and a hint to show. */
export const bindingOffer = shape({
  scanTip: text,
  userInfo: shape({ uid: id, name: text, account: text, portraits: text }),
});

/** Hands the scanned account to the screen that asks whether to bind it. */
export const scannedAccount = untilSignOut<Clean<typeof bindingOffer>>();
