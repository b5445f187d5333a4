import {
  dataOf,
  flag,
  id,
  listOf,
  maybe,
  maybeId,
  maybeNumber,
  maybeText,
  number,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import { planResource } from '@/features/school/lessonReview/api';
import { getClassroom } from '@/kits/pupil';

const planRow = shape({
  id,
  title: text,
  period: number,
  /** The kind of lesson, as display text. */
  prepareType: text,
  modify: maybeNumber,
  favoriteDate: maybeNumber,
  author: maybeText,
  school: maybeText,
});
export const planList = shape({ list: listOf(planRow), subject: listOf(shape({ subjectID: id, subject: text })) });
export type PlanRow = Clean<typeof planRow>;

const resource = shape({
  ...planResource,
  id: maybeId,
  /** For a paper: the number of questions, and how many are easy, medium and hard. */
  exerciseTotal: maybeNumber,
  diffSituation: listOf(number),
  author: maybeText,
  /** The fields on this line are set only if the resource is an exam that the lesson reviews. */
  examinationRecordID: maybeId,
  grade: maybeText,
  examinationTypeName: maybeText,
  date: maybeNumber,
});
export type PlannedResource = Clean<typeof resource>;

const item = shape({
  prepareItemID: id,
  type: number,
  resource: listOf(resource),
  board: listOf(shape({ resource: listOf(resource) })),
});
export type PlanItem = Clean<typeof item>;

export const plan = maybe(
  shape({
    title: text,
    period: number,
    isFavorite: flag,
    description: maybeText,
    textbookID: maybeId,
    tagID: maybeId,
    attribute: shape({
      subject: text,
      version: text,
      tags: listOf(shape({ id: maybeId, level: number, title: text })),
    }),
    /** The teaching design: goals, key points, difficulties, methods and process, each as HTML. */
    base: shape({ target: text, keynote: text, difficulty: text, method: text, process: text }),
    items: listOf(item),
  }),
);
export type LessonPlan = NonNullable<Clean<typeof plan>>;

const routes = { system: 'listByTag', own: 'listMyUpload', favourite: 'listMyfavorite', school: 'listBySchool' };
export type PlanSource = keyof typeof routes;

export async function getPlans(source: PlanSource, params: object) {
  const { request } = await getClassroom();
  return dataOf(planList, await request.jsonp(`prepare/${routes[source]}`, { _host: 'BV3_HOST', ...params }));
}

export async function getPlan(prepareID: ID) {
  const { request } = await getClassroom();
  return dataOf(plan, await request.jsonp('prepare/view', { _host: 'BV3_HOST', prepareID }));
}

const lessonPlan = 47;

export async function markFavourite(value: ID, isFavourite: boolean) {
  const { request } = await getClassroom();
  await request.jsonp('prepare/handleFavorite', {
    _host: 'BV3_HOST',
    type: lessonPlan,
    value,
    action: isFavourite ? 1 : 2,
  });
}

export const deletePlan = async (prepareID: ID) =>
  (await getClassroom()).request.jsonp('prepare/delete', { prepareID });

export const savePlan = async (data: object) => (await getClassroom()).request.post('prepare/save', { data });
