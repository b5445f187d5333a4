/*
 * Answers svapp's requests for its home page, study records, practice plan and a few account
 * details. Most replies combine two sources: practice runs from `pointsByRuns` and knowledge point
 * checks from `checkedPoints`. Recommendations come from points without a finished run or
 * diagnosis, and histories from those that have one. Apart from the practice plan and the postal
 * address, which requests can change, the handlers here only read state that other features keep.
 */
import type { postAddress } from '@/core/session/records';
import type { studyPage, vipStatus, wrongCount } from '@/apps/svapp/home/api';
import type { promotedVideos, recentStudy, studyRecords } from '@/apps/svapp/records/api';
import type { planDetail, planHome } from '@/apps/svapp/strengthening/api';
import { learningOf, serviceOf } from '../school/learning';
import { pointsOf as checkedPoints, rate } from '../school/pointChecks';
import { finishedSections } from '../school/reviewCourse';
import { at, day } from '../school/time';
import type { Call, Reply, Route, Routes } from '../types';
import { accountOf } from './account';
import { wrongsOf } from './academyWrongs';
import { areaName } from './places';
import { pointsByRuns, recordsOf } from './strengthening';

const route = (answer: (call: Call) => Reply): Route => ({ for: 'pupil', answer });
const allPoints = 1;

/**
 * An `end` of 0 means that no plan has been set. The plan is kept per pupil, and `setPlan` changes
 * the object in place.
 */
const planOf = ({ school, asker }: Call) => school.feature(`strengthenPlan-${asker}`, () => ({ start: 0, end: 0 }));

/** Returns the first three knowledge points that have no finished practice run. */
const toPractise = (call: Call) =>
  pointsByRuns(call)
    .filter(({ runs }) => !runs.some(({ isOver }) => isOver))
    .slice(0, 3)
    .map(({ point }) => point);

/**
 * Keeps the points that the pupil has been diagnosed on. The home page recommends from the
 * complement, so a point moves from the recommendations to the records once it has a diagnosis.
 */
const checks = ({ school, asker }: Call) =>
  checkedPoints(school, asker).filter(({ diagnosis }) => diagnosis !== undefined);

/**
 * In these replies, type 101 marks practice runs and type 104 marks checks of knowledge points.
 * What `value` holds depends on the state: a recent run is identified by its `aeid` when finished,
 * but by the point's id when unfinished, so that it can be resumed through `svStudy`.
 */
export const routes: Routes = {
  'selvo/home/page': route(
    (call): Reply<typeof studyPage> => ({
      data: {
        recomment: [
          ...toPractise(call).map(({ id, name }) => ({ type: 101, value: id, name })),
          ...checkedPoints(call.school, call.asker)
            .filter(({ diagnosis }) => diagnosis === undefined)
            .slice(0, 2)
            .map(({ id, name }) => ({ type: 104, value: id, name })),
        ],
      },
    }),
  ),

  'selvo/home/recently': route(
    (call): Reply<typeof recentStudy> => ({
      data: {
        record: [
          ...pointsByRuns(call).flatMap(({ point, runs }) =>
            runs.slice(-1).map(({ run, date, isOver }) => ({
              type: 101,
              status: Number(isOver),
              value: isOver ? run.aeid : point.id,
              tag: { name: point.name },
              date,
            })),
          ),
          ...checks(call).map(({ id, name, diagnosis, check }) => ({
            type: 104,
            status: Number(check !== undefined),
            value: id,
            tag: { name, aeid: check ?? diagnosis },
            date: at(-2, '20:10'),
          })),
        ].sort((one, other) => other.date - one.date),
      },
    }),
  ),

  'selvo/study/promoteVideo': route(
    (call): Reply<typeof promotedVideos> => ({
      data: {
        videos: toPractise(call).map(({ name }) => ({
          title: `${name}：思路讲解`,
          url: '{origin}/files/lesson.mp4',
          duration: 10,
        })),
      },
    }),
  ),

  /**
   * With `len`, returns one page of the pupil's study records of the given `type`.
   * Without it, returns the practice runs of one knowledge point.
   */
  'selvo/study/record': route((call): Reply => {
    const { type, tagID, start, len } = call.params;
    // Two different requests share this path, and only the paged one sends `len`. An explicit
    // `len` of 0 still counts as paged.
    if (len === undefined) return recordsOf(call);
    // Types 101 and 104 select practice runs and checks, and other types fall through to the
    // finished sections of the review course. `tagID` narrows only the practice runs. For a check,
    // the later `check` paper takes precedence over the first `diagnosis`. The rows keep the order
    // of the course and are not sorted by date.
    const all =
      Number(type) === 101
        ? pointsByRuns(call)
            .filter(({ point }) => !tagID || point.id === Number(tagID))
            .flatMap(({ point, runs }) =>
              runs
                .filter(({ isOver }) => isOver)
                .map(({ run, date, scoreRate }) => ({ value: run.aeid, name: point.name, date, scoreRate })),
            )
        : Number(type) === 104
          ? checks(call).map(({ name, check, diagnosis }) => ({
              value: check ?? diagnosis,
              name,
              date: at(-2, '20:10'),
              scoreRate: rate(call.school, check ?? diagnosis),
            }))
          : finishedSections(call).map(({ tagID, title, diagnosis }) => ({
              value: tagID,
              name: title,
              date: at(-3, '19:40'),
              scoreRate: diagnosis?.scoreRate,
            }));
    // Slices by row position: `start` 10 and `len` 10 return rows 10 to 19. The separate constant
    // lets the compiler check this shape, since the route itself is typed as a plain `Reply` to
    // cover both answers.
    const reply: Reply<typeof studyRecords> = {
      data: { record: all.slice(Number(start), Number(start) + Number(len)) },
    };
    return reply;
  }),

  'selvo/passer/home': route((call): Reply<typeof planHome> => {
    const { start, end } = planOf(call);
    // Without a plan, `plan` is an empty array instead of an object, and `planDetail` follows the
    // same convention.
    return {
      data: {
        scheduleID: allPoints,
        plan: end ? { start, end, cur: Date.now() } : [],
        recomment: toPractise(call).map(({ id, name, rate: lastScoreRate }) => ({
          scheduleID: id,
          name,
          lastScoreRate,
        })),
      },
    };
  }),
  'selvo/passer/planDetail': route((call): Reply<typeof planDetail> => {
    const { start, end } = planOf(call);
    return { data: end ? { start, end } : [] };
  }),
  'selvo/passer/setPlan': route((call) => {
    // This must be the stored object and not a copy, because `Object.assign` below saves the plan
    // by changing it.
    const plan = planOf(call);
    const end = Number(call.params.end);
    // Allows one day of slack, so a plan that ends today passes even if `end` is today's midnight.
    // The negated comparison also rejects a missing or malformed date, since comparisons with NaN
    // are false.
    if (!(end > Date.now() - day)) return { status: 1, msg: '结束日期已经过去' };
    // Keeps the first start date when the pupil moves the end of an existing plan.
    Object.assign(plan, { start: plan.start || Date.now(), end });
    return {};
  }),

  'selvo/user/vipStatus': route(
    ({ school, asker }): Reply<typeof vipStatus> => ({ data: { vip: serviceOf(learningOf(school.learning, asker)) } }),
  ),
  'selvo/study/wrongCount': route(
    ({ school, asker }): Reply<typeof wrongCount> => ({ data: { wrongCount: wrongsOf(school, asker).all.length } }),
  ),

  'selvo/user/editPost': {
    for: 'account',
    answer(call): Reply<typeof postAddress> {
      const account = accountOf(call);
      const { id, receiveUser, phone, areaID, address, zipcode } = call.params;
      // Converts both ids, so that an id sent as text still finds its address. This route edits
      // existing addresses only and does not add new ones.
      const known = account.postAddress?.find((one) => Number(one.id) === Number(id));
      if (!known) return { status: 1, msg: '没有找到这个地址' };
      // Spreading `known` first keeps its id and other fields that the request does not cover. The
      // area's name is looked up again so that it matches the new `areaID`.
      const saved = { ...known, receiveUser, phone, areaID, areaName: areaName(areaID), address, zipcode };
      // Replaces the entry by object identity, which leaves the order of the addresses unchanged.
      account.postAddress = account.postAddress!.map((one) => (one === known ? saved : one));
      return { data: saved };
    },
  },
};
