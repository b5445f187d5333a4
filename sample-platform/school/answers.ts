import type { Exercise, Item } from './exercises';
import { exercisesIn, itemsIn, type Paper } from './papers';
import { pupilNo, pupilWith, type Pupil } from './pupils';
import type { School } from './school';
import { chance, hour, minute } from './time';

/** The occasion on which a paper is answered, as the platform numbers it. */
export const enum Scene {
  homework = 1,
  classTest,
  practice = 4,
  exam,
}

/** A paper given to a class: as homework, in a lesson, as a test or in an exam. */
export interface Sitting {
  id: number;
  scene: Scene;
  classID: number;
  title: string;
  paper: Paper;
  given: number;
  due: number;
  /** The pupils who have not handed in, with their states, by uid. All other pupils count as handed in once the due time has passed. */
  open?: Record<number, 'new' | 'saved' | 'absent'>;
  /** True if the teacher has not released the answers yet. */
  isWithheld?: boolean;
  /** True if the papers are handed in but not marked yet. */
  isUnmarked?: boolean;
}

/** A pupil's answer to one item. */
export interface ItemAnswer {
  aexid: number;
  exercise: Exercise;
  item: Item;
  /** Ids of the chosen options. */
  options: number[];
  /** The written answers, one for each blank or sub-question of the item. */
  texts: string[];
  /** The marks awarded. Absent until the answer has been marked. */
  score?: number;
  /** True if a teacher has scored or commented on this answer through the app. Absent if the score was generated. */
  isTeachers?: boolean;
  comment?: string;
}

/** One pupil's answers to a paper. */
export interface AnswerRecord {
  aeid: number;
  sitting: Sitting;
  pupil: Pupil;
  state: 'new' | 'saved' | 'submitted' | 'absent';
  submitted?: number;
  /** Time spent, in ms. */
  used: number;
  answers: ItemAnswer[];
}

const photosOf = (name: string) => [1, 2, 3].map((number) => `<img src="{origin}/files/${name}-${number}.jpg">`);
const photos = photosOf('answer');
/** Photos at the full size of a phone camera. */
const largePhotos = photosOf('photo');

export const isAnswered = ({ options, texts }: ItemAnswer) => options.length > 0 || texts.some(Boolean);

/** Picks how well a pupil does in an item: 0 is right, 1 and 2 are increasingly wrong. */
function slipOf({ skill, uid }: Pupil, sitting: Sitting, exercise: Exercise, item: Item) {
  const isRight = chance(uid, sitting.id, item.id) < Math.min(0.98, skill + (5 - exercise.difficulty) * 0.03);
  return isRight ? 0 : 1 + Math.floor(chance(uid, item.id, 5) * 2);
}

/** Generates a pupil's answer to an item from the pupil's skill. In an unmarked sitting, written answers get no score. */
export function answerOf(
  record: Pick<AnswerRecord, 'aeid' | 'pupil' | 'sitting'>,
  { exercise, item }: { exercise: Exercise; item: Item },
  position: number,
  slip = slipOf(record.pupil, record.sitting, exercise, item),
): ItemAnswer {
  const { aeid, pupil, sitting } = record;
  const { options, questions, score } = item;
  const answer: ItemAnswer = { aexid: aeid * 100 + position + 1, exercise, item, options: [], texts: [] };
  const isLeftOut = slip === 2 && chance(pupil.uid, item.id, 6) < 0.25;
  if (options.length) {
    const wrong = options.filter(({ isRight }) => !isRight);
    const chosen = slip
      ? [wrong[Math.floor(chance(pupil.uid, item.id, 7) * wrong.length)] ?? options[0]!]
      : options.filter(({ isRight }) => isRight);
    answer.options = isLeftOut ? [] : chosen.map(({ id }) => id);
    return { ...answer, score: slip ? 0 : score };
  }
  const isPhoto = sitting.isUnmarked
    ? item.type !== 2 && chance(pupil.uid, item.id, 8) < 0.9
    : questions.length === 1 && item.text === '' && exercise.type === 3 && chance(pupil.uid, item.id, 8) < 0.4;
  answer.texts = questions.map(({ reference, slips }) => {
    if (isLeftOut) return '';
    if (isPhoto) return (sitting.isUnmarked ? largePhotos : photos)[pupil.no % photos.length]!;
    return slip ? (slips[slip - 1] ?? slips.at(-1) ?? '') : reference;
  });
  const share = slip === 0 ? 1 : Number(slip === 1 && item.type !== 2) / 2;
  return { ...answer, ...(!sitting.isUnmarked && { score: Math.floor(score * share) }) };
}

function draft(pupil: Pupil, sitting: Sitting): AnswerRecord {
  const aeid = sitting.id * 1000 + pupil.no;
  const isOver = sitting.due < Date.now();
  const isHandedIn = isOver || (sitting.given < Date.now() && chance(pupil.uid, sitting.id) < 0.5);
  const state = sitting.open?.[pupil.uid] ?? (isHandedIn ? 'submitted' : 'new');
  const isLate = sitting.scene === Scene.homework && chance(pupil.uid, sitting.id, 3) > pupil.punctuality;
  const span = sitting.due - sitting.given;
  const submitted = Math.min(
    Date.now() - minute,
    isLate ? sitting.due + 5 * hour : sitting.given + span * (0.3 + chance(pupil.uid, sitting.id, 4) * 0.6),
  );
  const all = itemsIn(sitting.paper);
  const done = { new: 0, absent: 0, saved: Math.ceil(all.length / 2), submitted: all.length }[state];
  return {
    aeid,
    sitting,
    pupil,
    state,
    ...(state === 'submitted' && { submitted }),
    used: done * Math.round((1 + chance(pupil.uid, sitting.id, 5)) * minute),
    answers: all
      .slice(0, done)
      .map((one, position) => answerOf({ aeid, pupil, sitting }, one, position))
      .filter(isAnswered),
  };
}

/** Returns a pupil's record of a sitting, generated on first use. */
export function recordOf(school: School, sitting: Sitting, uid: number): AnswerRecord {
  const pupil = pupilWith(uid)!;
  const aeid = sitting.id * 1000 + pupil.no;
  if (!school.records.has(aeid)) school.records.set(aeid, draft(pupil, sitting));
  return school.records.get(aeid)!;
}

export function recordWith(school: School, aeid: number): AnswerRecord | undefined {
  const sitting = school.sittings.get(Math.floor(aeid / 1000));
  const pupil = pupilNo(aeid % 1000);
  return sitting && pupil && recordOf(school, sitting, pupil.uid);
}

/** Finds the record and the item answer for an `aexid`. */
export function answerWith(school: School, aexid: number) {
  const record = recordWith(school, Math.floor(aexid / 100));
  const answer = record?.answers.find((one) => one.aexid === Number(aexid));
  return answer && { record: record!, answer };
}

/** Returns the `aqid` of a pupil's answers to one exercise. `answeredExercise` is the reverse. */
export const aqidOf = ({ aeid, sitting }: AnswerRecord, exercise: Exercise) =>
  aeid * 100 + exercisesIn(sitting.paper).findIndex(({ id }) => id === exercise.id) + 1;

export function answeredExercise(school: School, aqid: number) {
  const record = recordWith(school, Math.floor(aqid / 100));
  const exercise = record && exercisesIn(record.sitting.paper)[(aqid % 100) - 1];
  return (
    exercise && {
      record: record!,
      exercise,
      answers: record!.answers.filter((answer) => answer.exercise.id === exercise.id),
    }
  );
}

export const scoreOfRecord = ({ answers }: AnswerRecord) => answers.reduce((sum, { score = 0 }) => sum + score, 0);

export const rateOf = (record: AnswerRecord) =>
  Math.round((scoreOfRecord(record) / record.sitting.paper.score) * 1000) / 10;

/** Returns the wrong and half-right answers, which go into the wrong-question book. */
export const wrongAnswers = ({ answers }: AnswerRecord) =>
  answers.filter(({ score, item }) => score !== undefined && score < item.score);

/** Returns the class's handed-in records of a sitting, the best first. */
export const classRecords = (school: School, sitting: Sitting) =>
  school.classes
    .find(({ id }) => id === sitting.classID)!
    .pupils.map((uid) => recordOf(school, sitting, uid))
    .filter(({ state }) => state === 'submitted')
    .sort((one, other) => scoreOfRecord(other) - scoreOfRecord(one));

/** The mean score rate of a class, in percent. */
export function classRate(school: School, sitting: Sitting) {
  const rates = classRecords(school, sitting).map(rateOf);
  return Math.round((rates.reduce((sum, rate) => sum + rate, 0) / Math.max(1, rates.length)) * 10) / 10;
}

/** Returns a pupil's rank in the class, from 1, or undefined if the pupil did not hand in. */
export function rankOf(school: School, record: AnswerRecord) {
  const records = classRecords(school, record.sitting);
  return records.includes(record)
    ? records.findIndex((one) => scoreOfRecord(one) === scoreOfRecord(record)) + 1
    : undefined;
}

/** Returns an item's mean score rate in percent. Pupils who left it out count as 0. */
export const meanRate = (answers: ItemAnswer[], full: number, pupils: number) =>
  Math.round((answers.reduce((sum, { score = 0 }) => sum + score, 0) / (full * Math.max(1, pupils))) * 1000) / 10;
