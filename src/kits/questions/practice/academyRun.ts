import type { HostName } from '@/core/config/hosts';
import { useNavigation, type Link } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { dataOf, id, listOf, maybe, maybeId, mapOf, shape } from '@/core/requests';
import { pupil } from '@/kits/pupil';
import { readQuestion } from '@/kits/questions/question/readQuestion';
import type { ExerciseSet } from './exerciseSet';
import type { Run, RunEntry } from './run';
import { writeAnswer, type WritePieces } from './writeAnswer';

/** The routes from which a kind of practice loads its exercises. */
export interface ExerciseRoutes {
  host?: HostName;
  /** Route that returns an exercise with the pupil's answer. */
  answered: string;
  /** Route that returns an unanswered exercise. */
  fresh: string;
}

/** Configuration of one kind of practice. Each app defines the kinds that it offers. */
export interface PracticeKind extends ExerciseRoutes {
  title: (set: ExerciseSet) => string;
  submit: string;
  /** Host for submitting answers, if it differs from `host`. */
  submitHost?: HostName;
  button: string;
  /** Returns the link to open after the last exercise, or undefined if nothing follows. */
  next: (set: ExerciseSet) => Link | undefined | Promise<Link>;
}

export const receipt = shape({ aqid: maybeId, answer: mapOf(id) });
export const answeredReply = shape({ exercise: maybe((value: unknown) => value as object) });
export const freshReply = shape({ exercises: listOf((value: unknown) => value as object | undefined) });

export async function loadExercise(
  { host, answered, fresh }: ExerciseRoutes,
  { examID }: ExerciseSet,
  { eid, aqid }: RunEntry,
) {
  const record = aqid
    ? dataOf(answeredReply, await pupil.request.jsonp(answered, { _host: host, aqid })).exercise
    : dataOf(freshReply, await pupil.request.jsonp(fresh, { _host: host, examID, id: eid })).exercises[0];
  const question = record && readQuestion(record);
  // In some apps the reply has no answer ids, so all items look unanswered. If the exercise
  // has an `aqid`, it was answered, so mark its items as answered.
  if (aqid && question?.items.every(({ isAnswered }) => !isAnswered))
    for (const item of question.items) item.isAnswered = true;
  return question;
}

/** Overrides for the default fields of a practice run. `writePieces` serialises a written answer. */
export type OwnRun = Partial<Run> & { writePieces?: WritePieces };

export const favourExercise = ({ eid }: RunEntry, isFavorite: boolean) =>
  pupil.request.jsonp('study/exerFavorite', { eid, action: isFavorite ? 1 : 2 });

/** Creates a practice run that loads its exercises from the academy platform and sends the answers there. `own` overrides the defaults. */
export function academyRun(kind: PracticeKind, set: ExerciseSet, { writePieces, ...own }: OwnRun = {}): Run {
  const { request } = pupil;
  return {
    key: [kind.submit, set.aeid ?? set.wrongID ?? set.examID].join('/'),
    title: kind.title(set),
    entries: set.situation,
    load: (entry) => loadExercise(kind, set, entry),
    send: async (answer) =>
      dataOf(
        receipt,
        await request.post(kind.submit, {
          _host: kind.submitHost ?? kind.host,
          data: [writeAnswer(set, answer, writePieces)],
        }),
      ),
    appraise: (appraisal) => request.post('assess/selfAppraise', { ...appraisal }),
    favour: favourExercise,
    end: {
      name: kind.button,
      async open() {
        const next = await kind.next(set);
        // Replace the practice screen in the history, so that going back from the next screen doesn't return to the finished practice.
        return next ? useNavigation().open(next, { replace: true }) : usePrompt().showTip('没有下一题');
      },
    },
    ...own,
  };
}
