import { link } from '@/core/navigation';
import type { ID } from '@/core/requests';
import { AnswerSceneCode } from '@/kits/questions/answering/submission';
import { titles } from '../papers/reportOf';

/** Returns the link to a chapter test's answer sheet. */
export const chapterSheet = ({
  sync = '1',
  ...test
}: {
  examID?: ID;
  subjectID?: ID;
  sceneID?: ID;
  sync?: string;
  title?: string;
}) => link('main.do', { sceneID: AnswerSceneCode.syncTest, title: titles.chapterTest, ...test, sync });
