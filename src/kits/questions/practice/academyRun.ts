import type { HostName } from '@/core/config/hosts';
import { useNavigation, type Link } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { dataOf, id, listOf, maybe, maybeId, recordsOf, shape } from '@/core/requests';
import { pupil } from '@/kits/pupil';
import { readQuestion } from '@/kits/questions/question/readQuestion';
import type { ExerciseSet } from './exerciseSet';
import type { Run, RunEntry } from './run';
import { writeAnswer, type WritePieces } from './writeAnswer';

/** Where a kind of practice finds its exercises. */
export interface ExerciseRoutes {
  host?: HostName;
  /** Gives an exercise with the pupil's answer. */
  answered: string;
  /** Gives one that is still to be answered. */
  fresh: string;
}

/** A kind of practice, as a row of an app's table. */
export interface PracticeKind extends ExerciseRoutes {
  title: (set: ExerciseSet) => string;
  submit: string;
  /** Where answers go elsewhere than the exercises come from. */
  submitHost?: HostName;
  button: string;
  /** What follows the last exercise; nothing where there is no next one. */
  next: (set: ExerciseSet) => Link | undefined | Promise<Link>;
}

export const receipt = shape({ aqid: maybeId, answer: recordsOf(id) });
export const answeredReply = shape({ exercise: maybe((value: unknown) => value as object) });
export const freshReply = shape({ exercises: listOf((value: unknown) => value as object | undefined) });

export async function loadExercise({ host, answered, fresh }: ExerciseRoutes, { examID }: ExerciseSet, { eid, aqid }: RunEntry) {
  const record = aqid
    ? dataOf(answeredReply, await pupil.request.jsonp(answered, { _host: host, aqid })).exercise
    : dataOf(freshReply, await pupil.request.jsonp(fresh, { _host: host, examID, id: eid })).exercises[0];
  const question = record && readQuestion(record);
  // Not every app is told the answers' own ids.
  if (aqid && question?.items.every(({ isAnswered }) => !isAnswered)) for (const item of question.items) item.isAnswered = true;
  return question;
}

/** What a practice does in another way; `writePieces` says how its written answers travel. */
export type OwnRun = Partial<Run> & { writePieces?: WritePieces };

export const favourExercise = ({ eid }: RunEntry, isFavorite: boolean) =>
  pupil.request.jsonp('study/exerFavorite', { eid, action: isFavorite ? 1 : 2 });

/** A run of the academy platform. `own` is what this practice does in another way. */
export function academyRun(kind: PracticeKind, set: ExerciseSet, { writePieces, ...own }: OwnRun = {}): Run {
  const { request } = pupil;
  return {
    key: [kind.submit, set.aeid ?? set.wrongID ?? set.examID].join('/'),
    title: kind.title(set),
    entries: set.situation,
    load: (entry) => loadExercise(kind, set, entry),
    send: async (answer) =>
      dataOf(receipt, await request.post(kind.submit, { _host: kind.submitHost ?? kind.host, data: [writeAnswer(set, answer, writePieces)] })),
    appraise: (appraisal) => request.post('assess/selfAppraise', { ...appraisal }),
    favour: favourExercise,
    end: {
      name: kind.button,
      async open() {
        const next = await kind.next(set);
        // The report takes the player's place: one step back leads to where the practice was begun.
        return next ? useNavigation().open(next, { replace: true }) : usePrompt().showTip('没有下一题');
      },
    },
    ...own,
  };
}
