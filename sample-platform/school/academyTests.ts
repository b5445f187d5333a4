import { answerOf, isAnswered, Scene, type AnswerRecord } from './answers';
import { allTests, type Evaluation } from './learning';
import { attemptWith, testOf } from './ownPapers';
import { exercisesIn, itemsIn } from './papers';
import { children } from './people';
import { pupilWith } from './pupils';
import type { School } from './school';
import { chance } from './time';

/** A test by its id, with the child who took it. */
export function testWith(school: School, aeid: number) {
  const own = attemptWith(school, aeid);
  if (own) return { child: own.child, test: testOf(own), record: own.record };
  const child = Math.floor(aeid / 100);
  const test = school.learning[child] && allTests(school.learning[child]).find((one) => one.aeid === Number(aeid));
  return test && { child, test };
}

/** What a child answered in a test, as a record like those of the school's own papers. */
export function testRecord({ child, test, record: given }: { child: number; test: Evaluation; record?: AnswerRecord }): AnswerRecord {
  if (given) return given;
  const { aeid, title, paper, date, used, wrong } = test;
  const pupil = pupilWith(children.find(({ uid }) => uid === child)!.classroom!.uid)!;
  const record = { aeid, pupil, sitting: { id: aeid, scene: Scene.practice, classID: 0, title, paper, given: date - used, due: date } };
  const missed = exercisesIn(paper).map(({ id }) => id).sort((one, other) => chance(aeid, one) - chance(aeid, other)).slice(0, wrong);
  const answers = itemsIn(paper).map((one, position) => answerOf(record, one, position, missed.includes(one.exercise.id) ? 1 + position % 2 : 0));
  return { ...record, state: 'submitted', submitted: date, used, answers: answers.filter(isAnswered) };
}

/** The id of the answers to one exercise of a test: "200101-3", unlike any of the school's. */
export const answeredID = ({ aeid }: Evaluation, place: number) => `${aeid}-${place + 1}`;

export function answeredInTest(school: School, aqid: unknown) {
  const [aeid, place] = String(aqid).split('-').map(Number);
  const found = aeid && place ? testWith(school, aeid) : undefined;
  const exercise = found && exercisesIn(found.test.paper)[place! - 1];
  if (!exercise) return undefined;
  const record = testRecord(found);
  return { record, exercise, answers: record.answers.filter((answer) => answer.exercise.id === exercise.id) };
}
