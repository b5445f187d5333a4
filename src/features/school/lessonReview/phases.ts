import { sameId, type ID } from '@/core/requests';
import type { HeldLesson, LessonResource, Operation, PlanStep } from './api';

/** The platform's codes for the phases of a lesson. */
export const enum PhaseType {
  preview = 1,
  introduction,
  teaching,
  practice,
  interaction,
  summary,
  exploration,
  homework,
  review,
}

export const titles = ['', '预习', '导入', '讲授', '堂练', '互动', '小结', '探究', '作业', '讲评'];

export const enum ResourceType {
  audio = 2,
  exercise = 6,
  video = 25,
  lecture,
  pictures = 37,
  text = 49,
}

/** Media types. In a phase with questions, a plan step's media are shown with its questions, even if the teacher did not open them. */
const media: number[] = [ResourceType.video, ResourceType.lecture, ResourceType.pictures, ResourceType.audio];

const handedOutKinds: [number, HandedOutKind][] = [
  [104, 'homework'],
  [105, 'classTest'],
  [107, 'exam'],
];
type HandedOutKind = 'homework' | 'classTest' | 'exam';

/** A resource shown in the lesson, with the id of its step in the lesson plan. */
export interface ShownResource extends LessonResource {
  stepID: ID;
}

/** A stretch of the lesson in which all of the teacher's actions had the same `PhaseType`. */
export interface Phase {
  type: number;
  title: string;
  seconds: number;
  /**
   * The resources shown in this phase. A phase with questions has one group for each step of the lesson
   * plan, with that step's questions and media. Other phases have at most one group.
   */
  groups: ShownResource[][];
  /** Homework, tests and exams that were assigned or reviewed. */
  handedOut: { kind: HandedOutKind; ids: ID[]; operations: Operation[] }[];
}

const shortest = 10;
const usualLength = 7_200_000;

/** Returns the lesson's end time, or two hours after the start if the platform has none. */
export const endOf = ({ start, end }: Pick<HeldLesson, 'start' | 'end'>) => end || start + usualLength;

function runsOf(operations: Operation[]) {
  const runs: Operation[][] = [];
  for (const operation of operations) {
    const last = runs.at(-1);
    if (last?.[0]!.prepareItemTypeID === operation.prepareItemTypeID) last.push(operation);
    else runs.push([operation]);
  }
  return runs;
}

const idsOf = ({ examID, exerciseID, contentID }: LessonResource) => [examID, exerciseID, contentID];
const isSame = (one: LessonResource, other: LessonResource) => {
  const [ids, others] = [idsOf(one), idsOf(other)];
  return (
    sameId(one.contentID, other.contentID) ||
    (one.contentID === undefined && ids.some((id, index) => sameId(id, others[index])))
  );
};

const asksQuestions = (type: number) => type === PhaseType.interaction || type === PhaseType.exploration;

function shownIn(run: Operation[], steps: PlanStep[]): ShownResource[][] {
  const isGrouped = asksQuestions(run[0]!.prepareItemTypeID);
  const groups: ShownResource[][] = [[]];
  run.forEach((operation, index) => {
    const last = groups.at(-1)!.at(-1);
    if (isGrouped && last && !sameId(last.stepID, operation.prepareItemID)) groups.push([]);
    const group = groups.at(-1)!;
    for (const step of steps.filter(({ id }) => sameId(id, operation.prepareItemID))) {
      const own = step.resources.map((resource) => ({ ...resource, stepID: step.id }));
      if (index === 0) group.unshift(...own.filter(({ type }) => type === ResourceType.text));
      const wasShown = (resource: ShownResource) =>
        idsOf(resource).some((id) => sameId(id, operation.value)) || (isGrouped && media.includes(resource.type));
      for (const resource of own.filter(wasShown)) {
        if (!group.some((known) => isSame(known, resource))) group.push(resource);
      }
    }
  });
  return isGrouped ? groups.filter((group) => group.some(({ type }) => type === ResourceType.exercise)) : groups;
}

const handedOutIn = (run: Operation[]) =>
  handedOutKinds
    .map(([code, kind]) => ({ kind, operations: run.filter(({ type }) => type === code) }))
    .map(({ kind, operations }) => ({ kind, operations, ids: operations.map(({ value }) => value) }))
    .filter(({ ids }) => ids.length);

/** Builds the lesson's phases by matching the teacher's recorded actions with the lesson plan. */
export function phasesOf(lesson: Pick<HeldLesson, 'start' | 'end' | 'operations'>, steps: PlanStep[]): Phase[] {
  const runs = runsOf(lesson.operations);
  return runs.flatMap((run, index): Phase[] => {
    const [{ prepareItemTypeID: type, start }] = run as [Operation];
    const seconds = ((runs[index + 1]?.[0]!.start ?? endOf(lesson)) - start) / 1000;
    if (seconds < shortest || type === PhaseType.preview) return [];
    const isHandingOut = type === PhaseType.homework || type === PhaseType.review;
    return [
      {
        type,
        seconds,
        title: titles[type] ?? '',
        groups: isHandingOut ? [] : shownIn(run, steps),
        handedOut: isHandingOut ? handedOutIn(run) : [],
      },
    ];
  });
}

/**
 * Returns a pupil's reward points for the lesson and the resulting rank. Equal scores
 * share a rank. Returns undefined if the pupil is not in `scores`.
 */
export function placeAmong(scores: { uid: ID; score: number }[], uid: ID) {
  const own = scores.find((one) => sameId(one.uid, uid));
  return own && { score: own.score, rank: 1 + scores.filter(({ score }) => score > own.score).length };
}
