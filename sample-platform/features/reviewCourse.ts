import type { assessmentReport, practiceReport, sectionPage, synthesisReport, topicPage, unitList, unitPage } from '@/features/reviewCourse/api';
import type { courseParts, planFigures, recommended, sprintSurvey } from '@/features/reviewCourse/overview';
import { testRecord, testWith, waitsForScores } from '../school/academyTests';
import { learningOf } from '../school/learning';
import {
  assessmentOf, finishedUnits, isStepDone, parts, practiceOf, Progress, sectionWith, steps, synthesisOf, topicsOf, unitOf, unitsOf,
  type ReviewSection, type ReviewUnit,
} from '../school/reviewCourse';
import type { Call, Reply, Route, Routes } from '../types';
import { begin } from './practice';
import { lecturesFor } from './testReports';

/** Answers a child's call; `child` is its academy uid. */
const forChild = (answer: (child: number, call: Call) => Reply): Route => ({ for: 'pupil', answer: (call) => answer(call.asker, call) });

/** The test that the course began with and, once it is taken, the final one. */
const assessmentsOf = ({ school, asker }: Call) => learningOf(school.learning, asker).assessments;

const aeidOf = (child: number, scheduleID: number) => child * 10_000 + scheduleID;
const sectionRow = ({ tagID, title, progress }: ReviewSection) => ({ tagID, title, status: progress, curMod: Number(progress === Progress.running) });

/** Units that the diagnosis found weak: the first ones, of which some have been learnt since. */
const weakUnits = (child: number, part: number) => unitsOf(child, part).slice(0, 5);
const doneIn = (units: ReviewUnit[]) => units.filter(({ progress }) => progress === Progress.mastered);
/** The target of a unit is reached by its closing test. */
const isReached = (child: number, { scheduleID }: ReviewUnit) => synthesisOf(child, scheduleID).scoreRate >= 80;
const reachedIn = (child: number, units: ReviewUnit[]) => doneIn(units).filter((unit) => isReached(child, unit)).length;

function latestIn(child: number, part: number) {
  const unit = unitsOf(child, part).find(({ progress }) => progress === Progress.running);
  const section = unit?.sections.find(({ progress }) => progress === Progress.running);
  return unit && { scheduleID: unit.scheduleID, scheduleName: unit.title, name: section?.title, status: 2, currentType: 2, curMod: 1, tagID: section?.tagID };
}

function stepReply(section: ReviewSection, index: number) {
  const next = steps[index + 1];
  return next && { type: next.type, title: next.title, status: Number(isStepDone(section, index + 1)) };
}

/** Steps that are exercises to be answered. */
const exerciseSteps = [4, 8, 10];

const videos = ['重点讲解', '典型例题精讲'];

export const routes: Routes = {
  'selvo/task/getCourseTarget': forChild((): Reply<typeof courseParts> => ({
    data: { list: [{ scheduleID: parts.basics }, { scheduleID: parts.topics }, { scheduleID: '', tagID: parts.sprint }] },
  })),

  'selvo/evaluation/isDoneTaskScheduleResource': forChild((child, call): Reply => {
    const isTaken = finishedUnits(child, Number(call.params.taskScheduleID)) !== undefined;
    const own = assessmentsOf(call).find(({ part }) => part === Number(call.params.taskScheduleID));
    return {
      data: {
        aeid: own?.aeid ?? (isTaken ? assessmentsOf(call)[0]?.aeid : ''), hasEndTest: Number(isTaken && assessmentsOf(call).length > 1),
        needToSelf: Number(Boolean(own && waitsForScores(testRecord({ child, test: own })))),
      },
    };
  }),

  'selvo/evaluation/recommendCourse': forChild((child, { params }): Reply<typeof recommended> => {
    const part = Number(params.taskScheduleID);
    const stateOf = (unit: ReviewUnit) => ({ [Progress.open]: 0, [Progress.running]: 1, [Progress.mastered]: isReached(child, unit) ? 2 : 3 })[unit.progress];
    return {
      data: {
        scheduleList: weakUnits(child, part).map((unit, index) =>
          ({ scheduleID: unit.scheduleID, scheduleName: unit.title, status: stateOf(unit), isFree: Number(!index) })),
        latestPractice: latestIn(child, part) ?? [],
      },
    };
  }),

  'selvo/evaluation/getBaseSchedule': forChild((child, call): Reply<typeof planFigures> => {
    const units = weakUnits(child, Number(call.params.taskScheduleID));
    const taken = testWith(call.school, Number(call.params.answerExamID));
    const lectures = taken ? lecturesFor(taken, call.school) : [];
    const weikePass = lectures.filter(({ playRecord }) => playRecord).length;
    return { data: { weikeTotal: lectures.length, weikePass, scheduleFin: doneIn(units).length, schedulePass: reachedIn(child, units), scoreRate: taken?.test.scoreRate } };
  }),

  'rvsapi/totalReview/getSprintSurvey': forChild((child): Reply<typeof sprintSurvey> => ({ data: { liveNum: 9, sprintTagNum: topicsOf(child).length } })),

  'selvo/task/index': forChild((child, { params }): Reply<typeof unitList> => {
    const part = Number(params.scheduleID);
    const units = unitsOf(child, part);
    const sections = units.flatMap((unit) => unit.sections);
    const passed = sections.filter(({ progress }) => progress === Progress.mastered).length;
    const states = { [Progress.running]: 0, [Progress.mastered]: 1, [Progress.open]: 2 };
    return {
      data: {
        progress: sections.length && Math.round((passed / sections.length) * 100),
        survey: { tagPass: passed, schedulePass: reachedIn(child, units), scheduleTotal: units.length },
        latestPractice: latestIn(child, part) ?? [],
        chapterList: units.map((unit, index) =>
          ({ scheduleID: unit.scheduleID, title: unit.title, status: states[unit.progress], isFinish: Number(isReached(child, unit)), isFree: Number(!index) })),
      },
    };
  }),

  'selvo/task/page': forChild((child, { params }): Reply<typeof unitPage> => {
    const unit = unitOf(child, Number(params.scheduleID));
    if (!unit) return { data: [] };
    const { scheduleID, progress, sections } = unit;
    const aeid = aeidOf(child, scheduleID);
    const result = ({ scoreRate, rank }: { scoreRate: number; rank: number }, isDone: boolean) =>
      (isDone ? { typeStatus: 1, scoreRate, rank, aeid } : { typeStatus: 0 });
    return {
      data: {
        task: {
          situation: [
            { type: 1, ...result(assessmentOf(child, scheduleID), progress !== Progress.open) },
            { type: 2, typeStatus: progress, list: progress === Progress.open ? [] : sections.map(sectionRow) },
            { type: 5, ...result(synthesisOf(child, scheduleID), progress === Progress.mastered) },
          ],
        },
      },
    };
  }),

  'selvo/task/profileReport': forChild((child, { params }): Reply<typeof assessmentReport> => ({
    data: { ...assessmentOf(child, Number(params.scheduleID)), weak: unitOf(child, Number(params.scheduleID))?.sections.map(sectionRow) },
  })),

  'selvo/task/synthesisReport': forChild((child, { params }): Reply<typeof synthesisReport> => {
    const scheduleID = Number(params.scheduleID);
    const result = synthesisOf(child, scheduleID);
    return { data: { ...result, aeid: aeidOf(child, scheduleID), accessRank: assessmentOf(child, scheduleID).rank, isFinish: Number(result.scoreRate >= 80) } };
  }),

  'rvsapi/totalReview/getSprintTags': forChild((child, { params }): Reply<typeof topicPage> => {
    const topics = topicsOf(child);
    if (Number(params.tagID) === parts.sprint) return { data: { name: '冲刺篇', childTags: topics.map(({ id, name, progress }) => ({ id, name, status: progress })) } };
    const topic = topics.find(({ id }) => id === Number(params.tagID));
    return { data: { name: topic?.name, childTags: topic?.chapters.map(({ tagID, title, progress }) => ({ id: tagID, name: title, status: progress })) } };
  }),

  'rvsapi/totalReview/situation': forChild((child, { params }): Reply<typeof sectionPage> => {
    const section = sectionWith(child, Number(params.tagID));
    if (!section) return { data: [] };
    const rateOf = (type: number) => practiceOf(child, section, type).scoreRate;
    const isMastered = section.progress === Progress.mastered;
    return {
      data: {
        title: section.title,
        header: practiceOf(child, section, 4),
        weakPoint: ['概念辨析', '典型题型', '与其他知识的综合应用'].map((name, index) => ({ title: `${section.title}：${name}`, scoreRate: isMastered ? 84 + index * 6 : [82, 45, 0][index] })),
        menu: steps.map((step, index) => {
          const isDone = isStepDone(section, index);
          return { ...step, status: Number(isDone), scoreRate: isDone && [4, 8, 10].includes(step.type) ? rateOf(step.type) : 0 };
        }),
      },
    };
  }),

  'rvsapi/totalReview/study': forChild((child, call): Reply => {
    const { params } = call;
    const section = sectionWith(child, Number(params.tagID));
    const index = steps.findIndex(({ type }) => type === Number(params.type));
    if (!section || index < 0) return { status: 1, msg: '没有找到这个学习环节' };
    const [weike, ...relateWeike] = videos.map((name) => ({ title: `${section.title}：${name}`, url: '{origin}/files/lesson.mp4', duration: 65 }));
    return {
      data: {
        type: params.type, tagID: section.tagID, scheduleType: params.scheduleType, currentType: { title: steps[index]!.title }, nextType: stepReply(section, index),
        content: exerciseSteps.includes(Number(params.type))
          ? { type: 1, exercise: begin(call, `step-${section.tagID}-${params.type}`, section.title) }
          : { weike, relateWeike },
      },
    };
  }),

  'rvsapi/totalReview/prase': forChild((child, { params }): Reply<typeof practiceReport> => {
    const section = sectionWith(child, Number(params.tagID));
    const type = Number(params.type);
    if (!section) return { data: [] };
    const { scoreRate, situation } = practiceOf(child, section, type);
    return {
      data: { type, tagID: section.tagID, scoreRate, situation, duration: 765, score: Math.round(scoreRate / 2), nextType: stepReply(section, steps.findIndex((step) => step.type === type)) },
    };
  }),
};
