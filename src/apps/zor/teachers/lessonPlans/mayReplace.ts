import { usePrompt } from '@/core/prompt';
import { getPlan } from './api';
import { editPlan, wireOf, type WorkingPlan } from './workingPlan';

/** What it says, without its place in the textbooks, which not every reply tells. Ids are texts in some. */
export const versionOf = (plan: WorkingPlan) => JSON.stringify({ ...wireOf(plan), textbookID: undefined, tagID: undefined }, (_key, value: unknown) => (typeof value === 'number' ? String(value) : value));

/** A plan is saved whole: where it was changed elsewhere since it was opened, the teacher decides. */
export async function mayReplace(plan: WorkingPlan) {
  const { confirm, loading } = usePrompt();
  const serverPlan = await loading.during(getPlan(plan.id!));
  const stored = serverPlan && versionOf(editPlan(plan.id!, serverPlan));
  const edited = versionOf(plan);
  const seenVersions = plan.known ??= [];
  if (stored && stored !== edited && !seenVersions.includes(stored)) {
    if (!await confirm({ body: '这份备课已在别处修改过，保存会覆盖那些修改，是否继续？', ok: '覆盖', isDangerous: true })) return false;
    seenVersions.push(stored);
  }
  // If the answer is lost, the platform may have this one.
  seenVersions.push(edited);
  return true;
}
