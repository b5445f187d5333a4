import { useParams, useScreenNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { showFailure, type ID } from '@/core/requests';
import type { Item } from '@/kits/questions/question/question';
import { getAnswers, type TestAnswers } from './api';
import { testAnswersOptions, type PaperParams, type SelfScore } from './options';

type Entry = TestAnswers['exercises'][number]['examItemMap'][number];

export const waitsForScore = ({ hasSelfScore }: Entry) => hasSelfScore === 1;

/** Returns a score of 0 for every answer that still needs self-scoring. */
const withoutScore = (entries: Entry[]): SelfScore[] =>
  entries
    .filter(waitsForScore)
    .flatMap(({ answerExercises }) =>
      answerExercises.flatMap(({ aexid }) => (aexid === undefined ? [] : [{ aexid, myscore: 0 }])),
    );

/**
 * Returns functions that send the pupil's self-scores for written answers. They open the next screen
 * once all answers are scored. Returns undefined if the app has no self-scoring.
 */
export function useSelfScoring({ selfScoring } = testAnswersOptions.chosen) {
  const paper: PaperParams = useParams<keyof PaperParams>();
  const { showTip, loading } = usePrompt();
  const { replaceScreen } = useScreenNavigation();
  if (!selfScoring) return undefined;
  const { send, next } = selfScoring;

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

  return {
    async give(item: Item, score: number) {
      try {
        await loading.during(send([{ aexid: item.answerID!, myscore: score }], paper));
        item.scores.self = score;
        await finish();
      } catch (error) {
        showFailure(error);
      }
    },

    async skip(entries: Entry[], examID?: ID) {
      const scores = withoutScore(entries);
      const scored = { ...paper, examID: examID === undefined ? paper.examID : String(examID) };
      if (scores.length) {
        await loading.during(send(scores, scored));
        showTip('自评分成功！');
      }
      await leadOn(scored);
    },
  };
}
