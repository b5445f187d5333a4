import { answerOf, isAnswered, Scene, type AnswerRecord, type ItemAnswer } from './answers';
import { allTests, type Evaluation } from './learning';
import { exercisesIn, itemsIn } from './papers';
import { children } from './people';
import { pupilNo, pupilWith } from './pupils';
import type { School } from './school';
import { chance } from './time';

/** Finds an academy test by its `aeid`. Returns the test and the uid of the child who took it. */
export function testWith(school: School, aeid: number) {
  const child = Math.floor(aeid / 100);
  const test = school.learning[child] && allTests(school.learning[child]).find((one) => one.aeid === Number(aeid));
  return test && { child, test };
}

const isWritten = ({ item }: ItemAnswer) => !item.options.length;

export const waitsForScores = ({ state, answers }: AnswerRecord) =>
  state === 'submitted' && answers.some(({ score }) => score === undefined);

function draft({ child, test }: { child: number; test: Evaluation }): AnswerRecord {
  const { aeid, title, paper, date, used, wrong, state } = test;
  // A child without a classroom account has no `Pupil` entry, so use a copy of the first pupil's.
  const pupil = pupilWith(children.find(({ uid }) => uid === child)?.classroom?.uid ?? 0) ?? {
    ...pupilNo(1)!,
    uid: child,
  };
  const record = {
    aeid,
    pupil,
    sitting: { id: aeid, scene: Scene.practice, classID: 0, title, paper, given: date - used, due: date },
  };
  const missed = exercisesIn(paper)
    .map(({ id }) => id)
    .sort((one, other) => chance(aeid, one) - chance(aeid, other))
    .slice(0, wrong);
  const all = itemsIn(paper)
    .map((one, position) => answerOf(record, one, position, missed.includes(one.exercise.id) ? 1 + (position % 2) : 0))
    .filter(isAnswered);
  const isOpen = state === 'new' || state === 'saved';
  const answers = isOpen ? all.slice(0, state === 'new' ? 0 : all.length / 2) : all;
  if (state === 'unscored') for (const answer of answers.filter(isWritten)) delete answer.score;
  return { ...record, state: isOpen ? 'saved' : 'submitted', submitted: date, used, answers };
}

/** Returns a child's answers to an academy test as an `AnswerRecord`, generated on first use. */
export const testRecord = (taken: { child: number; test: Evaluation }): AnswerRecord =>
  (taken.test.record ??= draft(taken));

/**
 * Returns the `aqid` for one exercise of an academy test, such as "200101-3". The dash
 * keeps it distinct from the classroom platform's numeric ids.
 */
export const answeredID = ({ aeid }: Evaluation, place: number) => `${aeid}-${place + 1}`;

export function answeredInTest(school: School, aqid: unknown) {
  const [aeid, questionNumber] = String(aqid).split('-').map(Number);
  const taken = aeid && questionNumber ? testWith(school, aeid) : undefined;
  const exercise = taken && exercisesIn(taken.test.paper)[questionNumber! - 1];
  if (!exercise) return undefined;
  const record = testRecord(taken);
  return { record, exercise, answers: record.answers.filter((answer) => answer.exercise.id === exercise.id) };
}
