import { reactive } from 'vue';
import { handOver } from '@/core/storage';
import type { ID } from '@/core/requests';
import type { Unanswered } from '@/core/sendListed';
import { PhaseType, ResourceType } from '@/features/school/lessonReview/phases';
import type { TeachingResource } from '../resources/api';
import { selectionOf, type Selection } from '../resources/selection';
import type { LessonPlan, PlanItem, PlannedResource } from './api';

export const sections = { preview: '课堂预习', class: '课堂教学', review: '课堂作业' };
export type SectionKey = keyof typeof sections;

/** A lesson plan as it is being written. */
export interface WorkingPlan extends Record<SectionKey, Selection> {
  /** Of one that is on the platform already. */
  id?: ID;
  textbookID?: ID;
  tagID?: ID;
  /** The title of the chapter, for one that is changed. */
  chapter?: string;
  name: string;
  /** Absent where a stored one did not tell its own: it stays as it is. */
  description?: string;
  /** The pages written for the blackboard: markup. */
  blackboard: string[];
  /** The one that is open in its editor; without a place it is a new one. */
  openPage?: { place?: number; text: string };
  /** The last try to save a new one, where the answer was lost. */
  attempt?: Unanswered;
  /** Versions that the platform has, or may have: see `mayReplace`. */
  known?: string[];
}

/** The plan that the editor and its pages work on. */
export const workingPlan = handOver<WorkingPlan>();

export const newPlan = (name = ''): WorkingPlan =>
  reactive({ name, description: '', preview: selectionOf(), class: selectionOf(), review: selectionOf(), blackboard: [] });

const sectionOf: Partial<Record<number, SectionKey>> = { [PhaseType.preview]: 'preview', [PhaseType.teaching]: 'class', [PhaseType.homework]: 'review' };

const idOf = ({ id, contentID, examID, exerciseID }: PlannedResource) => id ?? contentID ?? examID ?? exerciseID;
const isText = ({ type }: PlannedResource) => type === ResourceType.text;

/** Plans from the computer may hold questions, exams and films on their boards, which would be lost here. */
export const fitsEditor = (items: PlanItem[]) => items.every(({ type, resource, board }) =>
  sectionOf[type] && resource.every((one) => !isText(one) && idOf(one) !== undefined) && board.every((page) => page.resource.every(isText)));

/** A plan from the platform with all that is in it, to be changed. */
export function editPlan(id: ID, { title, description, textbookID, tagID, attribute, items }: LessonPlan): WorkingPlan {
  const resourcesOf = (key: SectionKey) => selectionOf(items.filter(({ type }) => sectionOf[type] === key).flatMap(({ resource }) =>
    resource.map((one): TeachingResource => ({ id: idOf(one)!, type: one.type, title: one.title, url: one.url, thumb: one.thumb }))));
  return reactive({
    id, textbookID, tagID, chapter: attribute.tags.at(-1)?.title, name: title, description, preview: resourcesOf('preview'), class: resourcesOf('class'), review: resourcesOf('review'),
    blackboard: items.flatMap(({ board }) => board.map(({ resource }) => resource.map(({ value }) => value).join(''))),
  });
}

/** As the device keeps it. */
export const draftOf = (plan: WorkingPlan) => ({ ...plan, preview: plan.preview.items, class: plan.class.items, review: plan.review.items });
export type PlanDraft = ReturnType<typeof draftOf>;

export function planOf({ openPage, blackboard, ...draft }: PlanDraft): WorkingPlan {
  const pages = [...blackboard];
  if (openPage) pages[openPage.place ?? pages.length] = openPage.text;
  return reactive({ ...draft, blackboard: pages, preview: selectionOf(draft.preview), class: selectionOf(draft.class), review: selectionOf(draft.review) });
}

/** As the platform takes it. What is not known of a stored plan stays as it is there. */
export function wireOf({ id, textbookID, tagID, name, description, blackboard, ...lists }: WorkingPlan) {
  const listed = (key: SectionKey) => lists[key].items.map((one) => ({ type: one.type, id: one.id, title: one.title }));
  return {
    ...(id !== undefined && { id }), ...(textbookID !== undefined && { textbookID }), ...(tagID !== undefined && { tagID }),
    name, ...(description !== undefined && { description }), preview: listed('preview'), class: listed('class'), review: listed('review'),
    blackboard: blackboard.map((text) => ({ action: 1, text })), privilege: 1, original: 1,
  };
}
