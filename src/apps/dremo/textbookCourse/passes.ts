import { useNavigation, type GoOptions } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { maybeId, number, shape, type Clean, type ID } from '@/core/requests';
import { setOf, type ExerciseSet } from '@/kits/questions/practice/exerciseSet';
import { findFirstEid } from '@/kits/questions/practice/findFirstEid';
import { openedUnit } from '../unitChallenge/openedUnit';
import { startPass, type PassReport, type PassRequest, type PassTip } from './api';

const ofPass = shape({ spend: number, teachCourseRecordID: maybeId });

/** The exercises of a pass; `spend` is what they have taken so far, in milliseconds. */
export type PassSet = ExerciseSet & Clean<typeof ofPass>;

export const passSetOf = (data: unknown): PassSet => ({ ...setOf(data), ...ofPass(data) });

export const unitChallenge = (tagID: ID): PassRequest => ({ difficulty: 0, pointID: 0, tagID, type: 3 });

type Next = PassReport['nextPass'];

/** The unit challenge follows a chapter's last point. */
export const passAfter = ({ nextDifficulty, nextPointID, nextTagID, nextType }: Next, chapterTag: ID = nextTagID): PassRequest => (nextDifficulty > 0
  ? { difficulty: nextDifficulty, pointID: nextPointID, tagID: nextTagID, type: nextType }
  : unitChallenge(chapterTag));

/** What follows a pass: the next one, or the same again until it is won. */
export const passFollowing = (tip: PassTip, request: PassRequest) => (tip.isPass === 1 ? passAfter(tip) : request);

/** From a pass or its report say `{ replace: true }`: a step back then leads to the chapter. */
export async function openPass(request: PassRequest, how?: GoOptions) {
  const navigation = useNavigation();
  const { go, current: screen } = navigation;
  const reply = await usePrompt().loading.during(startPass(request));
  // Whoever has left meanwhile stays where they are.
  if (navigation.current !== screen) return undefined;
  if (!request.difficulty) {
    openedUnit.value = reply;
    return go('main.unitAnswerDo', { tagID: request.tagID }, how);
  }
  const set = passSetOf(reply.data);
  return go('main.teaExercises', {
    data: JSON.stringify({ ...set, tagID: set.tagID ?? request.tagID }), index: findFirstEid(set.situation) ?? 0, infoData: JSON.stringify(request),
  }, how);
}

/** By the best score rate of the unit challenge, in percent. */
export const unitStars = (rate: number) => [60, 65, 75, 85, 95].filter((least) => rate >= least).length;
