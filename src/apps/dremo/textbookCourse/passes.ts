import { useNavigation, type GoOptions } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { maybeId, number, shape, type Clean, type ID } from '@/core/requests';
import { readExerciseSet, type ExerciseSet } from '@/kits/questions/practice/exerciseSet';
import { findFirstEid } from '@/kits/questions/practice/findFirstEid';
import { openedUnit } from '../unitChallenge/openedUnit';
import { startPass, type PassReport, type PassRequest, type PassTip } from './api';

const ofPass = shape({ spend: number, teachCourseRecordID: maybeId });

/**
 * The exercises of a "pass", which covers one knowledge point at one difficulty
 * level. `spend` is the time used so far, in milliseconds.
 */
export type PassSet = ExerciseSet & Clean<typeof ofPass>;

export const passSetOf = (data: unknown): PassSet => ({ ...readExerciseSet(data), ...ofPass(data) });

export const unitChallenge = (tagID: ID): PassRequest => ({ difficulty: 0, pointID: 0, tagID, type: 3 });

type Next = PassReport['nextPass'];

/** Returns the request for the next pass. After a chapter's last knowledge point, that is the chapter's final test (`unitChallenge`). */
export const passAfter = (
  { nextDifficulty, nextPointID, nextTagID, nextType }: Next,
  chapterTag: ID = nextTagID,
): PassRequest =>
  nextDifficulty > 0
    ? { difficulty: nextDifficulty, pointID: nextPointID, tagID: nextTagID, type: nextType }
    : unitChallenge(chapterTag);

/** Returns the next pass if this one was won, else the same one again. */
export const passFollowing = (tip: PassTip, request: PassRequest) => (tip.isPass === 1 ? passAfter(tip) : request);

/** Starts a pass. When called from a pass or its report, give `{ replace: true }`, so that going back returns to the chapter. */
export async function openPass(request: PassRequest, how?: GoOptions) {
  const navigation = useNavigation();
  const { go, current: screen } = navigation;
  const reply = await usePrompt().loading.toOpen(startPass(request));
  // Don't navigate if the pupil has left the screen meanwhile.
  if (navigation.current !== screen) return undefined;
  if (!request.difficulty) {
    openedUnit.value = reply;
    return go('main.unitAnswerDo', { tagID: request.tagID }, how);
  }
  const set = passSetOf(reply.data);
  return go(
    'main.teaExercises',
    {
      data: JSON.stringify({ ...set, tagID: set.tagID ?? request.tagID }),
      index: findFirstEid(set.situation) ?? 0,
      infoData: JSON.stringify(request),
    },
    how,
  );
}

/** Returns the stars (0 to 5) for a unit challenge's best score rate, given in percent. */
export const unitStars = (rate: number) => [60, 65, 75, 85, 95].filter((least) => rate >= least).length;
