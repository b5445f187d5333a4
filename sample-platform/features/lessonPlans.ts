/*
 * Lets teachers browse, favourite, write and delete lesson plans, and shows a plan in full. Plans
 * come in two forms: those written in the app store their content in `written`, while the others
 * produce it through `steps()`, and the view route converts both to the same reply. Favourites,
 * deletions and written plans are kept on the shelf that `planShelf` returns, which the handlers
 * change in place. The four list routes share `list` and differ in the test that chooses the
 * plans.
 */
import type { lessonPlan } from '@/features/school/lessonReview/api';
import type { plan as planReply, planList } from '@/apps/zor/teachers/lessonPlans/api';
import { schoolRoute, teacherRoute } from '../classroomRoute';
import { page } from '../page';
import { exercisesIn } from '../school/papers';
import { teacherWith } from '../school/people';
import { allPlans, attributeOf, planShelf, planWith, type LessonPlan, type WrittenPlan } from '../school/plans';
import { subjects } from '../school/subjects';
import { resourceWith } from '../school/teachingResources';
import type { Call, Reply, Routes } from '../types';
import { resourceOf } from './lessonReview';

/**
 * Shown as the origin of plans that have an author. Handlers below rename the call's `school` to
 * `sampleSchool` so that it doesn't hide this name.
 */
const school = '青禾实验学校';
/**
 * The `type` numbers of the reply: the first three mark items, and `text` marks a blackboard line
 * within an item.
 */
const phase = { preview: 1, teaching: 3, homework: 8, text: 49 };

/**
 * Accepts a list sent as an array or as an object with indexes for keys, and gives an empty array
 * if it is missing. Integer keys come out in ascending order, so `{1: b, 0: a}` becomes `[a, b]`.
 */
const listed = <T>(records: T[] | Record<string, T> = []) => Object.values(records);

/**
 * Creates a list route from a test that decides which plans belong in it.
 */
function list(choose: (plan: LessonPlan, uid: number, call: Call) => boolean) {
  return teacherRoute((uid, call): Reply<typeof planList> => {
    const { tagID, subjectID, subjectInt } = call.params;
    // The subject isn't applied yet, because the subject menu below is built from this result and
    // must offer the other subjects too.
    const found = allPlans(call.school).filter(
      (plan) => choose(plan, uid, call) && (!tagID || plan.tags.includes(Number(tagID))),
    );
    return {
      data: {
        list: page(
          found.filter(({ subject }) => !subjectID || subject === Number(subjectID)),
          call.params,
        ).map(({ id, title, period, kind, author, modified }) => ({
          id,
          title,
          period,
          prepareType: kind,
          modify: modified,
          author: author ? teacherWith(author).name : '教研组',
          school: author ? school : '云课堂',
          favoriteDate: planShelf(call.school).favourites.find((one) => one.uid === uid && one.plan === id)?.date,
        })),
        ...(Number(subjectInt) && {
          subject: [...new Set(found.map(({ subject }) => subject))].map((subject) => ({
            subjectID: subject,
            subject: subjects[subject],
          })),
        }),
      },
    };
  });
}

/** Converts a lesson plan that was written in the app to the `items` of a plan reply, with one item for each phase of the lesson. */
function itemsOf(id: number, written: WrittenPlan) {
  const resources = (some: WrittenPlan['preview']) =>
    some.map(({ type, id: contentID, title }) => {
      // A resource that can't be found still appears with its title, but without `url` and
      // `thumb`.
      const { url, thumb } = resourceWith(type, contentID) ?? {};
      return { type: Number(type), contentID, examID: Number(type) === 7 ? contentID : undefined, title, url, thumb };
    });
  const board = written.blackboard.map(({ text }) => ({ resource: [{ type: phase.text, value: text }] }));
  // Item ids are derived from the plan's id, so they stay the same between requests: plan 8000001
  // gives 80000011, 80000013 and 80000018. Phases without content are dropped, but teaching stays
  // if it has just blackboard text.
  return [
    { prepareItemID: id * 10 + 1, type: phase.preview, resource: resources(written.preview) },
    { prepareItemID: id * 10 + 3, type: phase.teaching, resource: resources(written.class), board },
    { prepareItemID: id * 10 + 8, type: phase.homework, resource: resources(written.review) },
  ].filter((item) => item.resource.length || ('board' in item && item.board?.length));
}

export const routes: Routes = {
  'teachingV3/prepare/listByTag': list(({ author }) => !author),
  'teachingV3/prepare/listMyUpload': list(({ author }, uid) => author === uid),
  'teachingV3/prepare/listBySchool': list(({ author }) => Boolean(author)),
  'teachingV3/prepare/listMyfavorite': list(({ id }, uid, call) =>
    planShelf(call.school).favourites.some((one) => one.uid === uid && one.plan === id),
  ),

  'teachingV3/prepare/view': schoolRoute(
    (uid, { school: sampleSchool, params }): Reply<typeof planReply> & Reply<typeof lessonPlan> => {
      const plan = planWith(sampleSchool, params.prepareID);
      if (!plan) return { status: 1, msg: '备课不存在' };
      const { id, title, period, written, steps } = plan;
      // A written plan gets an empty `base` and its stored description; other plans get general
      // aims built around the title.
      return {
        data: {
          title,
          period,
          isFavorite: Number(planShelf(sampleSchool).favourites.some((one) => one.uid === uid && one.plan === id)),
          attribute: attributeOf(plan),
          description: written?.description,
          textbookID: written?.textbookID,
          tagID: written?.tagID,
          base: written
            ? {}
            : {
                target: `<p>1. 理解${title}的主要内容。<br>2. 能用它解决简单的问题。</p>`,
                keynote: '<p>从具体的例子归纳出规律。</p>',
                difficulty: '<p>在新的情境中灵活运用。</p>',
                method: '<p>讲练结合，小组讨论。</p>',
              },
          items: written
            ? itemsOf(id, written)
            : steps().map(({ id: prepareItemID, type, resources }) => {
                // The exercise total is split over three levels, one each for the first two and
                // the rest for the third: 5 gives 1, 1, 3. The lower limit of 0 prevents a
                // negative count for very short papers.
                const resource = resources.map((one) => ({
                  ...resourceOf(one),
                  ...(one.practice && {
                    exerciseTotal: exercisesIn(one.practice.paper).length,
                    diffSituation: [1, 1, exercisesIn(one.practice.paper).length - 2].map((count) =>
                      Math.max(0, count),
                    ),
                    author: '教研组',
                  }),
                }));
                // Types 2 and 6 carry their resources inside a `board`, the others directly.
                return {
                  prepareItemID,
                  type,
                  ...(type === 2 || type === 6 ? { board: [{ resource }] } : { resource }),
                };
              }),
        },
      };
    },
  ),

  'teachingV3/prepare/handleFavorite': teacherRoute((uid, { school: sampleSchool, params }) => {
    const shelf = planShelf(sampleSchool);
    // Removing the entry first prevents duplicates: adding a favourite again moves it to the front
    // with a new date. Any action other than 1 ends as a removal.
    shelf.favourites = shelf.favourites.filter((one) => one.uid !== uid || one.plan !== Number(params.value));
    if (Number(params.action) === 1) shelf.favourites.unshift({ uid, plan: Number(params.value), date: Date.now() });
    return {};
  }),

  'dsapi/prepare/delete': teacherRoute((uid, { school: sampleSchool, params }) => {
    const plan = planWith(sampleSchool, params.prepareID);
    // This also refuses an unknown plan, whose author is undefined, and plans without an author.
    if (plan?.author !== uid) return { status: 1, msg: '只能删除自己的备课' };
    // The id is noted as deleted and the plan stays in `written`, so the length used for new ids
    // doesn't shrink.
    planShelf(sampleSchool).deleted.push(plan.id);
    return {};
  }),

  'dsapi/prepare/save': teacherRoute((uid, { school: sampleSchool, params: { data } }) => {
    const { written } = planShelf(sampleSchool);
    const sent: WrittenPlan = {
      ...data,
      preview: listed(data.preview),
      class: listed(data.class),
      review: listed(data.review),
      blackboard: listed(data.blackboard),
    };
    const existing = written.find(({ id }) => id === Number(data.id));
    // An id means an edit, which needs an existing plan by the same teacher; without an id a new
    // plan is created.
    if (data.id && existing?.author !== uid) return { status: 1, msg: '备课不存在' };
    // Simple fields missing from the request keep their stored values. The four lists are always
    // present in `sent`, so one left out of the request is emptied. A new plan gets its id from
    // the length: the first in an empty list is 8000001.
    if (existing) Object.assign(existing, { modified: Date.now(), plan: { ...existing.plan, ...sent } });
    else written.unshift({ id: 8_000_000 + written.length + 1, author: uid, modified: Date.now(), plan: sent });
    return {};
  }),
};
