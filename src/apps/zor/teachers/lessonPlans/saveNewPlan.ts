import { sendOnceCheckingList, type UnconfirmedSend } from '@/core/sendOnceCheckingList';
import type { ID } from '@/core/requests';
import { getPlan, getPlans, savePlan } from './api';
import { editPlan, sections, wireOf, type SectionKey, type WorkingPlan } from './workingPlan';

/**
 * Serialises a plan's resource ids and its number of blackboard pages, for comparison.
 * Titles and texts are left out, because the server may alter them.
 */
const contentsOf = (plan: Pick<ReturnType<typeof wireOf>, SectionKey | 'blackboard'>) =>
  JSON.stringify([
    ...(Object.keys(sections) as SectionKey[]).map((key) => plan[key].map(({ type, id }) => `${type}/${id}`)),
    plan.blackboard.length,
  ]);

/**
 * Saves a new plan without creating a duplicate. After a lost reply, it searches the teacher's plans for this chapter for one
 * with the same name and contents. The name alone is not enough, because plans are named after the chapter by default.
 */
export function saveNewPlan(attempt: UnconfirmedSend, plan: WorkingPlan, place: { textbookID: ID; tagID: ID }) {
  const data = { ...wireOf(plan), ...place };
  return sendOnceCheckingList(attempt, data, {
    send: () => savePlan(data),
    latest: async (sent) =>
      (await getPlans('own', { tagID: sent.tagID, start: 0, len: 20 })).list.map(({ id, title }) => ({
        id,
        async isAlike() {
          // Match by substring, because the server extends the name, for example with the lesson number.
          const found = title.includes(sent.name) ? await getPlan(id) : undefined;
          return found !== undefined && contentsOf(wireOf(editPlan(id, found))) === contentsOf(sent);
        },
      })),
    question: ({ name }) => `修改前的备课“${name}”已经保存，是否再存一份？`,
  });
}
