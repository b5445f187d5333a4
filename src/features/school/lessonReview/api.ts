import { usePrompt } from '@/core/prompt';
import {
  address, anything, dataOf, flag, id, listOf, maybe, maybeId, maybeNumber, maybeText, number, recordsOf, RequestFailure, sameId, shape, text,
  type Clean, type ID,
} from '@/core/requests';
import type { Classroom } from '@/kits/pupil';
import { copyOf } from '@/kits/resources/copyOf';
import { ResourceKind } from '@/kits/resources/resourceKind';
import { PhaseType } from './phases';

/** The lessons that a child's classes held with the platform, and what each was made of. */

const anyLesson = 'all';
export const allSubjects = { id: anyLesson, name: '全部学科' };

export const lessonList = shape({
  /** Those in which the class had lessons, where they are asked for. */
  subjectList: listOf(shape({ subjectID: id, subject: text })),
  record: listOf(shape({
    /** The lesson as it was held. */
    teachingID: id,
    /** What the teacher had prepared for it. */
    prepareID: id,
    /** Its kind, in words. */
    prepareType: text,
    title: text,
    period: number,
    start: number,
    teacherName: text,
    className: text,
  })),
});
export type LessonRow = Clean<typeof lessonList>['record'][number];

/** What pupils and teachers ask under names of their own. */
const routes = {
  pupil: { lessons: 'review/stuRecord', note: 'review/getStuNote', scores: 'review/getStuPerformance', extension: 'review/getStuExpendWeike' },
  teacher: { lessons: 'review/record', note: 'review/getNote', scores: 'review/getPerformance', extension: 'review/getExpendWeike' },
};

export interface LessonQuery {
  classID: ID;
  subjectID: ID;
  start: number;
  len: number;
  /** 1: the class's subjects are asked for. */
  subjectInt?: 0 | 1;
}

export async function getLessons({ request }: Classroom, { subjectID, ...query }: LessonQuery, asks: keyof typeof routes = 'pupil') {
  const subject = subjectID === anyLesson ? undefined : subjectID;
  return dataOf(lessonList, await request.jsonp(routes[asks].lessons, { _host: 'BV3_HOST', subjectID: subject, ...query }));
}

export const heldLesson = maybe(shape({
  start: number,
  /** Absent until the lesson has ended. */
  end: maybeNumber,
  teacherName: text,
  className: text,
  classID: maybeId,
  /** How many children were there. */
  studentInClass: number,
  /** What the teacher showed and gave out, in order. */
  operations: listOf(shape({
    prepareItemTypeID: number,
    prepareItemID: id,
    start: number,
    /** What it was about, and the kind of that. */
    value: id,
    type: number,
    /** Of a class test. */
    examID: maybeId,
  })),
}));
export type HeldLesson = NonNullable<Clean<typeof heldLesson>>;
export type Operation = HeldLesson['operations'][number];

/** What a lesson plan says about something that is shown. */
export const planResource = {
  type: number,
  examID: maybeId,
  exerciseID: maybeId,
  contentID: maybeId,
  title: text,
  url: address,
  /** A copy of a video that every phone can play. */
  cache: copyOf,
  thumb: maybeText,
  /** The markup of a text. */
  value: text,
  /** The record of an exercise. */
  detail: anything,
};
const resource = shape(planResource);
export type LessonResource = Clean<typeof resource>;

export const lessonPlan = maybe(shape({
  items: listOf(shape({
    prepareItemID: id,
    type: number,
    resource: listOf(resource),
    board: listOf(shape({ resource: listOf(resource) })),
  })),
}));

/** A step of the teacher's plan with what belongs to it. */
export interface PlanStep {
  id: ID;
  resources: LessonResource[];
}

const onBoards: number[] = [PhaseType.introduction, PhaseType.summary];

export const lessonMembers = shape({ members: listOf(shape({ uid: id, uname: text, portrait: maybeText })) });
export const stuNote = shape({ note: text });
export const performance = shape({
  userScore: listOf(shape({ uid: id, score: number })),
  /** How often the class was asked something; only teachers are told. */
  interactionCount: number, explorationCount: number,
});
export const extension = shape({ video: listOf(resource) });
export const recordings = listOf(shape({ title: text, url: text, thumb: maybeText }));

/** What to do where a platform gives a certain reason for not answering; other failures are passed on. */
const unless = (status: number, act?: () => void) => (error: unknown) => {
  if (!(error instanceof RequestFailure) || error.status !== status) throw error;
  act?.();
  return {};
};

const neverNoted = 18;
const planDeleted = 1;
const notInClass = 1;

/** Everything that a lesson's review begins with; undefined when the lesson or its plan is gone. */
export async function getReview({ request }: Classroom, { teachingID, prepareID }: { teachingID: ID; prepareID: ID }, asks: keyof typeof routes = 'pupil') {
  const route = routes[asks];
  let isGone = false;
  const noNote = () => {
    if (asks === 'pupil') return;
    isGone = true;
    usePrompt().showTip('课堂记录不存在，不能查看课堂回顾详情！');
  };
  const ask = (route: string, params = {}) => request.jsonp(route, { _host: 'BV3_HOST', teachingID, ...params });
  const [members, lesson, plan, note, scores, more] = await Promise.all([
    ask('class/getAllStudent'),
    ask('review/review'),
    request.jsonp('prepare/view', { _host: 'BV3_HOST', prepareID })
      .catch(unless(planDeleted, () => usePrompt().showTip('备课已被删除，不能查看课堂回顾详情！'))),
    ask(route.note).catch(unless(neverNoted, noNote)),
    ask(route.scores),
    ask(route.extension, { len: 4 }),
  ]);
  const steps = dataOf(lessonPlan, plan)?.items;
  const held = dataOf(heldLesson, lesson);
  if (!steps || !held || isGone) return undefined;
  const { userScore, interactionCount, explorationCount } = dataOf(performance, scores);
  return {
    lesson: held,
    steps: steps.map((step): PlanStep => ({
      id: step.prepareItemID, resources: onBoards.includes(step.type) ? step.board[0]?.resource ?? [] : step.resource,
    })),
    /** The children of the class. */
    members: dataOf(lessonMembers, members).members,
    note: dataOf(stuNote, note).note,
    scores: userScore,
    questions: interactionCount + explorationCount,
    /** As it came, for who reads all of it. */
    plan: (plan as { data?: unknown }).data,
    // Not every platform says of what kind these are.
    extension: dataOf(extension, more).video.map((one) => ({ ...one, type: one.type || ResourceKind.lecture })),
  };
}
export type Review = NonNullable<Awaited<ReturnType<typeof getReview>>>;

/** Keeps what came of a lesson; the platform takes it only from who was there. */
export const saveNote = ({ request }: Classroom, teachingID: ID, note: string) =>
  request.jsonp('review/submitStuNote', { _host: 'BV3_HOST', teachingID, note }).catch(unless(notInClass, () => {
    throw new RequestFailure('reply', { status: notInClass, msg: '未进入课堂，不能提交反思！' });
  }));

export const getRecordings = async ({ request }: Classroom, teachingID: ID) =>
  dataOf(recordings, await request.jsonp('class/getReviewVideo', { _host: 'CB_HOST', teachingID }));

export const practiceResult = shape({
  total: number,
  result: listOf(shape({ uid: id, uname: text, number, aeid: maybeId, score: number, scoreRate: number })),
});

/** How a child did in a practice of the lesson. */
export async function getPractice({ request }: Classroom, { teachingID, uid, examID }: { teachingID: ID; uid: ID; examID: ID }) {
  const { total, result } = dataOf(practiceResult, await request.jsonp('classStat/examResult', { _host: 'BV3_HOST', teachingID, examID }));
  return { total, own: result.find((one) => sameId(one.uid, uid)) };
}

export const exploreAnswers = shape({
  items: listOf(shape({
    list: listOf(shape({ id, tscore: number, submit: flag, myOptions: listOf(id), myAnswer: listOf(text) })),
  })),
});

/** A child's answers to a question of the lesson, by sub-question. */
export async function getAnswers({ request }: Classroom, uid: ID, params: { teachingID: ID; prepareItemID: ID; exerciseID?: ID }) {
  const reply = await request.jsonp('review/reviewExploreAnswer', { _host: 'BV3_HOST', ...params, userID: uid });
  return dataOf(exploreAnswers, reply).items.map(({ list }) => list.find((answer) => sameId(answer.id, uid)));
}

export const titles = recordsOf(text);
export const testTitles = shape({ list: listOf(shape({ aeid: maybeId, exam: text })) });

/** Something that was given out or gone over in the lesson; a test without `id` was missed by the child. */
export interface HandedOut {
  id?: ID;
  title: string;
}

const listed = (found: Record<string, string>): HandedOut[] => Object.entries(found).map(([key, title]) => ({ id: key, title }));

/** The names of what was given out, by kind. The platform spells "assigmentIDs" so. */
export const titlesOf = {
  homework: async ({ request }: Classroom, _uid: ID, ids: string) =>
    listed(dataOf(titles, await request.jsonp('homework/getTitle', { _host: 'BV3_HOST', assigmentIDs: ids }))),
  classTest: async ({ request }: Classroom, uid: ID, ids: string): Promise<HandedOut[]> =>
    dataOf(testTitles, await request.jsonp('scanExam/getTitle', { _host: 'TMS_HOST', uid, scanExamIDs: ids })).list
      .map(({ aeid, exam }) => ({ id: aeid, title: exam })),
  exam: async ({ request }: Classroom, _uid: ID, ids: string) =>
    listed(dataOf(titles, await request.jsonp('exam/getTitle', { _host: 'TMS_HOST', examinationRecordIDs: ids }))),
};
