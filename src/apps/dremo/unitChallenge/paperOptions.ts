import { link } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { maybeId, requestSV, shape, type ID } from '@/core/requests';
import { readPaper, type Paper } from '@/features/academy/answerSheet/paper';
import type { PaperOptions } from '@/features/academy/answerSheet/paperOptions';
import { startPass } from '../textbookCourse/api';
import { unitChallenge } from '../textbookCourse/passes';
import { openedUnit } from './openedUnit';

const attempt = shape({ teachCourseRecordID: maybeId });

const showRules = ({ questions, spend }: Paper) =>
  void usePrompt().alert({
    title: '单元大闯关',
    body: `共${questions.length}题，限时${Math.round(spend / 60)}分钟。\n得分率达到60%即可获得星星，达到95%得五颗星。\n中途离开，答案会保留在本机。`,
    ok: '开始闯关',
  });

/** Returns the answer sheet's options for the timed paper at the end of a chapter. */
export function unitOptions(tagID: ID): PaperOptions {
  let teachCourseRecordID: ID | undefined;
  const left = (minutes: number) => `本次单元测评还剩余${minutes}分钟，`;
  const isOpen = '经系统检测，您尚有题目未完成，您确定要放弃他们吗？';
  return {
    key: `unit/${tagID}`,
    async load() {
      const handed = openedUnit.value;
      openedUnit.value = undefined;
      // Use the paper that the previous screen handed over. After a page reload there is none,
      // so request it again: the server returns the attempt in progress.
      const reply = handed ?? (await startPass(unitChallenge(tagID)));
      ({ teachCourseRecordID } = attempt(reply.data));
      const paper = readPaper(reply);
      if (paper && handed && !paper.used) showRules(paper);
      return paper;
    },
    get fields() {
      return { sceneID: '', teachCourseRecordID };
    },
    send: (data) => requestSV.post('passer/SaveAnswers', { _host: 'SVWEB_HOST', data }),
    countsDown: true,
    check: ({ isComplete, minutesLeft }) => ({
      body: left(minutesLeft) + (isComplete ? '确认所有题目都回答完毕，并进行检查了吗？' : isOpen),
      ok: '确定交卷',
      cancel: '继续做题',
    }),
    leave: {
      ask: ({ isComplete, minutesLeft }) => ({
        body: left(minutesLeft) + (isComplete ? '您还没有交卷，确定要退出吗？' : isOpen),
        ok: '退出',
        cancel: '继续做题',
      }),
    },
    handedIn: ({ aeid, needsScore }) =>
      needsScore
        ? link('main.unitTestSelf', { aeid, teachCourseRecordID })
        : link('main.unitReport', { answerExamID: aeid }),
  };
}
