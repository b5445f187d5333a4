import { link, useNavigation, useScreenNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { RequestFailure, sameId, showFailure, type ID } from '@/core/requests';
import { getPracticeResult, getTestMastery, Grasp, practisedPoint, type TestPoint } from './api';
import { testReportsOptions } from './options';

/** Reply status that means the pupil has not practised this knowledge point yet. */
const notPractised = 23;

const textOf = (id?: ID) => (id === undefined ? undefined : String(id));

/** Loads the point again, because it may have been practised since the list was loaded. */
const presentOf = async (shown: TestPoint, answerExamID?: ID) =>
  (await getTestMastery(answerExamID))?.tags.find(({ tagID }) => sameId(tagID, shown.tagID)) ?? shown;

async function nextFor(shown: TestPoint, answerExamID?: ID) {
  const { sheet, scoring } = testReportsOptions.chosen.practice!;
  const { tagID, needToSelf } = shown.graspStatus === Grasp.mastered ? shown : await presentOf(shown, answerExamID);
  try {
    const found = await getPracticeResult(answerExamID, tagID);
    if (!found || !needToSelf) return link('main.tagReport', { answerExamID, tagID });
    return scoring({
      aeid: textOf(found.answerExamID),
      type: 'tag',
      tagID: textOf(tagID),
      pAeid: textOf(found.point.pAeid ?? answerExamID),
    });
  } catch (error) {
    if (!(error instanceof RequestFailure) || error.status !== notPractised) throw error;
    const point = practisedPoint(error.reply);
    return sheet({ pAeid: textOf(point.pAeid ?? answerExamID), tagID: textOf(point.tagID ?? tagID) });
  }
}

/** Returns a function that opens the next screen for a weak knowledge point: its practice, its self-scoring or its report. */
export function useOpenPoint(answerExamID?: ID) {
  const { isHere } = useScreenNavigation();
  return async (point: TestPoint) => {
    try {
      const next = await usePrompt().loading.toOpen(nextFor(point, answerExamID));
      if (isHere()) await useNavigation().open(next);
    } catch (error) {
      showFailure(error);
    }
  };
}
