import { useParams, useScreenNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { RequestFailure, sameId, showFailure, type ID } from '@/core/requests';
import { beginVisit } from '@/kits/questions/answering/beginVisit';
import type { Item } from '@/kits/questions/question/question';
import { getAnswers, type TestAnswers } from './api';
import { testAnswersOptions, type PaperParams } from './options';
import { isUnscored } from './scoreOf';

type Entry = TestAnswers['exercises'][number]['examItemMap'][number];

export const waitsForScore = ({ hasSelfScore }: Entry) => hasSelfScore === 1;

/**
 * Returns functions that send the pupil's self-scores for written answers. They open the next screen
 * once all answers are scored. Returns undefined if the app has no self-scoring.
 */
export function useSelfScoring({ selfScoring, loadQuestion } = testAnswersOptions.chosen) {
  const paper: PaperParams = useParams<keyof PaperParams>();
  const { showTip, loading } = usePrompt();
  const { replaceScreen } = useScreenNavigation();
  if (!selfScoring) return undefined;
  const { send, next } = selfScoring;
  const { inTurn } = beginVisit(`selfScoring/${paper.aeid}`);

  const leadOn = (scored = paper) =>
    replaceScreen(next(scored), [
      'main.stuTestSelf',
      'main.stuTestResults',
      'main.unitTestSelf',
      'main.unitTestResults',
    ]);

  async function finish() {
    const answers = await getAnswers(paper.aeid);
    const isWaiting = answers?.exercises.some(({ examItemMap }) => examItemMap.some(waitsForScore));
    showTip(isWaiting ? '自评分成功！' : '自评分完成！');
    if (!isWaiting) await leadOn();
  }

  /**
   * Returns the ids of a question's answers that still need self-scoring. If it has several, loads the question to find
   * them, because `hasSelfScore` is 1 until all of them are scored.
   */
  async function unscoredAnswers({ answerExercises, answerQuestionID: aqid, exerciseID: id }: Entry, examID?: ID) {
    const ids = answerExercises.flatMap(({ aexid }) => aexid ?? []);
    if (ids.length < 2) return ids;
    const question = await loadQuestion({ aqid, id, examID });
    if (!question) throw new RequestFailure('reply', { msg: '题目加载失败' });
    return question.items.filter(isUnscored).flatMap(({ answerID }) => ids.filter((aexid) => sameId(aexid, answerID)));
  }

  /** Gives 0 to every answer that still needs self-scoring. Sends nothing if one of the questions can't be loaded. */
  async function giveZero(entries: Entry[], scored: PaperParams) {
    const waiting = await loading.toOpen(
      Promise.all(entries.filter(waitsForScore).map((entry) => unscoredAnswers(entry, scored.examID))),
    );
    const scores = waiting.flat().map((aexid) => ({ aexid, myscore: 0 }));
    if (scores.length) await loading.during(send(scores, scored));
  }

  return {
    /** Resolves once no score is being sent any more. */
    settled: () => inTurn(async () => {}),

    async give(item: Item, score: number) {
      try {
        await loading.during(inTurn(() => send([{ aexid: item.answerID!, myscore: score }], paper)));
        item.scores.self = score;
        await finish();
      } catch (error) {
        showFailure(error);
      }
    },

    async skip(entries: Entry[], examID?: ID) {
      const scored = { ...paper, examID: examID === undefined ? paper.examID : String(examID) };
      if (entries.some(waitsForScore)) {
        await giveZero(entries, scored);
        showTip('自评分成功！');
      }
      await leadOn(scored);
    },
  };
}
