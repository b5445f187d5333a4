/*
 * Answers the calls about a pupil's review course, from the overview of its parts down to a single
 * study step. A request narrows from a part to a unit (`scheduleID`), then to a section (`tagID`)
 * and a step (`type`), and the handlers read progress from the school model on each call. They
 * turn that progress into status codes that differ from route to route, so a code must not be
 * reused without checking its route. State changes when a pupil saves a study pace, and the study
 * route passes the opened step on to `seeStep` or `begin`.
 */
import type { studyStep } from '@/features/academy/reviewCourse/api';
import type {
  assessmentReport,
  pointReport,
  practiceReport,
  sectionPage,
  synthesisReport,
  topicPage,
  unitList,
  unitPage,
} from '@/features/academy/reviewCourse/api';
import type {
  courseParts,
  diagnosis,
  planFigures,
  planParts,
  recommended,
  sprintSurvey,
} from '@/features/academy/reviewCourse/overview';
import { testRecord, testWith, waitsForScores } from '../school/academyTests';
import { learningOf } from '../school/learning';
import { finishedRuns, resultOf, resultWith } from '../school/courseRuns';
import { paperNumber } from '../school/printedPapers';
import {
  finishedUnits,
  parts,
  Progress,
  sectionWith,
  seeStep,
  stepPractice,
  topicsOf,
  unitOf,
  unitsOf,
  weaknessesOf,
  weaknessWith,
  weakPointsOf,
  weakPointWith,
  type ReviewSection,
  type ReviewUnit,
} from '../school/reviewCourse';
import { day } from '../school/time';
import type { Call, Reply, Route, Routes } from '../types';
import { strengthenedIn, targetOf } from './courseTasks';
import { begin, hasBought, notBought } from './practice';
import { lecturesFor } from './testReports';

/** The platform's codes for the stages of a unit in the review course. */
const enum StageType {
  /**
   * These values go to the app as `type` and `currentType`, and two of them also choose the paper
   * through `paperNumber`. Changing a value therefore changes which paper is asked for.
   */
  assessment = 1,
  consolidation = 2,
  synthesis = 5,
}

/** The code of the strengthening stage of a unit, in which each section is practised separately. */
const strengthening = 3;
/**
 * Takes the call and unit first, so that the result can be passed straight to `map` over the
 * sections.
 */
const sectionPractice = (call: Call, unit: ReviewUnit) => (section: ReviewSection) => {
  const done = strengthenedIn(call, unit, section);
  return { tagID: section.tagID, title: section.title, status: Number(Boolean(done)), curMod: 0, aeid: done?.aeid };
};

const route = (answer: (call: Call) => Reply): Route => ({ for: 'pupil', answer });

/** Returns the state of a course part's diagnosis, and whether its final test has been taken. */
function diagnosisOf(call: Call, part: number) {
  // A test without a recorded part counts towards the basics.
  const taken = learningOf(call.school.learning, call.asker).assessments.filter(
    (test) => (test.part ?? parts.basics) === part,
  );
  // A pupil with generated progress in this part may have no diagnosis recorded for
  // it. In that case, use all of the pupil's assessments.
  const all =
    taken.length || finishedUnits(call.asker, part) === undefined
      ? taken
      : learningOf(call.school.learning, call.asker).assessments;
  // A test that still waits for scores comes before the first one, so that the pupil is led to
  // finish it. If the second of two tests is waiting, the reply has the second test's `aeid`,
  // `needToSelf` 1 and `hasEndTest` 1. Without tests, `aeid` is undefined, which callers read as
  // not done.
  const waiting = all.find((test) => waitsForScores(testRecord({ child: call.asker, test })));
  return { aeid: (waiting ?? all[0])?.aeid, needToSelf: Number(Boolean(waiting)), hasEndTest: Number(all.length > 1) };
}

const sectionRow = ({ tagID, title, progress, diagnosis }: ReviewSection) => ({
  tagID,
  title,
  status: progress,
  curMod: Number(diagnosis !== undefined),
});
/** Formats a section for a report, adding the score rate of its diagnosis. */
const weakSection = (section: ReviewSection) => ({ ...sectionRow(section), scoreRate: section.diagnosis?.scoreRate });

/** Returns the units that count as weak after the diagnosis. For simplicity these are always the first five, even if they are finished. */
const weakUnits = (call: Call, part: number) => unitsOf(call, part).slice(0, 5);
/**
 * Mastered and reached are separate facts: a unit can be mastered without `isReached`, and
 * `recommendCourse` has a code of its own for that. Counts of finished units use this one, counts
 * of passed units use `reached`.
 */
const done = (units: ReviewUnit[]) => units.filter(({ progress }) => progress === Progress.mastered);
const reached = (units: ReviewUnit[]) => units.filter(({ isReached }) => isReached);

/**
 * Finds where the pupil should go on: the first running unit, and in it the first section not yet
 * mastered. If its sections are all mastered, what remains is the unit's synthesis test. An empty
 * array means that no unit is running.
 */
function latestIn(call: Call, part: number) {
  const unit = unitsOf(call, part).find(({ progress }) => progress === Progress.running);
  if (!unit) return [];
  const section = unit.sections.find(({ progress }) => progress !== Progress.mastered);
  const place = { scheduleID: unit.scheduleID, scheduleName: unit.title, status: 0 };
  return section
    ? { ...place, name: section.title, currentType: StageType.consolidation, curMod: 0, tagID: section.tagID }
    : { ...place, name: '综合测试', currentType: StageType.synthesis };
}

const stepReply = (step?: ReviewSection['steps'][number]) =>
  step && { type: step.type, title: step.title, status: Number(step.isDone) };
/**
 * At either end of the list the missing neighbour is undefined. If no step has this `type`, the
 * index is -1 and `nextType` becomes the first step, so callers must check `step` before they use
 * the neighbours.
 */
const beside = ({ steps }: ReviewSection, type: number) => {
  const index = steps.findIndex((step) => step.type === type);
  return { step: steps[index], prevType: stepReply(steps[index - 1]), nextType: stepReply(steps[index + 1]) };
};

const videos = ['重点讲解', '典型例题精讲'];

/** Returns the content of a knowledge step. Each image in `url` is shown as a separate slide. */
const knowledge = (title: string) => [
  {
    title: '核心概念',
    text: `<p>${title}是高考的必考内容。先弄清概念的适用条件，再记结论。</p><p><img src="{origin}/files/figures/lesson.svg"></p>`,
    url: ['{origin}/files/figures/lesson.svg'],
  },
  {
    title: '常用结论',
    text: '<p>1. 先看定义域，再化简。</p><p>2. 分类讨论时做到不重不漏。</p>',
    url: ['{origin}/files/answer-1.jpg', '{origin}/files/answer-2.jpg'],
  },
];

/**
 * Without a result the rate is 0, the same as for a failed practice. The missing `aeid` is what
 * tells the two apart.
 */
const weakRow = ({ title, result }: { title: string; result?: { scoreRate: number; aeid: number } }) => ({
  title,
  scoreRate: result?.scoreRate ?? 0,
  aeid: result?.aeid,
});

/** Creates the route for a weak point's practice report, which includes the previous attempt's score rate. */
const weakReport = (titleOf: (id: number) => string | undefined) =>
  route((call): Reply<typeof pointReport> => {
    const found = resultWith(call.school, call.params.aeid);
    if (!found) return {};
    const { run, ...result } = found;
    // Runs with the same purpose are attempts at the same weak point, whose id follows the hyphen
    // in `purpose`. For the first attempt the index below is -1, so `before` is undefined and
    // `preRecord` is an empty array.
    const all = finishedRuns(call, run.purpose);
    const before = all[all.indexOf(run) - 1];
    return {
      data: {
        ...result,
        title: titleOf(Number(run.purpose.split('-')[1])),
        preRecord: before ? { scoreRate: resultOf(before).scoreRate } : [],
      },
    };
  });

/** Returns the study paces that the pupil has set, by course part and plan type. */
const ownPaces = ({ school, asker }: Call) =>
  (school.feature('paces', () => ({}) as Record<number, Record<string, { value: number; start: number }>>)[asker] ??=
    {});

export const routes: Routes = {
  'selvo/task/getCourseTarget': route(
    (call): Reply<typeof courseParts> => ({
      data: {
        list: [
          ...[parts.basics, parts.topics].map((scheduleID) => {
            // A diagnosis counts as done as soon as it has an `aeid`, even while it waits for
            // scores. The sprint entry below has no statuses, because no diagnosis is looked up
            // for it.
            const { aeid, needToSelf } = diagnosisOf(call, scheduleID);
            return { scheduleID, statuses: { isDone: Number(aeid !== undefined), needToSelf, aeid } };
          }),
          { scheduleID: parts.sprint, tagID: parts.sprint },
        ],
      },
    }),
  ),

  'selvo/evaluation/isDoneTaskScheduleResource': route(
    (call): Reply<typeof diagnosis> => ({ data: diagnosisOf(call, Number(call.params.taskScheduleID)) }),
  ),

  'selvo/evaluation/recommendCourse': route((call): Reply<typeof recommended> => {
    const part = Number(call.params.taskScheduleID);
    // The code is 0 for open, 1 for running, 2 for mastered and reached, and 3 for mastered but
    // not reached.
    const stateOf = ({ progress, isReached }: ReviewUnit) =>
      ({ [Progress.open]: 0, [Progress.running]: 1, [Progress.mastered]: isReached ? 2 : 3 })[progress];
    return {
      data: {
        scheduleList: weakUnits(call, part).map((unit, index) => ({
          scheduleID: unit.scheduleID,
          scheduleName: unit.title,
          status: stateOf(unit),
          isFree: Number(!index),
        })),
        latestPractice: latestIn(call, part),
      },
    };
  }),

  'selvo/evaluation/getBaseSchedule': route((call): Reply<typeof planFigures> => {
    const units = weakUnits(call, Number(call.params.taskScheduleID));
    const taken = testWith(call.school, Number(call.params.answerExamID));
    // Lectures depend on the test named in the call. If it is not found, both lecture counts are 0
    // and the rate is undefined, while the unit counts are still sent.
    const lectures = taken ? lecturesFor(taken, call.school) : [];
    const weikePass = lectures.filter(({ playRecord }) => playRecord).length;
    return {
      data: {
        weikeTotal: lectures.length,
        weikePass,
        scheduleFin: done(units).length,
        schedulePass: reached(units).length,
        scoreRate: taken?.test.scoreRate,
      },
    };
  }),

  'selvo/evaluation/getSchedulePlan': route((call): Reply<typeof planParts> => {
    const part = Number(call.params.scheduleID);
    const taken = testWith(call.school, Number(call.params.answerExamID));
    const lectures = taken ? lecturesFor(taken, call.school) : [];
    const topics = topicsOf(call);
    /** Builds a study plan. `value` is the pace: items per day for `scheduleType` 1 and 4, otherwise days per item. */
    const planned = (value: number, total: number, finishTotal: number, days: number) => {
      const start = Date.now() - 6 * day;
      return { value, total, finishTotal, start, end: start + days * day };
    };
    // The entries are functions, so that only the requested plans are worked out.
    const all: Record<string, () => ReturnType<typeof planned>> = {
      // At two lectures a day the days are rounded up: 9 lectures take 5 days.
      1: () =>
        planned(
          2,
          lectures.length,
          lectures.filter(({ playRecord }) => playRecord).length,
          Math.ceil(lectures.length / 2),
        ),
      2: () =>
        planned(
          3,
          weakUnits(call, part).length,
          reached(weakUnits(call, part)).length,
          3 * weakUnits(call, part).length,
        ),
      3: () =>
        planned(3, unitsOf(call, part).length, reached(unitsOf(call, part)).length, 3 * unitsOf(call, part).length),
      // This plan has fixed figures. It started six days ago and runs for nine, so it ends three
      // days from now unless the pupil has set a pace.
      4: () => planned(1, 9, 3, 9),
      5: () =>
        planned(
          2,
          topics.length,
          topics.filter(({ progress }) => progress === Progress.mastered).length,
          2 * topics.length,
        ),
    };
    // Several types can be asked for at once, separated by commas, and unknown ones are dropped:
    // `1,4,9` gives plans 1 and 4.
    const wanted = String(call.params.scheduleType)
      .split(',')
      .filter((type) => type in all);
    return {
      data: Object.fromEntries(
        wanted.map((type) => {
          const one = all[type]!();
          const own = ownPaces(call)[`${call.params.scheduleID} ${type}`];
          if (own) {
            // A pace of the pupil's own is applied to the items still left. Type 1 with 9
            // lectures, 3 of them played, and a pace of 4 a day leaves 6, which is 2 days after
            // rounding up. Type 2 with 3 units left at 4 days each takes 12 days. The list of
            // types here must match the meaning of `value` described above.
            const left = one.total - one.finishTotal;
            const days = ['1', '4'].includes(type) ? Math.ceil(left / own.value) : left * own.value;
            // `own` replaces the pace and the start, so the end is counted from the moment the
            // pace was saved, not from the default start six days ago.
            Object.assign(one, own, { end: own.start + days * day });
          }
          // `timeTask` is the time left in milliseconds. It turns negative once the plan has
          // ended, and `timeoutStatus` is then 1.
          return [type, { ...one, timeTask: one.end - Date.now(), timeoutStatus: Number(one.end < Date.now()) }];
        }),
      ),
    };
  }),

  'selvo/evaluation/saveSchedulePlan': route((call) => {
    const { scheduleID, scheduleType, value } = call.params;
    // The key must have the same form as in `getSchedulePlan`, with a space between part and type.
    // Saving again replaces the pace and restarts the plan from now.
    ownPaces(call)[`${scheduleID} ${scheduleType}`] = { value: Number(value), start: Date.now() };
    return {};
  }),

  'rvsapi/totalReview/getSprintSurvey': route(
    (call): Reply<typeof sprintSurvey> => ({ data: { liveNum: 9, sprintTagNum: topicsOf(call).length } }),
  ),

  'selvo/task/index': route((call): Reply<typeof unitList> => {
    const part = Number(call.params.scheduleID);
    const units = unitsOf(call, part);
    const sections = units.flatMap((unit) => unit.sections);
    const passed = sections.filter(({ progress }) => progress === Progress.mastered).length;
    // These codes differ from those of `recommendCourse`: here running is 0, mastered 1 and open
    // 2.
    const states = { [Progress.running]: 0, [Progress.mastered]: 1, [Progress.open]: 2 };
    // The check of the length keeps a part without sections at 0 instead of dividing by zero. With
    // 7 of 24 sections passed, the progress is 29.
    return {
      data: {
        progress: sections.length && Math.round((passed / sections.length) * 100),
        survey: { tagPass: passed, schedulePass: reached(units).length, scheduleTotal: units.length },
        latestPractice: latestIn(call, part),
        chapterList: units.map((unit, index) => ({
          scheduleID: unit.scheduleID,
          title: unit.title,
          status: states[unit.progress],
          isFinish: Number(unit.isReached),
          isFree: Number(!index),
        })),
      },
    };
  }),

  'selvo/task/page': route((call): Reply<typeof unitPage> => {
    const asked = Number(call.params.scheduleID);
    const units = unitsOf(call, targetOf(call).part);
    // Without a unit id, this opens the first unit of the target part that is not yet reached. If
    // the whole part is reached there is none, and the reply is empty.
    const unit = asked ? unitOf(call, asked) : units.find(({ isReached }) => !isReached);
    if (!unit) return { data: [] };
    const { assessment, synthesis, sections } = unit;
    // A stage with a result has status 1 and carries its figures. Without one it is 2 if the pupil
    // may start it and 0 if it is still locked.
    const stage = (result: typeof assessment, isOpen: boolean) =>
      result
        ? { typeStatus: 1, scoreRate: result.scoreRate, rank: result.rank, aeid: result.aeid }
        : { typeStatus: isOpen ? 2 : 0 };
    const isLearnt = sections.every(({ progress }) => progress === Progress.mastered);
    // The assessment is open from the start and unlocks the three other stages at once; until then
    // the two lists of sections stay empty. Consolidation becomes 1 when its sections are all
    // mastered, whereas strengthening stays at 2.
    return {
      data: {
        title: '提分课程',
        task: {
          title: unit.title,
          scheduleID: unit.scheduleID,
          situation: [
            {
              type: StageType.assessment,
              eid: paperNumber(unit.scheduleID, StageType.assessment),
              ...stage(assessment, true),
            },
            {
              type: StageType.consolidation,
              typeStatus: assessment ? (isLearnt ? 1 : 2) : 0,
              list: assessment ? sections.map(sectionRow) : [],
            },
            {
              type: strengthening,
              typeStatus: assessment ? 2 : 0,
              list: assessment ? sections.map(sectionPractice(call, unit)) : [],
            },
            {
              type: StageType.synthesis,
              eid: paperNumber(unit.scheduleID, StageType.synthesis),
              ...stage(synthesis, assessment !== undefined),
            },
          ],
        },
      },
    };
  }),

  'selvo/task/profileReport': route((call): Reply<typeof assessmentReport> => {
    const unit = unitOf(call, Number(call.params.scheduleID));
    if (!unit?.assessment) return { data: [] };
    const {
      assessment: { wrong, halfRight },
      synthesis,
    } = unit;
    // `wrong` must follow the spread, or the plain count would overwrite the sum: 3 wrong and 2
    // half right are reported as 5.
    return {
      data: {
        ...unit.assessment,
        // An assessment report has no "half right" count, so count those answers as wrong.
        wrong: wrong + halfRight,
        weak: unit.sections.map(weakSection),
        synthesis: synthesis && { scoreRate: synthesis.scoreRate, aeid: synthesis.aeid },
      },
    };
  }),

  'selvo/task/synthesisReport': route((call): Reply<typeof synthesisReport> => {
    // The report puts two ranks side by side: the spread brings the synthesis test's own, and
    // `accessRank` holds the one from the unit's assessment.
    const unit = unitOf(call, Number(call.params.scheduleID));
    if (!unit?.synthesis) return { data: [] };
    return {
      data: {
        ...unit.synthesis,
        accessRank: unit.assessment?.rank,
        isFinish: Number(unit.isReached),
        // svapp's server (`study`) reports weak sections instead of weak points.
        ...(call.server === 'study'
          ? { weak: unit.sections.map(weakSection) }
          : {
              weaknesses: weaknessesOf(call, unit).map((weakness) => ({
                ...weakRow(weakness),
                weaknessID: weakness.id,
              })),
            }),
      },
    };
  }),

  'selvo/task/getPointReport': weakReport((id) => weakPointWith(id)?.title),
  'selvo/task/getWeaknessReport': weakReport((id) => weaknessWith(id)?.title),

  'rvsapi/totalReview/getSprintTags': route((call): Reply<typeof topicPage> => {
    // `tagID` works on two levels. The sprint part's own id lists the topics, so it is tested
    // first; another value is taken as a topic's id and lists its chapters.
    const topics = topicsOf(call);
    if (Number(call.params.tagID) === parts.sprint)
      return {
        data: { name: '冲刺篇', childTags: topics.map(({ id, name, progress }) => ({ id, name, status: progress })) },
      };
    const topic = topics.find(({ id }) => id === Number(call.params.tagID));
    return {
      data: {
        name: topic?.name,
        childTags: topic?.chapters.map(({ tagID, title, progress }) => ({ id: tagID, name: title, status: progress })),
      },
    };
  }),

  'rvsapi/totalReview/situation': route((call): Reply<typeof sectionPage> => {
    const section = sectionWith(call, Number(call.params.tagID));
    if (!section) return { data: [] };
    // The last digit of `tagID` is the section's number in its unit, and the digit before it is
    // what the study route tests for free access. Thus 112 is section 2 with digit 1, which is
    // free, while 123 is section 3 with digit 2, which must be bought.
    return {
      data: {
        title: section.title,
        page: `第${section.tagID % 10}节`,
        header: section.diagnosis ?? [],
        weakPoint:
          !section.diagnosis || call.server === 'study'
            ? undefined
            : weakPointsOf(call, section).map((point) => ({ ...weakRow(point), reviewRecordID: point.id })),
        menu: section.steps.map(({ isDone, result, ...step }) => ({
          ...step,
          status: Number(isDone),
          scoreRate: result?.scoreRate ?? 0,
        })),
      },
    };
  }),

  'rvsapi/totalReview/study': route((call): Reply<typeof studyStep> => {
    const { params } = call;
    const section = sectionWith(call, Number(params.tagID));
    // Without a `type`, open the first unfinished step, or the last practice if all are done.
    const type =
      params.type === '' || params.type === undefined
        ? ((section?.steps.find(({ isDone }) => !isDone) ?? section?.steps.filter(({ result }) => result).at(-1))
            ?.type ?? 0)
        : Number(params.type);
    const { step, ...neighbours } = section ? beside(section, type) : {};
    // This comes before the purchase check, so an unknown step is reported as not found even to a
    // pupil who has not bought the course.
    if (!section || !step) return { status: 1, msg: '没有找到这个学习环节' };
    // The first unit and the sprint's first topic are free.
    if (Math.floor(section.tagID / 10) % 10 !== 1 && !hasBought(call)) return notBought;
    const practice = stepPractice(section, type);
    // A negative `turn` means that the step shows videos and notes instead of an exercise, and the
    // reply below uses the same test. The call stands after the purchase check, so a refused
    // request does not reach `seeStep`.
    if (practice.turn! < 0) seeStep(call, section.tagID, type);
    // The first video becomes the main one and the rest are offered as related. Their ids extend
    // the section's: section 123 gives 1230 and 1231, so more than ten videos would run into the
    // next section's ids.
    const [weike, ...relateWeike] = videos.map((name, index) => ({
      title: `${section.title}：${name}`,
      url: '{origin}/files/lesson.mp4',
      duration: 10,
      reviewScheID: section.tagID * 10 + index,
    }));
    return {
      data: {
        type,
        tagID: section.tagID,
        scheduleType: params.scheduleType,
        taskScheduleID: params.taskScheduleID,
        currentType: { title: step.title },
        ...neighbours,
        content:
          practice.turn! < 0
            ? { weike, relateWeike, review: knowledge(section.title) }
            : { type: 1, exercise: begin(call, practice) },
      },
    };
  }),

  'rvsapi/totalReview/finishWeike': route(() => ({})),

  'rvsapi/totalReview/prase': route((call): Reply<typeof practiceReport> => {
    const section = sectionWith(call, Number(call.params.tagID));
    const type = Number(call.params.type);
    const { step, nextType } = section ? beside(section, type) : {};
    // A step without a result gives an empty array. The `!` holds because `step` is found only
    // through an existing section, and this check also keeps out the `nextType` that `beside`
    // returns for an unknown type.
    return { data: step?.result ? { ...step.result, type, tagID: section!.tagID, nextType } : [] };
  }),
};
