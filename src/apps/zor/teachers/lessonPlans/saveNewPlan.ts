import { sendListed } from '@/core/sendListed';
import type { ID } from '@/core/requests';
import { getPlan, getPlans, savePlan } from './api';
import { editPlan, sections, wireOf, type SectionKey, type WorkingPlan } from './workingPlan';

/** What was put into a plan, whatever the platform has made of its titles and texts. */
const contentsOf = (plan: Pick<ReturnType<typeof wireOf>, SectionKey | 'blackboard'>) => JSON.stringify([
  ...(Object.keys(sections) as SectionKey[]).map((key) => plan[key].map(({ type, id }) => `${type}/${id}`)), plan.blackboard.length,
]);

/**
 * A new plan is there once: what became of a lost answer, the teacher's own plans for the chapter tell.
 * They may all be named after it, so what is in them counts too.
 */
export function saveNewPlan(plan: WorkingPlan, place: { textbookID: ID; tagID: ID }) {
  const data = { ...wireOf(plan), ...place };
  plan.attempt ??= {};
  // Read from the plan: what happens to the attempt is kept with its draft.
  return sendListed(plan.attempt, data, {
    send: () => savePlan(data),
    latest: async (sent) => (await getPlans('own', { tagID: sent.tagID, start: 0, len: 20 })).list.map(({ id, title }) => ({
      id,
      async isAlike() {
        // The platform adds to the name, such as which lesson it is.
        const found = title.includes(sent.name) ? await getPlan(id) : undefined;
        return found !== undefined && contentsOf(wireOf(editPlan(id, found))) === contentsOf(sent);
      },
    })),
    question: ({ name }) => `修改前的备课“${name}”已经保存，是否再存一份？`,
  });
}
