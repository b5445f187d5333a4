import { answerOf, isAnswered, Scene, scoreOfRecord, type AnswerRecord } from './answers';
import { exerciseWith } from './exercises';
import { exercisesIn, itemsIn, paper, type Paper } from './papers';
import { children } from './people';
import { pupilWith } from './pupils';
import type { School } from './school';
import { submissionOf, takeSubmission, type Submission } from './submissions';
import { at, minute } from './time';

/** A paper of the academy that pupils take by themselves. */
export interface OwnPaper {
  paper: Paper;
  /** 10 a real paper of the college entrance exam, 13 a mock one; others stand in no list. */
  kind?: number;
  year?: number;
  /** Provinces that take it. */
  areaID?: number;
  isFree?: boolean;
}

/** One pupil's answers to such a paper. */
export interface Attempt {
  aeid: number;
  child: number;
  own: OwnPaper;
  sceneID: number;
  /** When it was begun. */
  date: number;
  record: AnswerRecord;
  /** The answers as the app sent them last, for each exercise. */
  sent: Submission['exam']['exercises'];
  /** Written answers whose score is still to come. */
  waiting: Set<number>;
}

const exercises = (...ids: number[]) => ids.map((id) => exerciseWith(id)!);

const short = exercises(2101, 2102, 2104, 2110, 2112);
const mixed = exercises(9101, 2101, 2103, 9102, 2111, 1101, 9104);
const long = exercises(...Array.from({ length: 15 }, (_, index) => 2101 + index));

const years = [2025, 2024, 2023, 2022, 2021, 2020];
const places = [{ areaID: 330000, name: '浙江卷' }, { areaID: 440000, name: '广东卷' }, { areaID: undefined, name: '全国甲卷' }];

/** Real papers of each year and place, mock ones, a scanned diagnosis and a live lesson's task. */
export const ownPapers: OwnPaper[] = [
  ...years.flatMap((year, turn) => places.map(({ areaID, name }, place): OwnPaper => ({
    paper: paper(9400 + turn * 3 + place, 2, `${year}年普通高等学校招生全国统一考试（${name}）数学`, place ? mixed : turn ? long : short),
    kind: 10, year, areaID, isFree: place === 0,
  }))),
  ...['名校联盟第一次联考数学模拟卷', '期中综合能力数学模拟卷', '考前冲刺数学模拟卷（三）'].map((title, index): OwnPaper => ({
    paper: paper(9500 + index, 2, title, [short, mixed, long][index]!), kind: 13, year: 2025, areaID: 330000, isFree: true,
  })),
  { paper: paper(9301, 2, '必修一第三章 函数的概念与性质 诊断卷', short) },
  { paper: paper(9302, 2, '提分课摸底诊断', mixed) },
  ...['第一章 集合与常用逻辑用语 诊断卷', '第二章 一元二次函数、方程和不等式 诊断卷', '第四章 指数函数与对数函数 诊断卷'].map((title, index) =>
    ({ paper: paper(9303 + index, 2, title, [short, mixed, mixed][index]!) })),
];

export const ownPaperWith = (id: unknown) => ownPapers.find((own) => own.paper.id === Number(id));

export const attempts = (school: School) => school.feature('ownPapers', () => ({ list: earlier() })).list;

export const attemptWith = (school: School, aeid: unknown) => attempts(school).find((one) => one.aeid === Number(aeid));

export const isFinished = ({ record }: Attempt) => record.state === 'submitted';

const firstID = 800_000;

function begin(list: Attempt[], child: number, own: OwnPaper, sceneID: number): Attempt {
  const aeid = firstID + list.length + 1;
  const pupil = pupilWith(children.find(({ uid }) => uid === child)!.classroom!.uid)!;
  const sitting = { id: aeid, scene: Scene.practice, classID: 0, title: own.paper.title, paper: own.paper, given: Date.now(), due: Date.now() };
  const attempt: Attempt = {
    aeid, child, own, sceneID, sent: [], waiting: new Set(), date: Date.now(), record: { aeid, sitting, pupil, state: 'new', used: 0, answers: [] },
  };
  list.push(attempt);
  return attempt;
}

/** Two seniors have taken papers before: one is finished, one waits for the pupil's own scores, one is saved half done. */
function earlier() {
  const list: Attempt[] = [];
  const states = [['done', 9403, 128], ['waiting', 9400, 128], ['saved', 9501, 128], ['done', 9303, 135], ['saved', 9304, 135], ['waiting', 9305, 135]] as const;
  for (const child of [2002, 2006]) {
    states.forEach(([state, id, sceneID], index) => {
      const attempt = begin(list, child, ownPaperWith(id)!, sceneID);
      const { record } = attempt;
      const all = itemsIn(attempt.own.paper);
      record.answers = all.slice(0, state === 'saved' ? Math.ceil(all.length / 2) : all.length)
        .map((one, position) => answerOf(record, one, position)).filter(isAnswered);
      if (state === 'waiting') for (const answer of record.answers) if (!answer.item.options.length) delete answer.score;
      attempt.date = at(-index - 1, '19:30');
      Object.assign(record, { state: state === 'saved' ? 'saved' : 'submitted', submitted: attempt.date, used: (18 + index * 7) * minute });
      const { exercises } = submissionOf(record).exam;
      attempt.sent = exercisesIn(attempt.own.paper).map(({ id: own }) => exercises.find(({ exerciseID }) => exerciseID === own)!);
      noteWaiting(attempt);
    });
  }
  return list;
}

function noteWaiting(attempt: Attempt) {
  const { state, answers } = attempt.record;
  attempt.waiting = new Set(state === 'submitted' ? answers.filter(({ score }) => score === undefined).map(({ aexid }) => aexid) : []);
}

/** A pupil's last answers to a paper. */
export const lastAttempt = (school: School, child: number, id: unknown) =>
  attempts(school).filter((one) => one.child === child && one.own.paper.id === Number(id)).at(-1);

/** The answers that the pupil has begun, or new ones. */
export function openAttempt(school: School, child: number, own: OwnPaper, sceneID: number): Attempt {
  const last = lastAttempt(school, child, own.paper.id);
  if (last && !isFinished(last)) return last;
  return begin(attempts(school), child, own, sceneID);
}

/** Keeps what was sent: an exercise that did not come stays as it was. */
export function takeAnswers(attempt: Attempt, submission: Submission) {
  submission.exam.exercises.forEach((exercise, place) => {
    if (exercise) attempt.sent[place] = exercise;
  });
  const { record } = attempt;
  takeSubmission(record, { ...submission, exam: { ...submission.exam, exercises: attempt.sent.filter(Boolean) } });
  noteWaiting(attempt);
}

/** A finished one as the reports see it. */
export function testOf({ aeid, own, record }: Attempt) {
  const isRight = (id: number) => record.answers.filter(({ exercise }) => exercise.id === id).every(({ score, item }) => score === item.score);
  return {
    aeid, title: own.paper.title, paper: own.paper, date: record.submitted ?? Date.now(), used: record.used, rank: 326,
    scoreRate: Math.round(scoreOfRecord(record) / own.paper.score * 1000) / 10,
    wrong: exercisesIn(own.paper).filter(({ id }) => !isRight(id)).length,
  };
}
