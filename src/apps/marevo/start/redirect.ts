import { link, useNavigation, type Link } from '@/core/navigation';
import { localStorage } from '@/core/storage';
import { useFamily } from '@/kits/pupil';

/** A screen that a link from the messaging app asked for. */
interface RedirectRecord {
  type: number;
  param: { chID: string | number; assignmentId?: string; examinationID?: string };
}

const targets: Record<number, (param: RedirectRecord['param']) => Link> = {
  2: ({ chID, assignmentId }) => link('main.homeworkDetail', { uid: chID, assignmentId }),
  3: ({ chID, examinationID }) => link('main.examInfo', { uid: chID, examinationID }),
  4: ({ chID }) => link('main.weekPerform', { uid: chID }),
};

const checkEvery = 200;
const waitAtMost = 30_000;

/**
 * Selects the child that the link names and opens its screen as soon as the child's
 * classroom session is there. Returns how to stop waiting; nothing when no link led here.
 */
export function openRedirect() {
  const { type, param } = localStorage.getObject<RedirectRecord>('redirect');
  if (!type) return undefined;
  const family = useFamily();
  const target = targets[type];
  const child = family.children.find(({ bvinfo }) => bvinfo && String(bvinfo.uid) === String(param?.chID));
  if (!target || !child) {
    localStorage.remove('redirect');
    return undefined;
  }
  family.selectChildByUid(child.uid);
  const stop = () => {
    clearInterval(check);
    clearTimeout(giveUp);
  };
  const check = setInterval(() => {
    if (!family.childS?.bvinfo?.ssk) return;
    stop();
    localStorage.remove('redirect');
    void useNavigation().open(target(param!));
  }, checkEvery);
  const giveUp = setTimeout(stop, waitAtMost);
  return stop;
}
