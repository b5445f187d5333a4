import { usePrompt } from '@/core/prompt';
import {
  address,
  anything,
  dataOf,
  flag,
  id,
  listOf,
  maybe,
  maybeId,
  maybeNumber,
  maybeText,
  nonzeroId,
  number,
  mapOf,
  RequestFailure,
  sameId,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import type { Classroom } from '@/kits/pupil';
import { copyOf } from '@/kits/resources/copyOf';
import { ResourceKind } from '@/kits/resources/resourceKind';
import { PhaseType } from './phases';

/** Id of the "all subjects" option in the lesson list's filter. */
const anyLesson = 'all';
export const allSubjects = { id: anyLesson, name: '全部学科' };

export const lessonList = shape({
  /** The subjects in which the class had lessons; sent only if requested with `subjectInt`. */
  subjectList: listOf(shape({ subjectID: id, subject: text })),
  record: listOf(
    shape({
      /** Id of the lesson as it was taught. */
      teachingID: id,
      /** Id of the teacher's lesson plan. */
      prepareID: id,
      /** Display name of the lesson type. */
      prepareType: text,
      title: text,
      period: number,
      start: number,
      teacherName: text,
      className: text,
    }),
  ),
});
export type LessonRow = Clean<typeof lessonList>['record'][number];

/** Routes that differ between pupils and teachers. */
const routes = {
  pupil: {
    lessons: 'review/stuRecord',
    note: 'review/getStuNote',
    scores: 'review/getStuPerformance',
    extension: 'review/getStuExpendWeike',
  },
  teacher: {
    lessons: 'review/record',
    note: 'review/getNote',
    scores: 'review/getPerformance',
    extension: 'review/getExpendWeike',
  },
};

export interface LessonQuery {
  classID: ID;
  subjectID: ID;
  start: number;
  len: number;
  /** 1 to request the class's subjects too. */
  subjectInt?: 0 | 1;
}

export async function getLessons(
  { request }: Classroom,
  { subjectID, ...query }: LessonQuery,
  asks: keyof typeof routes = 'pupil',
) {
  const subject = subjectID === anyLesson ? undefined : subjectID;
  return dataOf(
    lessonList,
    await request.jsonp(routes[asks].lessons, { _host: 'BV3_HOST', subjectID: subject, ...query }),
  );
}

export const heldLesson = maybe(
  shape({
    start: number,
    /** End time in ms; missing or 0 until the lesson has ended. */
    end: maybeNumber,
    teacherName: text,
    className: text,
    classID: maybeId,
    /** Number of pupils present. */
    studentInClass: number,
    /** The teacher's actions during the lesson, such as showing a resource or assigning homework, in order. */
    operations: listOf(
      shape({
        prepareItemTypeID: number,
        prepareItemID: id,
        start: number,
        /** Id of the resource, homework or test that the action was about. `type` says which of these it is. */
        value: id,
        type: number,
        /** Id of the paper, if the action was about a class test. */
        examID: maybeId,
      }),
    ),
  }),
);
export type HeldLesson = NonNullable<Clean<typeof heldLesson>>;
export type Operation = HeldLesson['operations'][number];

/** Fields of a resource in a lesson plan. */
export const planResource = {
  type: number,
  examID: maybeId,
  exerciseID: maybeId,
  contentID: maybeId,
  title: text,
  url: address,
  /** URL of a copy of the video or recording that every phone can play. */
  cache: copyOf,
  thumb: maybeText,
  /** A document's size, in kilobytes. */
  size: maybeNumber,
  /** For a text resource: its HTML. */
  value: text,
  /** For an exercise: the question's raw data, as the server sent it. */
  detail: anything,
};
const resource = shape(planResource);
export type LessonResource = Clean<typeof resource>;

export const lessonPlan = maybe(
  shape({
    items: listOf(
      shape({
        prepareItemID: id,
        type: number,
        resource: listOf(resource),
        board: listOf(shape({ resource: listOf(resource) })),
      }),
    ),
  }),
);

/** A step of the lesson plan, with its resources. */
export interface PlanStep {
  id: ID;
  resources: LessonResource[];
}

const onBoards: number[] = [PhaseType.introduction, PhaseType.summary];

export const lessonMembers = shape({ members: listOf(shape({ uid: id, uname: text, portrait: maybeText })) });
export const stuNote = shape({ note: text });
export const performance = shape({
  userScore: listOf(shape({ uid: id, score: number })),
  /**
   * `interactionCount` and `explorationCount` count the questions put to the class in the
   * lesson's interaction and exploration phases. Only teachers get them.
   */
  interactionCount: number,
  explorationCount: number,
});
export const extension = shape({ video: listOf(resource) });
export const recordings = listOf(shape({ title: text, url: text, thumb: maybeText }));

/**
 * Returns a `catch` handler for request failures with the given `status`. It calls
 * `act` and returns an empty reply. Other failures are rethrown.
 */
const unless = (status: number, act?: () => void) => (error: unknown) => {
  if (!(error instanceof RequestFailure) || error.status !== status) throw error;
  act?.();
  return {};
};

const neverNoted = 18;
const planDeleted = 1;
const notInClass = 1;

/** Loads the initial data of a lesson review; undefined if the lesson or its plan has been deleted. */
export async function getReview(
  { request }: Classroom,
  { teachingID, prepareID }: { teachingID: ID; prepareID: ID },
  asks: keyof typeof routes = 'pupil',
) {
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
    request
      .jsonp('prepare/view', { _host: 'BV3_HOST', prepareID })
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
    steps: steps.map(
      (step): PlanStep => ({
        id: step.prepareItemID,
        resources: onBoards.includes(step.type) ? (step.board[0]?.resource ?? []) : step.resource,
      }),
    ),
    /** The pupils of the class. */
    members: dataOf(lessonMembers, members).members,
    note: dataOf(stuNote, note).note,
    scores: userScore,
    questions: interactionCount + explorationCount,
    /** The raw lesson plan, for callers that need more than its steps. */
    plan: (plan as { data?: unknown }).data,
    // Videos for further study ("拓展"). Some servers omit their type, so it defaults to a lecture.
    extension: dataOf(extension, more).video.map((one) => ({ ...one, type: one.type || ResourceKind.lecture })),
  };
}
export type Review = NonNullable<Awaited<ReturnType<typeof getReview>>>;

/** Saves the pupil's reflection note. The server rejects it if the pupil did not attend the lesson. */
export const saveNote = ({ request }: Classroom, teachingID: ID, note: string) =>
  request.jsonp('review/submitStuNote', { _host: 'BV3_HOST', teachingID, note }).catch(
    unless(notInClass, () => {
      throw new RequestFailure('reply', { status: notInClass, msg: '未进入课堂，不能提交反思！' });
    }),
  );

export const getRecordings = async ({ request }: Classroom, teachingID: ID) =>
  dataOf(recordings, await request.jsonp('class/getReviewVideo', { _host: 'CB_HOST', teachingID }));

export const practiceResult = shape({
  total: number,
  result: listOf(shape({ uid: id, uname: text, number, aeid: nonzeroId, score: number, scoreRate: number })),
});

/** Loads the full score of an in-class practice and the pupil's result in it. */
export async function getPractice(
  { request }: Classroom,
  { teachingID, uid, examID }: { teachingID: ID; uid: ID; examID: ID },
) {
  const { total, result } = dataOf(
    practiceResult,
    await request.jsonp('classStat/examResult', { _host: 'BV3_HOST', teachingID, examID }),
  );
  return { total, own: result.find((one) => sameId(one.uid, uid)) };
}

export const exploreAnswers = shape({
  items: listOf(
    shape({
      list: listOf(shape({ id, tscore: number, submit: flag, myOptions: listOf(id), myAnswer: listOf(text) })),
    }),
  ),
});

/** Loads the pupil's answers to a question of the lesson, one per item. */
export async function getAnswers(
  { request }: Classroom,
  uid: ID,
  params: { teachingID: ID; prepareItemID: ID; exerciseID?: ID },
) {
  const reply = await request.jsonp('review/reviewExploreAnswer', { _host: 'BV3_HOST', ...params, userID: uid });
  return dataOf(exploreAnswers, reply).items.map(({ list }) => list.find((answer) => sameId(answer.id, uid)));
}

export const titles = mapOf(text);
export const testTitles = shape({ list: listOf(shape({ aeid: nonzeroId, exam: text })) });

/** A homework, test or exam that was assigned or reviewed in the lesson. A class test has no `id` if the pupil missed it. */
export interface HandedOut {
  id?: ID;
  title: string;
}

const listed = (found: Record<string, string>): HandedOut[] =>
  Object.entries(found).map(([key, title]) => ({ id: key, title }));

/** Loaders for the titles of `HandedOut` entries, by kind. The misspelling `assigmentIDs` is the platform's. */
export const titlesOf = {
  homework: async ({ request }: Classroom, _uid: ID, ids: string) =>
    listed(dataOf(titles, await request.jsonp('homework/getTitle', { _host: 'BV3_HOST', assigmentIDs: ids }))),
  classTest: async ({ request }: Classroom, uid: ID, ids: string): Promise<HandedOut[]> =>
    dataOf(testTitles, await request.jsonp('scanExam/getTitle', { _host: 'TMS_HOST', uid, scanExamIDs: ids })).list.map(
      ({ aeid, exam }) => ({ id: aeid, title: exam }),
    ),
  exam: async ({ request }: Classroom, _uid: ID, ids: string) =>
    listed(dataOf(titles, await request.jsonp('exam/getTitle', { _host: 'TMS_HOST', examinationRecordIDs: ids }))),
};
