import { link, type Link } from '@/core/navigation';
import type { ID } from '@/core/requests';
import { scannedPaper } from './api';

interface ScannedTest {
  examID: ID;
  hasRecord?: { answerExamID?: ID; status: number; needToSelf: number | boolean };
}

/** Returns the link for a scanned paper: its answer sheet, its self-scoring or its report. */
export function placeOf({ examID, hasRecord }: ScannedTest): Link {
  const { answerExamID, status, needToSelf } = hasRecord ?? {};
  if (!answerExamID || status !== 1) return link('main.do', { examID, sceneID: scannedPaper });
  return Number(needToSelf) === 1
    ? link('main.stuTestSelf', { aeid: answerExamID, sceneID: scannedPaper })
    : link('main.scanReport', { answerExamID });
}
