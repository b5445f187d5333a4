import { computed, inject, provide, reactive, ref, type InjectionKey } from 'vue';
import { emit, on } from '@/core/events';
import { requestP, sameId } from '@/core/requests';
import { useUser, type ChildRecord } from '@/core/session';
import { useFamily } from '@/kits/pupil';
import { followLearning } from './childLearning';
import { useCourseCentre } from './courseCentre';
import { tabFor, tabsFor, type TabName } from './tabs';

const growthTabShown = 2;

/** What opening the classroom tab asks for, and choosing another child in any case. */
const ofClassroomTab = ['recentPractice', 'evaluations', 'courses', 'totals'] as const;

/** What home's tabs share: which of them shows, and the selected child's record. */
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
    requestP.post('stu/saveGrowVisitLog', {
      _host: 'TRACE_HOST', uid: account.info?.uid, type: growthTabShown,
    }).catch(() => {});
  }

  /** Brings the tab and its content in line with the selected child. */
  function settle() {
    const child = family.childS;
    const before = tab.value;
    const isSameChild = follow(child);
    if (!isSameChild) tab.value = undefined;
    toggleTab(tabFor(child, before));
    // Another tab, or a tab for another child, is built anew and starts by itself.
    if (isSameChild && tab.value === before) emit('enter.home');
  }

  /** It already stands at the child's content. */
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

  // Its senders lead home next, which then opens on the child's first tab.
  on('home.selectTab', () => {
    tab.value = undefined;
  });

  return reactive({
    tab, learning: record, tabs: computed(() => tabsFor(family.childS)),
    enter, shows, toggleTab, selectChild, load,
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
