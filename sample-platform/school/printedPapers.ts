import { exercisesFor, type Learner, type RunPlan } from './courseRuns';
import { exerciseWith } from './exercises';
import { exercisesIn, paper } from './papers';
import { beginRun, runWith, situationOf, takeAnswer, type PracticeRun } from './practice';
import { sectionWith, stepPractice, testOf, unitWith } from './reviewCourse';

const mathematics = 2;
const diagnosis = 4;

/** Returns the id of a printed unit test or section diagnosis: the unit's or section's id, followed by one digit for the kind. */
export const paperNumber = (id: number, kind: number) => id * 10 + kind;

export function printedPaper(learner: Learner, eid: number) {
  const [id, kind] = [Math.floor(eid / 10), eid % 10];
  const unit = unitWith(id);
  const section = unit ? undefined : sectionWith(learner, id);
  const plan: RunPlan | undefined = unit ? testOf(unit, kind) : section && stepPractice(section, diagnosis);
  return plan && { unit, section, plan, paper: paper(eid, mathematics, plan.section, exercisesFor(learner, plan)) };
}

interface Sheet {
  exam: {
    examID: number | string;
    exercises?: {
      exerciseID: number;
      items?: { exerciseItemID: number; option?: (number | string)[]; answers?: { answer: string }[] }[];
    }[];
  };
}

/** Stores a photographed answer sheet and marks its choices. The pupil scores the written answers. */
export function takeSheet(learner: Learner, { exam }: Sheet) {
  const printed = printedPaper(learner, Number(exam.examID));
  if (!printed) return { status: 1, msg: '没有找到这份试卷' };
  const { school, asker } = learner;
  const run = beginRun(school, asker, `sheet-${exam.examID}`, exercisesIn(printed.paper));
  for (const { exerciseID, items = [] } of exam.exercises ?? []) {
    if (!items.length) continue;
    const exerciseItems = exerciseWith(exerciseID)!.items;
    takeAnswer(school, {
      aeid: run.aeid,
      eid: exerciseID,
      item: items.map(({ exerciseItemID, option, answers = [] }) => {
        const { options, score } = exerciseItems.find(({ id }) => id === Number(exerciseItemID))!;
        const isRight = options.every((one) => one.isRight === Boolean(option?.some((id) => Number(id) === one.id)));
        return {
          exerciseItemID,
          question: option
            ? [{ myAnswer: option.map(Number), myScore: isRight ? score : 0 }]
            : answers.map(({ answer }) => ({ myAnswer: answer })),
        };
      }),
    });
  }
  return { data: { aeid: run.aeid } };
}

const sheetOf = (run: PracticeRun) => Number(run.purpose.split('-')[1]);

/** Returns a photographed answer sheet with each exercise's `status`: 0 written (the pupil scores it), 1 right, 2 wrong, 3 not answered. */
export function markedSheet(learner: Learner, aeid: unknown) {
  const run = runWith(learner.school, Number(aeid));
  if (!run) return undefined;
  const exercise = situationOf(run).map((entry) => {
    const { type, items } = exerciseWith(entry.eid)!;
    const given = run.given[entry.eid];
    const score = given?.reduce((sum, one) => sum + (one.score ?? 0), 0);
    const isScored = given?.every((one) => one.score !== undefined);
    const isWritten = items.some(({ options }) => !options.length);
    const marked = score === items.reduce((sum, one) => sum + one.score, 0) ? 1 : 2;
    return {
      ...entry,
      type,
      score,
      self: Number(Boolean(isWritten && isScored)),
      status: !given ? 3 : isWritten ? 0 : marked,
    };
  });
  const eid = sheetOf(run);
  return { title: printedPaper(learner, eid)?.plan.section, eid, exercise };
}

/** Records a sheet as the result of the test or diagnosis that it was printed for. Unanswered and unscored items get 0. */
export function bindSheet(learner: Learner, aeid: unknown) {
  const run = runWith(learner.school, Number(aeid));
  const found = run && printedPaper(learner, sheetOf(run));
  if (!run || !found) return undefined;
  for (const eid of run.exercises) {
    run.given[eid] ??= exerciseWith(eid)!.items.map(() => ({ answers: [] }));
    for (const item of run.given[eid]) item.score ??= 0;
  }
  run.purpose = found.plan.purpose;
  return { ...found, type: diagnosis };
}
