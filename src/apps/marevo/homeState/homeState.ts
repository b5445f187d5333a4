import { computed, inject, provide, reactive, ref, type InjectionKey } from 'vue';
import { emit, on } from '@/core/events';
import { requestP, sameId } from '@/core/requests';
import { useUser, type ChildRecord } from '@/core/session';
import { useFamily } from '@/kits/pupil';
import { followLearning } from './childLearning';
import { useCourseCentre } from './courseCentre';
import { tabFor, tabsFor, type TabName } from './tabs';

const growthTabShown = 2;

/** Names of the data to load when the classroom tab opens, and whenever another child is selected. */
const ofClassroomTab = ['recentPractice', 'evaluations', 'courses', 'totals'] as const;

/** Creates the state that home's tabs share: the current tab, and the selected child's course and practice data. */
function createHome() {
  const account = useUser();
  const family = useFamily();
  const tab = ref<TabName>();
  const learning = followLearning();
  const { record, load, follow } = learning;
  const { enter: enterCentre, follow: followInCentre, ...centre } = useCourseCentre(learning);

  function toggleTab(name: TabName) {
    if (name === 'bvTab' && tab.value !== name) load(...ofClassroomTab);
    tab.value = name;
    if (name !== 'growTab') return;
    requestP
      .post('stu/saveGrowVisitLog', {
        _host: 'TRACE_HOST',
        uid: account.info?.uid,
        type: growthTabShown,
      })
      .catch(() => {});
  }

  /** Updates the current tab and its content for the selected child. */
  function settle() {
    const child = family.childS;
    const before = tab.value;
    const isSameChild = follow(child);
    if (!isSameChild) tab.value = undefined;
    toggleTab(tabFor(child, before));
    // Tell the tab to reload only if neither the tab nor the child has changed. Otherwise the tab is mounted again and loads by itself.
    if (isSameChild && tab.value === before) emit('enter.home');
  }

  /** True if home already shows this child's content. */
  const shows = (child?: ChildRecord) => Boolean(tab.value && child) && sameId(record.value.uid, child!.uid);

  function enter() {
    settle();
    if (family.childS) enterCentre(family.childS);
  }

  function selectChild(child: ChildRecord) {
    family.selectChildByUid(child.uid);
    settle();
    followInCentre(child);
    if (tab.value !== 'bvTab') load(...ofClassroomTab);
    load('courseTip', 'schedule', 'rank');
  }

  // Screens emit this event just before navigating home. Forget the current tab, so that home opens on its first tab.
  on('home.selectTab', () => {
    tab.value = undefined;
  });

  return reactive({
    tab,
    learning: record,
    tabs: computed(() => tabsFor(family.childS)),
    enter,
    shows,
    toggleTab,
    selectChild,
    load,
    ...centre,
  });
}

export type Home = ReturnType<typeof createHome>;

const key: InjectionKey<Home> = Symbol('home');

export function provideHome() {
  const home = createHome();
  provide(key, home);
  return home;
}

export const useHome = () => inject(key)!;
