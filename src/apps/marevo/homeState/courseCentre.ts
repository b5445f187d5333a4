import { onScopeDispose, ref } from 'vue';
import type { ChildRecord } from '@/core/session';
import { useFamily } from '@/kits/pupil';
import type { Learning } from './childLearning';
import { isTipClosed, keepTip, nextMidnight, tipOf } from './courseTip';

/** What home keeps for the course centre: the side that shows, and a tip that suggests a course. */
export function useCourseCentre({ record, load, read }: Learning) {
  const family = useFamily();
  /** 0 learning, 1 choosing courses. */
  const typeTab = ref(0);
  let midnight: ReturnType<typeof setTimeout>;
  onScopeDispose(() => clearTimeout(midnight));

  function openAtMidnight(uid: ChildRecord['uid']) {
    clearTimeout(midnight);
    midnight = setTimeout(() => keepTip(uid, {}), nextMidnight() - Date.now());
  }

  function readCourses() {
    record.value.dataError = false;
    void read('courses', () => {
      record.value.dataError = true;
    });
  }

  function getData() {
    load('membership', 'courseTip', 'schedule', 'rank');
    readCourses();
  }

  /** What the course centre shows. */
  function loadCentre() {
    load('recommended', 'membership', 'totals', 'rank', 'recentPractice', 'evaluations');
    readCourses();
  }

  function changeTypeTab(side: number) {
    typeTab.value = side;
    if (side === 1) getData();
  }

  /** Home has been entered with this child. */
  function enter({ uid, isBuyCourse, bvinfo }: ChildRecord) {
    const isClosed = isTipClosed(uid);
    record.value.isShowBox = !isClosed;
    if (isClosed && Number(isBuyCourse) !== 1) openAtMidnight(uid);
    else keepTip(uid, isClosed ? {} : tipOf(uid) ?? {});
    changeTypeTab(bvinfo ? typeTab.value : 1);
  }

  /** Another child has been chosen: a closed tip waits for the platform to suggest a course again. */
  function follow({ uid }: ChildRecord) {
    const tip = tipOf(uid);
    record.value.isShowBox = Boolean(tip && !tip.endTime);
    if (!record.value.isShowBox) keepTip(uid, {});
  }

  /** The parent does not want to see the tip again today. */
  function closeShowBox() {
    const { uid } = family.childS!;
    record.value.isShowBox = false;
    keepTip(uid, { isShowBox: false, endTime: String(nextMidnight()) });
    openAtMidnight(uid);
  }

  return { typeTab, getData, loadCentre, changeTypeTab, closeShowBox, enter, follow };
}
