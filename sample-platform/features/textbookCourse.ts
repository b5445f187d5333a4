/*
 * Answers a pupil's requests about textbook courses: adding books, spending cards, playing levels
 * and unit challenges, and reading the results. A level is a practice run whose purpose string
 * carries the point and the difficulty, so the result routes recover both from the run's id. A
 * unit challenge is a paper instead, and its rate comes from the pupil's submitted attempts. Stars
 * and coins for a level are awarded while its result is read, so the schedules show a pass once
 * `getPassTip` or `parse` has run.
 */
import type {
  chapterSchedule,
  courseList,
  courseSchedule,
  lectures,
  levelBox,
  passReport,
  passTip,
  unitStatus,
} from '@/apps/dremo/textbookCourse/api';
import type { bookList } from '@/apps/dremo/textbookCourse/books';
import type { ownedCards, usedCards } from '@/apps/dremo/textbookCourse/cards';
import type { unitAssessment, unitRecord } from '@/apps/dremo/unitChallenge/api';
import { testRecord, testWith } from '../school/academyTests';
import { exerciseWith } from '../school/exercises';
import { pointsOf } from '../school/knowledge';
import { learningOf, pointsFor, type Evaluation } from '../school/learning';
import { practise } from '../school/papers';
import {
  beginRun,
  isOver,
  latestRun,
  runWith,
  scorePractised,
  scoresIn,
  situationOf,
  type PracticeRun,
} from '../school/practice';
import { subjects, textbooks, type Textbook } from '../school/subjects';
import {
  addCourse,
  exercisesAt,
  nextPoint,
  placeOf,
  pointsIn,
  prolong,
  statusOf,
  studyOf,
  type CourseChapter,
  type TextbookCourse,
} from '../school/textbookCourse';
import { minute } from '../school/time';
import type { Call, Reply, Route, Routes } from '../types';
import { madeFor, refresh, save, scoreAnswers, sheetOf, testFor } from './paperList';
import { practised, submit } from './practice';

const edition = '人教版';
/**
 * The empty first entry lets the indexes 1 to 3 stand for the stages. Grades up to 6 give 1,
 * grades 7 to 9 give 2 and higher ones 3, so grade 8 reads 初中.
 */
const stages = ['', '小学', '初中', '高中'];
const stageOf = ({ gradeID }: Textbook) => stages[gradeID <= 6 ? 1 : gradeID <= 9 ? 2 : 3]!;
/**
 * Removes the first occurrence of the subject's name with its trailing space. A title without it
 * stays as it is.
 */
const nameOf = ({ title, subject }: Textbook) => title.replace(`${subjects[subject]} `, '');

const forPupil = (answer: (call: Call) => Reply): Route => ({ for: 'pupil', answer });
const missing = (what: string) => ({ status: 1, msg: `没有找到${what}` });

/**
 * A missing or non-numeric `teachCourseID` becomes NaN, which equals no id, so the result is
 * undefined, as it is for an unknown course.
 */
const courseIn = ({ school, asker, params }: Call) =>
  studyOf(school, asker).courses.find(({ id }) => id === Number(params.teachCourseID));

/**
 * `expireStatus` runs opposite to `statusOf`: status 1 is sent as 0, and every other status as 1.
 */
const courseRecord = (course: TextbookCourse) => ({
  id: course.id,
  textBookID: course.book.id,
  textBookName: nameOf(course.book),
  subjectID: course.book.subject,
  subjectName: subjects[course.book.subject],
  version: edition,
  schoolTypeName: stageOf(course.book),
  cover: '',
  expireStatus: statusOf(course) === 1 ? 0 : 1,
});

const sum = <Row>(rows: Row[], read: (row: Row) => number) => rows.reduce((total, row) => total + read(row), 0);
/**
 * Gives one star for each threshold reached, so a rate of 80 passes 60, 65 and 75 and earns 3. An
 * absent rate counts as 0 and earns none.
 */
const unitStars = (rate = 0) => [60, 65, 75, 85, 95].filter((least) => rate >= least).length;
/**
 * Used for the exercise counts in the schedules. A run takes its exercises from `exercisesAt`,
 * which this number doesn't control.
 */
const setLength = 5;

/** Returns the paper of a chapter's unit challenge. */
function unitPaper(call: Call, { course, chapter }: { course: TextbookCourse; chapter: CourseChapter }) {
  // The chapter must have at least one section, because the first section's name is passed on. The
  // chapter's position in the course is passed too.
  const make = () =>
    practise(course.book.gradeID, course.book.subject, chapter.sections[0]!.name, course.chapters.indexOf(chapter), 8);
  // The number is derived from the chapter's id (chapter 12 gives 5000012), so repeated requests
  // for a chapter ask `madeFor` for the same paper.
  return madeFor(call, 5_000_000 + chapter.id, `${chapter.name} 单元大闯关`, 0, make);
}

/**
 * Lists the asker's submitted tests on the unit's paper. This can also create a test, so even the
 * routes that only report a rate may change the pupil's learning record.
 */
function attemptsAt(call: Call, unit: { course: TextbookCourse; chapter: CourseChapter }): Evaluation[] {
  const paper = unitPaper(call, unit);
  // A function rather than a value, because the list has to be read again after a test may have
  // been added below.
  const attempts = () =>
    learningOf(call.school.learning, call.asker).papers.filter(
      (test) => test.paper.id === paper.id && testRecord({ child: call.asker, test }).state === 'submitted',
    );
  // A chapter can have a `challengeRate` without any submitted test. A test is then prepared, so
  // that there is an attempt behind the rate.
  if (!attempts().length && unit.chapter.challengeRate) {
    const test = testFor(call, paper);
    // These fields are set before `refresh` is called, so it works on the changed test.
    Object.assign(test, { state: undefined, wrong: 1, used: 18 * minute });
    refresh(call.asker, test);
  }
  return attempts();
}

/**
 * The leading 0 is the result when there are no attempts; `Math.max` without arguments would
 * return -Infinity.
 */
const bestRate = (tests: Evaluation[]) => Math.max(0, ...tests.map(({ scoreRate }) => scoreRate));

/**
 * Point 31 at difficulty 2 gives `pass-31-2`. `passResult` splits this on hyphens, so the format
 * and the order of the parts must stay in step with it.
 */
const purposeOf = (pointID: unknown, difficulty: unknown) => `pass-${pointID}-${difficulty}`;
/**
 * Returns the percentage of the attainable score, rounded to one decimal: 2 out of 3 becomes 667
 * and then 66.7. Without any scores the division gives NaN, which fails the comparison with
 * `enough`.
 */
const passRate = (run: PracticeRun) => {
  const scores = scoresIn(run);
  return Math.round((sum(scores, ({ score }) => score) / sum(scores, ({ exerscore }) => exerscore)) * 1000) / 10;
};
const enough = 60;

/**
 * Returns the result of a "pass" (one difficulty level of a knowledge point) and the
 * level to play next. Awards a star if the pupil scored enough.
 */
function passResult({ school, asker, params }: Call) {
  const run = runWith(school, Number(params.aeid));
  // `pass-31-2` splits into NaN, 31 and 2, and the first is skipped. If there is no run, both
  // values are undefined and the check below ends the call.
  const [, pointID, difficulty] = run?.purpose.split('-').map(Number) ?? [];
  const place = run && placeOf(school, asker, pointID);
  if (!run || !place || !difficulty) return undefined;
  const { chapter } = place;
  const point = pointsIn(chapter).find(({ id }) => id === pointID)!;
  const rate = passRate(run);
  // An unfinished run doesn't pass, however high its rate already is. A rate of exactly 60 does.
  const isPass = isOver(run) && rate >= enough;
  // Stars only go up, and coins are replaced rather than added, so reading a result twice or
  // replaying an easier level changes nothing. Passing difficulty 3 with 2 stars gives 3 stars and
  // 15 coins.
  if (isPass && point.stars < difficulty) Object.assign(point, { stars: difficulty, coin: difficulty * 5 });
  // A pass below difficulty 3 stays on the same point. Otherwise `nextPoint` chooses, and it is
  // called after the award so that the new stars are already set.
  const next = difficulty < 3 && isPass ? point : nextPoint(chapter);
  // `next` can be undefined despite the assertion. No section contains it then, and the result
  // below leads to the unit challenge.
  const section = chapter.sections.find(({ points }) => points.includes(next!));
  // After passing difficulty 1 the next is 2; for a point chosen by `nextPoint` it is one above
  // its stars. With no point left, the chapter becomes the tag and the difficulty is 0, which
  // `passer/test` treats as a unit challenge.
  return {
    run,
    chapter,
    rate,
    isPass,
    point,
    next:
      next && section
        ? {
            nextDifficulty: next === point && isPass ? difficulty + 1 : next.stars + 1,
            nextPointID: next.id,
            nextTagID: section.id,
            nextType: 1,
          }
        : { nextDifficulty: 0, nextPointID: 0, nextTagID: chapter.id, nextType: 3 },
  };
}

/**
 * The ids are positions counted from 1, so they are unique only within one reply.
 */
const lecturesOn = (names: string[]): Reply<typeof lectures> => ({
  data: names.map((name, index) => ({
    id: index + 1,
    name,
    weikeUrl: '{origin}/files/lesson.mp4',
    coverImage: '{origin}/files/figures/lesson.svg',
    duration: 10_000,
  })),
});

const cardsOf = ({ school, asker }: Call) => studyOf(school, asker).cards;

/** Routes for textbook courses: chapters, difficulty levels of knowledge points, unit challenges and prepaid cards. */
export const routes: Routes = {
  'teachCourse/default/textBooks': forPupil(
    (): Reply<typeof bookList> => ({
      data: {
        list: textbooks.map((book) => ({
          id: book.id,
          name: nameOf(book),
          subjectName: subjects[book.subject],
          versionName: edition,
          cover: '',
          schoolTypeName: stageOf(book),
        })),
      },
    }),
  ),
  'teachCourse/default/getTeachCourse': forPupil(
    ({ school, asker }): Reply<typeof courseList> => ({
      data: { list: studyOf(school, asker).courses.map(courseRecord) },
    }),
  ),
  'teachCourse/default/addTeachCourse': forPupil(({ school, asker, params }) => {
    const book = textbooks.find(({ id }) => id === Number(params.textBookID));
    if (!book) return missing('教材');
    const { courses } = studyOf(school, asker);
    // Adding a book that the pupil already has returns the existing course's id instead of
    // creating a second course.
    return {
      teachCourseID: (courses.find((course) => course.book.id === book.id) ?? addCourse(school, asker, book)).id,
    };
  }),
  'teachCourse/default/removeTeachCourse': forPupil((call) => {
    const study = studyOf(call.school, call.asker);
    // `courseIn` searches `study.courses` during the filtering, which works because the list is
    // replaced only afterwards. An unknown id removes nothing.
    study.courses = study.courses.filter((course) => course !== courseIn(call));
    return {};
  }),
  'teachCourse/default/activationTeachCourse': forPupil((call) => {
    const course = courseIn(call);
    // A card can be spent once: any entry in `spentOn` excludes it here and moves it from the
    // owned list to the used list.
    const card = cardsOf(call).find(({ cardID, spentOn }) => cardID === call.params.cardID && !spentOn.length);
    // Both are checked before anything changes, so a failed request neither spends the card nor
    // prolongs the course.
    if (!course || !card) return missing(course ? '这张卡' : '课程');
    card.spentOn.push({ course: course.id, end: prolong(course, card.days) });
    return {};
  }),

  'teachCourse/default/getCourseSchedule': forPupil(
    (call): Reply<typeof courseSchedule> => ({
      data: {
        list: courseIn(call)?.chapters.map((chapter) => {
          // Two points with 3 stars and 1 star and a challenge rate of 80 give 4 + 3 = 7 stars, 10
          // exercises and 1 finished point.
          const points = pointsIn(chapter);
          return {
            id: chapter.id,
            name: chapter.name,
            star: sum(points, ({ stars }) => stars) + unitStars(chapter.challengeRate),
            coin: sum(points, ({ coin }) => coin),
            exerciseTotal: points.length * setLength,
            totalPoint: points.length,
            finishPoint: points.filter(({ stars }) => stars === 3).length,
          };
        }),
      },
    }),
  ),
  'teachCourse/default/getChapterSchedule': forPupil((call): Reply<typeof chapterSchedule> => {
    const place = placeOf(call.school, call.asker, call.params.tagID);
    if (!place) return missing('这一章');
    const { chapter } = place;
    const next = nextPoint(chapter);
    const rate = bestRate(attemptsAt(call, place));
    // A best rate of 80 gives 3 stars and 30 coins. The unit is `current` only when no point is
    // left to play and no attempt has scored above 0.
    return {
      data: {
        name: chapter.name,
        star: unitStars(rate),
        coin: unitStars(rate) * 10,
        current: Number(!next && !rate),
        finishPoint: pointsIn(chapter).filter(({ stars }) => stars === 3).length,
        child: chapter.sections.map(({ id, name, points }) => ({
          id,
          name,
          star: sum(points, ({ stars }) => stars),
          child: points.map((point) => ({
            id: point.id,
            name: point.name,
            star: point.stars,
            coin: point.coin,
            exercises: setLength,
            current: Number(point === next),
            isFree: Number(point.isFree),
          })),
        })),
      },
    };
  }),
  'teachCourse/default/AjaxChoosePointDifficultyBox': forPupil(({ school, asker, params }): Reply<typeof levelBox> => {
    const place = placeOf(school, asker, params.pointID);
    // An unknown point counts as having no stars, so the reply still lists three levels. With 2
    // stars, the first two are marked as earned.
    const stars = place ? (pointsIn(place.chapter).find(({ id }) => id === Number(params.pointID))?.stars ?? 0) : 0;
    return {
      data: {
        list: [1, 2, 3].map((difficulty) => ({
          difficulty,
          pointID: Number(params.pointID),
          tagID: Number(params.tagID),
          type: 1,
          star: Number(stars >= difficulty),
        })),
      },
    };
  }),

  'teachCourse/passer/test': forPupil((call) => {
    const { pointID, tagID } = call.params;
    // A missing difficulty becomes NaN and is handled like 0: the request is for the unit
    // challenge, which is found by `tagID` instead of `pointID`.
    const difficulty = Number(call.params.difficulty);
    const place = placeOf(call.school, call.asker, difficulty ? pointID : tagID);
    if (!place) return missing('这一关');
    const { course, chapter } = place;
    if (!difficulty) {
      const paper = unitPaper(call, place);
      const test = testFor(call, paper);
      return {
        data: { ...sheetOf(call.asker, paper, test), aeid: test.aeid, spend: 1800, teachCourseRecordID: course.id },
      };
    }
    const point = pointsIn(chapter).find(({ id }) => id === Number(pointID))!;
    // Free points can be played whatever the course's status; others need status 1.
    if (!point.isFree && statusOf(course) !== 1) return { status: 66, msg: '您还未购买课程' };
    const purpose = purposeOf(pointID, difficulty);
    // An unfinished run is resumed under its old `aeid`, so asking again keeps the progress. A new
    // run begins only if there is none or the latest is over.
    const begun = latestRun(call.school, call.asker, purpose);
    const run =
      begun && !isOver(begun)
        ? begun
        : beginRun(call.school, call.asker, purpose, exercisesAt(course, point, difficulty));
    return {
      data: {
        aeid: run.aeid,
        examID: run.aeid,
        title: point.name,
        spend: 0,
        tagID,
        teachCourseRecordID: course.id,
        situation: situationOf(run),
      },
    };
  }),
  'teachCourse/passer/getExercise': forPupil(({ params }) => ({
    data: exerciseWith(params.exerciseID) && practised(Number(params.exerciseID)),
  })),
  'teachCourse/passer/post': submit,
  'teachCourse/passer/selfAppraises': forPupil((call) => {
    const data = JSON.parse(call.params.data) as { appraise: { aexid: number; myscore: number }[][] };
    // `every` stops at the first entry that `scorePractised` doesn't accept, and the whole request
    // then goes to `scoreAnswers`, with `data` already parsed. An empty list counts as practice.
    const isPractice = data.appraise
      .flat()
      .every(({ aexid, myscore }) => scorePractised(call.school, Number(aexid), Number(myscore)));
    return isPractice ? {} : scoreAnswers({ ...call, params: { data } });
  }),
  'teachCourse/passer/getPassTip': forPupil((call): Reply<typeof passTip> => {
    // This call may award the stars, so `point` already holds the new totals when the reply is
    // built.
    const result = passResult(call);
    if (!result) return missing('这一关');
    const { isPass, rate, point, next } = result;
    return { data: { isPass: Number(isPass), scoreRate: rate, star: point.stars, coin: point.coin, ...next } };
  }),
  'teachCourse/passer/parse': forPupil((call): Reply<typeof passReport> => {
    const result = passResult(call);
    if (!result) return missing('报告');
    const { run, chapter, point, next } = result;
    return {
      data: { eid: run.aeid, title: point.name, chapterID: chapter.id, situation: scoresIn(run), nextPass: next },
    };
  }),
  'croom/passer/getRecommend2': forPupil(({ params }) =>
    lecturesOn([
      `${exerciseWith(params.eid)?.point ?? ''} 思路讲解`,
      `${exerciseWith(params.eid)?.point ?? ''} 易错点`,
    ]),
  ),

  'teachCourse/passer/getUnitStatus': forPupil((call): Reply<typeof unitStatus> => {
    // An unknown tag isn't an error here: it gives a best rate of 0 and no exam id.
    const place = placeOf(call.school, call.asker, call.params.tagID);
    const attempts = place ? attemptsAt(call, place) : [];
    return { data: { maxScoreRate: bestRate(attempts), answerExamID: attempts[0]?.aeid } };
  }),
  'teachCourse/passer/SaveAnswers': forPupil(save),
  'croom/exam/GetStudentReport2': forPupil(({ school, params }): Reply<typeof unitRecord> => {
    const test = testWith(school, Number(params.answerExamID))?.test;
    return test
      ? {
          data: {
            title: test.title,
            score: pointsFor(test.scoreRate, test.paper),
            scoreRate: test.scoreRate,
            used: test.used,
          },
        }
      : missing('报告');
  }),
  'teachCourse/passer/getUnitAssessReport': forPupil(({ school, params }): Reply<typeof unitAssessment> => {
    const taken = testWith(school, Number(params.aeid));
    if (!taken) return missing('报告');
    // Each difficulty gets `rate + 10 - diff * 5`, kept within 0 and 100. A rate of 98 gives 93
    // for difficulty 3, 100 (cut from 103) for 1 and 98 for 2.
    const rate = taken.test.scoreRate;
    return {
      data: {
        siteAvgUsed: 1260.4,
        exerciseDiff: [3, 1, 2].map((diff) => ({ diff, scoreRate: Math.max(0, Math.min(100, rate + 10 - diff * 5)) })),
        achieve: pointsOf([testRecord(taken)])
          .map(({ id, name, rate: scoreRate }) => ({ id, name, scoreRate }))
          .reverse(),
      },
    };
  }),
  'teachCourse/passer/getRecommendByTagID': forPupil(() => lecturesOn(['知识点精讲', '典型例题'])),

  'teachCourse/payCard/getMyPayCardList': forPupil(
    (call): Reply<typeof ownedCards> => ({
      data: {
        list: cardsOf(call)
          .filter(({ spentOn }) => !spentOn.length)
          .map(({ cardID, cardTypeID, days, activeTime }) => ({
            cardID,
            cardTypeID,
            active: new Date(activeTime).toISOString().slice(0, 19).replace('T', ' '),
            validity: days,
          })),
      },
    }),
  ),
  'teachCourse/payCard/getMyPayCardUsedList': forPupil(
    (call): Reply<typeof usedCards> => ({
      data: {
        list: cardsOf(call)
          .filter(({ spentOn }) => spentOn.length)
          .map(({ cardTypeID, days, activeTime, spentOn }) => ({
            cardTypeID,
            activeTime,
            timeLength: days,
            hasCourses: spentOn.flatMap(({ course, end }) => {
              // The pupil may have removed the course since. The empty array makes `flatMap` drop
              // it, while the card itself stays in the list.
              const found = studyOf(call.school, call.asker).courses.find(({ id }) => id === course);
              return found ? [{ ...courseRecord(found), end }] : [];
            }),
          })),
      },
    }),
  ),
};
