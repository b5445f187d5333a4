import { reactive } from 'vue';
import { untilSignOut } from '@/core/storage';
import type { ID } from '@/core/requests';
import { PhaseType, ResourceType } from '@/features/school/lessonReview/phases';
import type { TeachingResource } from '../resources/api';
import { selectionOf, type Selection } from '../resources/selection';
import type { LessonPlan, PlanItem, PlannedResource } from './api';

export const sections = { preview: '课堂预习', class: '课堂教学', review: '课堂作业' };
export type SectionKey = keyof typeof sections;

/** A lesson plan as it is being written. */
export interface WorkingPlan extends Record<SectionKey, Selection> {
  /** Set if the plan is already stored on the server. */
  id?: ID;
  textbookID?: ID;
  tagID?: ID;
  /** The chapter's title, when editing a stored plan. */
  chapter?: string;
  name: string;
  /**
   * The teacher's description of the plan. Absent if the server's reply had none. An absent
   * description is not sent, so that the server keeps the one it has.
   */
  description?: string;
  /** The blackboard pages, as HTML. */
  blackboard: string[];
  /** The blackboard page being edited. `place` is its index, absent for a new page. */
  openPage?: { place?: number; text: string };
  /**
   * Serialised versions of the plan that the teacher has loaded, sent or agreed to overwrite.
   * If the server has any other version, the plan was changed elsewhere.
   */
  known?: string[];
}

/** The plan shared by the editor and its sub-screens. */
export const workingPlan = untilSignOut<WorkingPlan>();

export const newPlan = (name = ''): WorkingPlan =>
  reactive({
    name,
    description: '',
    preview: selectionOf(),
    class: selectionOf(),
    review: selectionOf(),
    blackboard: [],
  });

const sectionOf: Partial<Record<number, SectionKey>> = {
  [PhaseType.preview]: 'preview',
  [PhaseType.teaching]: 'class',
  [PhaseType.homework]: 'review',
};

const idOf = ({ id, contentID, examID, exerciseID }: PlannedResource) => id ?? contentID ?? examID ?? exerciseID;
const isText = ({ type }: PlannedResource) => type === ResourceType.text;

/**
 * True if this editor can handle the whole plan. Plans made on a computer may contain
 * questions, exams, or videos on the blackboard, which would be lost on saving.
 */
export const fitsEditor = (items: PlanItem[]) =>
  items.every(
    ({ type, resource, board }) =>
      sectionOf[type] &&
      resource.every((one) => idOf(one) !== undefined) &&
      board.every((page) => page.resource.every(isText)),
  );

/** Converts a stored plan into an editable one. */
export function editPlan(id: ID, { title, description, textbookID, tagID, attribute, items }: LessonPlan): WorkingPlan {
  const resourcesOf = (key: SectionKey) =>
    selectionOf(
      items
        .filter(({ type }) => sectionOf[type] === key)
        .flatMap(({ resource }) =>
          resource.map(
            (one): TeachingResource => ({
              id: idOf(one)!,
              type: one.type,
              title: one.title,
              url: one.url,
              thumb: one.thumb,
            }),
          ),
        ),
    );
  return reactive({
    id,
    textbookID,
    tagID,
    chapter: attribute.tags.at(-1)?.title,
    name: title,
    description,
    preview: resourcesOf('preview'),
    class: resourcesOf('class'),
    review: resourcesOf('review'),
    blackboard: items.flatMap(({ board }) => board.map(({ resource }) => resource.map(({ value }) => value).join(''))),
  });
}

/** Converts a plan into plain data, to be stored as a draft. */
export const draftOf = (plan: WorkingPlan) => ({
  ...plan,
  preview: plan.preview.items,
  class: plan.class.items,
  review: plan.review.items,
});
export type PlanDraft = ReturnType<typeof draftOf>;

export function planOf({ openPage, blackboard, ...draft }: PlanDraft): WorkingPlan {
  const pages = [...blackboard];
  if (openPage) pages[openPage.place ?? pages.length] = openPage.text;
  return reactive({
    ...draft,
    blackboard: pages,
    preview: selectionOf(draft.preview),
    class: selectionOf(draft.class),
    review: selectionOf(draft.review),
  });
}

/** Converts a plan into the server's format. Undefined fields are left out, so that the server keeps their stored values. */
export function wireOf({ id, textbookID, tagID, name, description, blackboard, ...lists }: WorkingPlan) {
  const listed = (key: SectionKey) => lists[key].items.map((one) => ({ type: one.type, id: one.id, title: one.title }));
  return {
    ...(id !== undefined && { id }),
    ...(textbookID !== undefined && { textbookID }),
    ...(tagID !== undefined && { tagID }),
    name,
    ...(description !== undefined && { description }),
    preview: listed('preview'),
    class: listed('class'),
    review: listed('review'),
    blackboard: blackboard.map((text) => ({ action: 1, text })),
    privilege: 1,
    original: 1,
  };
}
