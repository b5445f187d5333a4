import { onScopeDispose, ref } from 'vue';
import type { ChildRecord } from '@/core/session';
import { useFamily } from '@/kits/pupil';
import type { Learning } from './childLearning';
import { isTipClosed, keepTip, nextMidnight, tipOf } from './courseTip';

/** Creates the state of home's course centre tab: the selected sub-tab, and the hint that suggests a course. */
export function useCourseCentre({ record, load, read }: Learning) {
  const family = useFamily();
  /** The selected sub-tab: 0 "学习" (learning), 1 "选课" (choosing courses). */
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

  /** Loads the data that the course centre shows. */
  function loadCentre() {
    load('recommended', 'membership', 'totals', 'rank', 'recentPractice', 'evaluations');
    readCourses();
  }

  function changeTypeTab(side: number) {
    typeTab.value = side;
    if (side === 1) getData();
  }

  /** Called when home is entered with this child selected. */
  function enter({ uid, isBuyCourse, bvinfo }: ChildRecord) {
    const isClosed = isTipClosed(uid);
    record.value.isShowBox = !isClosed;
    if (isClosed && Number(isBuyCourse) !== 1) openAtMidnight(uid);
    else keepTip(uid, isClosed ? {} : (tipOf(uid) ?? {}));
    changeTypeTab(bvinfo ? typeTab.value : 1);
  }

  /**
   * Called when another child is selected. If that child's course hint was closed, forgets this,
   * but keeps the hint hidden until the platform suggests a course again.
   */
  function follow({ uid }: ChildRecord) {
    const tip = tipOf(uid);
    record.value.isShowBox = Boolean(tip && !tip.endTime);
    if (!record.value.isShowBox) keepTip(uid, {});
  }

  /** Closes the hint until midnight. */
  function closeShowBox() {
    const { uid } = family.childS!;
    record.value.isShowBox = false;
    keepTip(uid, { isShowBox: false, endTime: String(nextMidnight()) });
    openAtMidnight(uid);
  }

  return { typeTab, getData, loadCentre, changeTypeTab, closeShowBox, enter, follow };
}
