import { link, useNavigation, type Link } from '@/core/navigation';
import { localStorage } from '@/core/storage';
import { useFamily } from '@/kits/pupil';

/** The stored target of a link opened from WeChat. */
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
 * Selects the child named in the stored link, and opens the target screen once the child has a classroom
 * session. Returns a function that stops waiting, or undefined if there is no usable link.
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
