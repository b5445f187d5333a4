import {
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
  seconds,
  shape,
  text,
  type Clean,
  type ID,
  type RequestOptions,
} from '@/core/requests';
import { pupil, requestPV } from '@/kits/pupil';
import type { Lecture } from '@/kits/reports/lectures';
import { reportRetries } from '@/kits/resources/reportRetries';
import type { ScoredItem } from '@/kits/reports/typeScores';

/**
 * Requests the selected pupil's test data from the academy platform. In these
 * routes, `answerExamID` is the id of the pupil's answered paper.
 */
const read = (route: string, params: Record<string, unknown> = {}, options?: RequestOptions) =>
  requestPV.jsonp(`evaluation/${route}`, params, options);

export const testSummary = maybe(
  shape({
    title: text,
    /** Time spent on the test, in seconds. */
    used: seconds,
    score: number,
    /** The score in percent of full marks. All other rates in this file are in percent too. */
    scoreRate: maybeNumber,
    /** Rank among all users of the platform. */
    myRank: maybeNumber,
    /** For the review course: the results of its first test and, once taken, its final test. */
    records: shape({ first: shape({ score: number, scoreRate: maybeNumber }), end: shape({ score: number }) }),
  }),
);
export type TestSummary = NonNullable<Clean<typeof testSummary>>;

export const getSummary = async (answerExamID?: ID) =>
  dataOf(testSummary, await read('getScoreDetail', { answerExamID }));

export const scoredItems = shape({
  list: listOf(
    shape({ exerciseID: id, typeName: text, scoreRate: number, exerciseItemScore: maybeNumber, score: maybeNumber }),
  ),
});

export const getItems = async (answerExamID?: ID): Promise<ScoredItem[]> =>
  dataOf(scoredItems, await read('getExerciseItemDetail', { answerExamID })).list.map(
    ({ exerciseItemScore, score, ...item }) => ({ ...item, isRight: exerciseItemScore === score }),
  );

/**
 * Values of a knowledge point's `graspStatus`: `open` if it is not mastered yet,
 * `mastered` if the pupil has mastered it since the test.
 */
export const enum Grasp {
  open = 1,
  mastered,
}

const compared = { name: text, rate: number, rate_all: number };
export const testPoints = shape({
  main_tags: listOf(shape(compared)),
  alias: listOf(shape(compared)),
  tags: listOf(
    shape({
      tagID: maybeId,
      name: text,
      rate: maybeNumber,
      graspStatus: number,
      /** True if the pupil's practice of this knowledge point still needs self-scoring. */
      needToSelf: flag,
    }),
  ),
});

/**
 * Loads the pupil's mastery by subject area, question type and knowledge point; undefined if there is no data.
 * Leaves out knowledge points without a rate, because they would look like not mastered.
 */
export async function getTestMastery(answerExamID?: ID) {
  const { main_tags, alias, tags: found } = dataOf(testPoints, await read('getSortTagsAndAlias', { answerExamID }));
  const tags = found.flatMap(({ rate, ...tag }) => (rate === undefined ? [] : { ...tag, rate }));
  if (!main_tags.length && !alias.length && !tags.length) return undefined;
  const besideAll = ({ name, rate, rate_all }: (typeof alias)[number]) => ({
    name: name || '未知考点',
    rate,
    rateOfAll: rate_all,
  });
  return { areas: main_tags.map(besideAll), types: alias.map(besideAll), tags };
}
export type TestPoints = NonNullable<Awaited<ReturnType<typeof getTestMastery>>>;
export type TestPoint = TestPoints['tags'][number];

export const testLectures = shape({
  list: listOf(
    shape({ id: maybeId, name: text, weikeUrl: text, coverImage: maybeText, duration: number, playRecord: number }),
  ),
});

export const getLectures = async (answerExamID?: ID): Promise<Lecture[]> =>
  dataOf(testLectures, await read('getTagWeikes', { answerExamID })).list.map(
    ({ weikeUrl, coverImage, duration, playRecord, ...lecture }) => ({
      ...lecture,
      url: weikeUrl,
      cover: coverImage,
      duration: duration / 1000,
      isWatched: playRecord === 1,
    }),
  );

const practised = shape({ finishAePush: maybeNumber });

/** Loads the number of weak knowledge points that the pupil has practised; undefined if the platform sends no count. */
export const getPractisedCount = async (answerExamID?: ID) =>
  practised(await read('getAnswerExamTagRate', { answerExamID })).finishAePush;

/** Fields shared by the reports of short papers: a knowledge point's practice, or a scanned paper. */
const smallPaper = {
  answerExamID: maybeId,
  examID: maybeId,
  name: text,
  scoreRate: number,
  used: seconds,
  score: number,
  exercises: listOf(
    shape({ examItemMap: listOf(shape({ exerciseID: maybeId, answerQuestionID: nonzeroId, right: maybeNumber })) }),
  ),
};

export const practice = maybe(shape(smallPaper));

/** `tagExamData` is at the top level of the reply, outside `data`, and is sent even if there is no practice yet. */
const besidePractice = shape({
  tagExamData: shape({ pAeid: maybeId, tagID: maybeId, studyStatus: maybeNumber, proportion: number }),
});
export const practisedPoint = (reply: unknown) => besidePractice(reply).tagExamData;

/** Loads the result of the pupil's practice of one knowledge point, and the change since the previous practice. */
export async function getPracticeResult(answerExamID?: ID, tagID?: ID) {
  const reply = await read('getTagExamDetail', { answerExamID, tagID });
  const found = dataOf(practice, reply);
  return found && { ...found, items: found.exercises[0]?.examItemMap ?? [], point: practisedPoint(reply) };
}
export type PracticeResult = NonNullable<Awaited<ReturnType<typeof getPracticeResult>>>;

export const scannedPaper = maybe(shape(smallPaper));

export async function getScannedPaper(answerExamID?: ID) {
  const found = dataOf(scannedPaper, await read('getAnswerExamDetail', { answerExamID }));
  return found && { ...found, items: found.exercises.flatMap(({ examItemMap }) => examItemMap) };
}

export const finishedLecture = shape({ status: number });

/** Reports a recommended video as watched. Resolves with true if the platform counted it. */
export const finishLecture = async (answerExamID: ID | undefined, weikeID: ID | undefined, playTime: number) =>
  dataOf(
    finishedLecture,
    await read('finishTagWeike', { _host: 'SV_HOST', answerExamID, playTime, weikeID, status: 1 }, reportRetries),
  ).status === 1;

const test = shape({
  answerExamID: id,
  examID: maybeId,
  name: text,
  create: maybeText,
  status: flag,
  needToSelf: flag,
  score: number,
  used: seconds,
});
export type Test = Clean<typeof test>;
export const testList = shape({ total: number, list: listOf(test) });

export const getTests = async (offset: number, limit: number) =>
  dataOf(testList, await read('getEvaluationList', { limit, offset })).list;

export const assessmentList = shape({
  list: listOf(
    shape({
      aeid: id,
      taskScheduleID: maybeId,
      name: text,
      type: text,
      create: maybeText,
      scoreRate: maybeNumber,
      needToSelf: flag,
    }),
  ),
});

/** Loads the pupil's first and final tests in the review course. */
export const getAssessments = async () => dataOf(assessmentList, await read('getHistoryTest')).list;

export const testAnswers = maybe(
  shape({
    detail: shape({
      title: text,
      topic: listOf(shape({ exercises: listOf(shape({ eid: maybeId, exerNo: maybeText })) })),
    }),
    name: text,
    examScore: number,
    examID: maybeId,
    exercises: listOf(
      shape({
        exerNo: maybeText,
        name: text,
        examItemMap: listOf(
          shape({
            exerciseID: maybeId,
            answerQuestionID: nonzeroId,
            type: number,
            right: maybeNumber,
            exerNo: maybeText,
            /** 1 if the pupil still has to self-score the answer (despite the field's name), 0 once it has a score. */
            hasSelfScore: maybeNumber,
            /** True if a teacher has commented on the answer. */
            isComment: flag,
            answerExercises: listOf(shape({ aexid: nonzeroId })),
          }),
        ),
      }),
    ),
  }),
);
export type TestAnswers = NonNullable<Clean<typeof testAnswers>>;

/** Loads a paper's answers. Unlike the other requests here, it sends the child's classroom session, if there is one. */
export const getAnswers = async (answerExamID?: ID) =>
  dataOf(testAnswers, await read('getAnswerExamDetail', { answerExamID, ssk: pupil.record?.bvinfo?.ssk }));
