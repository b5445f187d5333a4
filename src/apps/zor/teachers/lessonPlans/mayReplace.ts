import { usePrompt } from '@/core/prompt';
import { getPlan } from './api';
import { editPlan, wireOf, type WorkingPlan } from './workingPlan';

/**
 * Serialises a plan so that two versions can be compared. Because replies are inconsistent,
 * the textbook and chapter ids are left out and numbers become strings.
 */
export const versionOf = (plan: WorkingPlan) =>
  JSON.stringify({ ...wireOf(plan), textbookID: undefined, tagID: undefined }, (_key, value: unknown) =>
    typeof value === 'number' ? String(value) : value,
  );

/**
 * Resolves with true if the stored plan may be overwritten. Saving replaces the whole plan, so if
 * it was changed elsewhere since it was opened, the teacher must confirm.
 */
export async function mayReplace(plan: WorkingPlan, isHere: () => boolean) {
  const { confirm, loading } = usePrompt();
  const serverPlan = await loading.during(getPlan(plan.id!));
  const stored = serverPlan && versionOf(editPlan(plan.id!, serverPlan));
  const edited = versionOf(plan);
  const seenVersions = (plan.known ??= []);
  if (stored && stored !== edited && !seenVersions.includes(stored)) {
    // If the teacher has left the editor meanwhile, keep the edits as a draft instead of asking over another screen.
    if (
      !isHere() ||
      !(await confirm({
        body: '这份备课已在别处修改过，保存会覆盖那些修改，是否继续？',
        ok: '覆盖',
        isDangerous: true,
      }))
    )
      return false;
    seenVersions.push(stored);
  }
  // Also remember the version that is about to be saved. If the save arrives but its reply is
  // lost, the retry must not mistake that version for a change made elsewhere.
  seenVersions.push(edited);
  return true;
}
