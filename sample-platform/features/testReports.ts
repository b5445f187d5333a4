/*
 * Serves a pupil's test results: test lists, scores, knowledge points, recommended lectures and
 * practices. Most routes are built with `testRoute`, which finds the test and checks whose it is
 * before the handler runs. The handlers turn the `Taken` pair of child and test into an answer
 * record with `testRecord`, then derive points, marks and rates from it, so the same helpers work
 * for tests and for practices. Two things are remembered between calls: the lectures watched and
 * the favourite questions, both changed by routes here.
 */
import type { scannedPaper, finishedLecture } from '@/features/academy/testResults/api';
import type { scannedPapers as scannedPapersOfPluvo } from '@/apps/pluvo/papers/api';
import type { counter } from '@/features/account/me/counts';
import { formatDate } from '@/core/text/time';
import type {
  assessmentList,
  practice,
  scoredItems,
  testAnswers,
  testLectures,
  testList,
  testPoints,
  testSummary,
} from '@/features/academy/testResults/api';
import { classroomRoute } from '../classroomRoute';
import { answeredID, testRecord, testWith, waitsForScores } from '../school/academyTests';
import type { AnswerRecord } from '../school/answers';
import { pointsOf, treeOf } from '../school/knowledge';
import { learningOf, ownTests, pointsFor, type Evaluation, type Learning } from '../school/learning';
import { exercisesIn, typeNames } from '../school/papers';
import { parts } from '../school/reviewCourse';
import type { School } from '../school/school';
import { chance } from '../school/time';
import type { Call, Reply, Routes } from '../types';
import { pointPractices, scanned, scannedPapers } from './paperList';
import { favoriteQuestions } from './results';

/**
 * What `testWith` returns for a known test. Practices are wrapped in the same shape so that
 * `testRecord`, `marksOf` and `resultOf` accept them.
 */
type Taken = NonNullable<ReturnType<typeof testWith>>;

/** Creates a route for the test named by `answerExamID`. The reply is empty unless the test belongs to the session's child. */
const testRoute = (answer: (taken: Taken, call: Call) => Reply) =>
  ({
    for: 'pupil',
    // For an unknown ID `taken?.child` is undefined, so it fails the same comparison as another
    // child's test and gets the same empty reply.
    answer(call: Call) {
      const taken = testWith(call.school, Number(call.params.answerExamID));
      return taken?.child === call.asker ? answer(taken!, call) : {};
    },
  }) as const;

const written = (date: number) => formatDate(date, 'yyyy-MM-dd hh:mm:ss');

/** Generates the average score rate of all users for a topic. */
const rateOfAll = (name: string) => 58 + Math.round(chance(name.length, name.charCodeAt(0)) * 30);

/**
 * Returns points earned as a percentage of the points possible, with one decimal: 17 of 24 gives
 * 70.8. An answer without a score earns 0 but its full points still count. The divisor is at least
 * 1, so no answers give 0 instead of NaN.
 */
const rateIn = (answers: AnswerRecord['answers']) => {
  // Adds up one number per answer. It runs twice, once for the earned and once for the possible
  // points.
  const sum = (read: (answer: AnswerRecord['answers'][number]) => number) =>
    answers.reduce((total, answer) => total + read(answer), 0);
  return (
    Math.round(
      (sum(({ score = 0 }) => score) /
        Math.max(
          1,
          sum(({ item }) => item.score),
        )) *
        1000,
    ) / 10
  );
};

/**
 * `includes` compares object identity, so the answers must refer to the very exercise objects that
 * the paper holds. A copied exercise would drop out of its section's rate.
 */
function typesOf({ answers, sitting }: AnswerRecord) {
  return sitting.paper.sections.map(({ title, exercises }) => {
    const own = answers.filter(({ exercise }) => exercises.includes(exercise));
    return { name: title, rate: rateIn(own), rate_all: rateOfAll(title) };
  });
}

/**
 * Returns the weak knowledge points of a test, each with the pupil's practices of
 * it. Every second one starts with a generated practice.
 */
function weakPointsOf(taken: Taken, { school }: Pick<Call, 'school'>) {
  // `index` counts the points left after the filter, not the points of the test, so the weak
  // points at 0, 2, 4 and so on get `true`. Changing the limit of 60 therefore also shifts which
  // points start with a practice.
  return pointsOf([testRecord(taken)])
    .filter(({ rate }) => rate < 60)
    .map((point, index) => ({
      ...point,
      practices: pointPractices({ school, asker: taken.child }, point.id, index % 2 === 0),
    }));
}

/**
 * Holds keys of the form test ID, hyphen, point ID, so a lecture watched after one test stays
 * unwatched for another. `lecturesFor` reads the set and `finishTagWeike` adds to it.
 */
const watchedLectures = (school: School) => school.feature('watchedLectures', () => new Set<string>());

/** Returns the lectures recommended after a test. The first starts out watched. */
export const lecturesFor = (taken: Taken, school: School) =>
  pointsOf([testRecord(taken)])
    .filter(({ rate }) => rate < 80)
    .map(({ id, name }, index) => ({
      id,
      name: `${name} 重点讲解`,
      weikeUrl: '{origin}/files/lesson.mp4',
      coverImage: '{origin}/files/figures/lesson.svg',
      duration: 10_000,
      playRecord: Number(index === 0 || watchedLectures(school).has(`${taken.test.aeid}-${id}`)),
    }));

/**
 * Gives 1 only if every item was answered with full points. The length check is needed because
 * `every` looks just at the answers present: one perfect answer to a two-item exercise would
 * otherwise pass. An answer without a score does not count as right.
 */
const rightOf = (record: AnswerRecord, exercise: AnswerRecord['answers'][number]['exercise']) => {
  const answers = record.answers.filter((answer) => answer.exercise === exercise);
  return Number(answers.length === exercise.items.length && answers.every(({ score, item }) => score === item.score));
};

/** Returns an exercise's written answers, and whether the pupil still has to score any. */
function scoringOf({ answers }: AnswerRecord, exercise: AnswerRecord['answers'][number]['exercise']) {
  // Written answers are those whose item has no options. Without any, `hasSelfScore` is left out
  // entirely rather than set to 0.
  const written = answers.filter(({ exercise: own, item }) => own === exercise && !item.options.length);
  return {
    ...(written.length && { hasSelfScore: Number(written.some(({ score }) => score === undefined)) }),
    answerExercises: written.map(({ aexid }) => ({ aexid })),
  };
}

/**
 * `score` is worked out from the score rate and the paper, not stored on its own.
 */
const resultOf = ({ test }: Taken) => ({
  answerExamID: test.aeid,
  examID: test.paper.id,
  name: test.paper.title,
  scoreRate: test.scoreRate,
  score: pointsFor(test.scoreRate, test.paper),
  used: test.used,
});

/** Returns the result of each exercise in a test, grouped by the paper's sections. */
function marksOf(taken: Taken) {
  // Numbers run on across sections: if the first section has 3 exercises, the second starts at
  // `exerNo` 4. `answeredID` takes the same position counted from 0.
  const record = testRecord(taken);
  const { paper } = taken.test;
  const all = exercisesIn(paper);
  return paper.sections.map(({ exercises }) =>
    exercises.map((exercise) => ({
      exerciseID: exercise.id,
      answerQuestionID: answeredID(taken.test, all.indexOf(exercise)),
      type: exercise.type,
      right: rightOf(record, exercise),
      exerNo: all.indexOf(exercise) + 1,
      ...scoringOf(record, exercise),
    })),
  );
}

/**
 * Returns the scores of the first and the final assessment in this test's part of the
 * review course. Assessments taken after `test` are left out.
 */
const recordsOf = ({ assessments }: Learning, test: Evaluation) => {
  // Takes the first two matches in stored order. After a single assessment `end` is undefined, and
  // a third or later one is ignored.
  const [first, end] = assessments
    .filter(({ date, part }) => date <= test.date && part === test.part)
    .map(({ scoreRate, paper }) => ({ score: pointsFor(scoreRate, paper), scoreRate }));
  return { first, end };
};

export const routes: Routes = {
  'selvo/evaluation/getEvaluationList': {
    for: 'pupil',
    answer({
      school,
      asker,
      params,
    }): Reply<typeof testList> & Reply<typeof scannedPapersOfPluvo> & Reply<typeof counter> {
      // The scanned scene has its own source and its reply has no `total`.
      if (Number(params.sceneID) === scanned)
        return {
          data: {
            list: scannedPapers(school, asker).slice(
              Number(params.offset),
              Number(params.offset) + Number(params.limit),
            ),
          },
        };
      // A test that is not finished shows a score of 0 and status 0.
      const list = ownTests(learningOf(school.learning, asker)).map(
        ({ aeid, paper, date, scoreRate, used, isFinished }) => ({
          answerExamID: aeid,
          examID: paper.id,
          name: paper.title,
          create: written(date),
          used,
          status: Number(isFinished),
          score: isFinished ? pointsFor(scoreRate, paper) : 0,
        }),
      );
      // `total` counts the tests before slicing, so it does not depend on the page. Offset 20 with
      // limit 10 returns the entries at 20 to 29; both values must be given, or the slice is
      // empty.
      return {
        data: {
          total: list.length,
          list: list.slice(Number(params.offset), Number(params.offset) + Number(params.limit)),
        },
      };
    },
  },

  'selvo/evaluation/getHistoryTest': {
    for: 'pupil',
    // The first assessment of each part is labelled as the first test and later ones as final
    // tests. This depends on the stored order, so the labels are set before `reverse`, which only
    // turns the mapped copy around.
    answer: ({ school, asker }): Reply<typeof assessmentList> => ({
      data: {
        list: learningOf(school.learning, asker)
          .assessments.map((test, index, assessments) => ({
            aeid: test.aeid,
            taskScheduleID: test.part ?? parts.basics,
            name: test.title,
            type: assessments.findIndex(({ part }) => part === test.part) < index ? '终测' : '首测',
            create: written(test.date),
            scoreRate: test.scoreRate,
            needToSelf: Number(waitsForScores(testRecord({ child: asker, test }))),
          }))
          .reverse(),
      },
    }),
  },

  'selvo/evaluation/getScoreDetail': testRoute(
    ({ child, test }, { school }): Reply<typeof testSummary> => ({
      data: {
        title: test.title,
        used: test.used,
        score: pointsFor(test.scoreRate, test.paper),
        scoreRate: test.scoreRate,
        myRank: test.rank,
        records: recordsOf(learningOf(school.learning, child), test),
      },
    }),
  ),

  'selvo/evaluation/getExerciseItemDetail': testRoute((taken): Reply<typeof scoredItems> => {
    const { answers } = testRecord(taken);
    return {
      data: {
        list: exercisesIn(taken.test.paper).flatMap((exercise) =>
          exercise.items.map((item) => {
            // Items are matched by identity. An item with no answer or no score yet gives 0, and 3
            // of 4 points give a rate of 75.
            const score = answers.find((answer) => answer.item === item)?.score ?? 0;
            return {
              exerciseID: exercise.id,
              typeName: typeNames[exercise.type],
              scoreRate: (score / item.score) * 100,
              exerciseItemScore: item.score,
              score,
            };
          }),
        ),
      },
    };
  }),

  'selvo/evaluation/getSortTagsAndAlias': testRoute((taken, call): Reply<typeof testPoints> => {
    const record = testRecord(taken);
    const weak = weakPointsOf(taken, call);
    // A point that is not weak gets 0. A weak one gets 1, or 2 once its latest practice reaches
    // 80. `needToSelf` is added only if there is a practice to look at.
    const standingOf = (point: number) => {
      const [last] = weak.find(({ id }) => id === point)?.practices ?? [];
      if (!last) return { graspStatus: Number(weak.some(({ id }) => id === point)) };
      return {
        graspStatus: last.scoreRate >= 80 ? 2 : 1,
        needToSelf: Number(waitsForScores(testRecord({ child: taken.child, test: last }))),
      };
    };
    return {
      data: {
        main_tags: treeOf([record]).map(({ name, rate }) => ({ name, rate, rate_all: rateOfAll(name) })),
        alias: typesOf(record),
        tags: pointsOf([record]).map(({ id, name, rate }) => ({ tagID: id, name, rate, ...standingOf(id) })),
      },
    };
  }),

  'selvo/evaluation/getAnswerExamTagRate': testRoute((taken, call) => ({
    data: {},
    finishAePush: weakPointsOf(taken, call).filter(({ practices }) => practices.length).length,
  })),

  'selvo/evaluation/getTagWeikes': testRoute(
    (taken, { school }): Reply<typeof testLectures> => ({ data: { list: lecturesFor(taken, school) } }),
  ),

  'selvo/evaluation/finishTagWeike': testRoute(({ test }, { school, params }): Reply<typeof finishedLecture> => {
    // The key must match the one built in `lecturesFor`, where a lecture's ID is its point's ID.
    // Adding it again changes nothing.
    watchedLectures(school).add(`${test.aeid}-${params.weikeID}`);
    return { data: { status: 1 } };
  }),

  'selvo/evaluation/getTagExamDetail': testRoute((taken, call): Reply<typeof practice> => {
    const tagID = Number(call.params.tagID);
    // Accepts every point of the test, weak or not, and rejects points that the test does not
    // cover.
    const known = pointsOf([testRecord(taken)]).find(({ id }) => id === tagID);
    if (!known) return {};
    // Prefers the entry from `weakPointsOf`, so that a weak point shows the same practices here as
    // in the other routes, including the generated one. Other points get their practices without
    // that option.
    const point = weakPointsOf(taken, call).find(({ id }) => id === tagID) ?? {
      ...known,
      practices: pointPractices(call, tagID),
    };
    const [last, before] = point.practices;
    const tagExamData = { pAeid: taken.test.aeid, tagID: point.id };
    // A point without practice still returns `tagExamData`, next to the status and message.
    if (!last) return { status: 23, msg: '还没有练习过这个考点', tagExamData };
    // Compares the latest practice with the one before, or with the point's rate in the test if
    // there is just one. Going from 55 to 70 gives `studyStatus` 1 and `proportion` 15. A drop or
    // a tie gives status 0, and `proportion` holds the size without the sign.
    const change = last.scoreRate - (before?.scoreRate ?? point.rate);
    return {
      data: {
        ...resultOf({ child: taken.child, test: last }),
        exercises: [{ examItemMap: marksOf({ child: taken.child, test: last }).flat() }],
      },
      tagExamData: { ...tagExamData, studyStatus: Number(change > 0), proportion: Math.abs(change) },
    };
  }),

  // Don't check the session, because the apps may send the child's classroom session to this academy route.
  'selvo/evaluation/getAnswerExamDetail': {
    for: 'nobody',
    answer({ school, params }): Reply<typeof testAnswers> & Reply<typeof scannedPaper> {
      const taken = testWith(school, Number(params.answerExamID));
      if (!taken) return {};
      const { test } = taken;
      const all = exercisesIn(test.paper);
      // `marks` has one list per section in the paper's order, which is why it can be read by
      // section index below. Its `exerNo` values agree with those in `topic`, as both count
      // positions in `exercisesIn`.
      const marks = marksOf(taken);
      return {
        data: {
          detail: {
            title: test.title,
            topic: [{ exercises: all.map(({ id }, index) => ({ eid: id, exerNo: index + 1 })) }],
          },
          ...resultOf(taken),
          examScore: test.paper.score,
          exercises: test.paper.sections.map(({ title }, index) => ({ name: title, examItemMap: marks[index] })),
        },
      };
    },
  },

  'dsapi/study/exerFavorite': classroomRoute((uid, { school, params }) => {
    const marked = favoriteQuestions(school);
    // Only the string "1" marks a question; other actions unmark it. The key includes the user, so
    // pupils do not share favourites, and repeating a call has no further effect.
    if (params.action === '1') marked.add(`${uid}-${params.eid}`);
    else marked.delete(`${uid}-${params.eid}`);
    return {};
  }),
};
