import { computed, onScopeDispose, ref, shallowRef } from 'vue';
import { sameId, showFailure, type ID } from '@/core/requests';
import { hasUnscored, type Sheet, type SheetAnswer } from '@/features/school/grading/sheets';
import {
  getAside,
  getBatch,
  getOwnItems,
  getScored,
  Stage,
  type GivenAnswer,
  type MarkingItem,
  type OwnItems,
} from './api';
import { useBatches } from './batches';
import { dealtWith, groupOf, headingOf, isDone, numberOf } from './items';
import { createMarks } from './marks';

/** Holds a teacher's marking state for one item of an exam's subject, and for the items marked together with it. */
export function useMarking(examinationRecordID?: ID) {
  const ownItems = shallowRef<OwnItems>({ items: [], group: [] });
  const itemWith = (id?: ID) => ownItems.value.items.find(({ exerciseItemID }) => sameId(exerciseItemID, id));
  const itemID = ref<ID>();
  const item = computed(() => itemWith(itemID.value));
  const group = computed(() => (item.value ? groupOf(ownItems.value, item.value) : []));
  const itemParams = () => ({ examinationRecordID, exerciseItemID: itemID.value! });

  async function loadOwnItems() {
    ownItems.value = await getOwnItems(examinationRecordID, 1);
  }

  /** True once an answer of the current item has been marked. */
  const hasMarked = ref(false);
  const marks = createMarks((before) => {
    hasMarked.value = true;
    fresh.value.fill().catch(showFailure);
    // This reload only refreshes the progress counts, so a failure is ignored.
    loadOwnItems().catch(() => {});
    if (before !== Stage.scored) void countAside();
  });

  function sheetOf(answers: GivenAnswer[], name: string, heading?: string): Sheet {
    answers.forEach(marks.know);
    const items = answers.flatMap(({ exerciseItemID }) => itemWith(exerciseItemID) ?? []);
    return {
      name,
      heading: heading ?? (items.length ? headingOf(items) : undefined),
      answers: answers.map(({ aexid, answer, score, tscore }, index) => ({
        id: aexid,
        text: answer.filter(Boolean).join('<br>'),
        full: score,
        score: tscore,
        comment: '',
        isDue: true,
        label: answers.length > 1 && items[index] ? numberOf(items[index]) : '',
      })),
    };
  }

  /** Running number of the most recently loaded student, as shown in "第3/40份". It also counts the students marked by other teachers. */
  let last = 0;
  async function nextStudent() {
    const asked = itemID.value;
    const answers = await getBatch(itemParams());
    if (!answers.length || asked !== itemID.value) return undefined;
    const { sheets } = fresh.value;
    const isReturned = ({ id }: SheetAnswer) => answers.some(({ aexid }) => sameId(aexid, id));
    const known = sheets.find((sheet) => sheet.answers.some(isReturned));
    if (known) {
      // The server may hand out set-aside answers again, so only the progress tells whether another student will follow.
      if (!sheets.some(hasUnscored)) await loadOwnItems();
      return group.value.every(isDone) ? undefined : known;
    }
    const before = Math.min(...group.value.map(dealtWith)) + sheets.filter(hasUnscored).length;
    last = Math.min(item.value!.submitNum, Math.max(last, before) + 1);
    return sheetOf(answers, `第${last}/${item.value!.submitNum}份`);
  }
  const fresh = shallowRef(useBatches(nextStudent));
  onScopeDispose(() => fresh.value.close());

  const scored = ref<Sheet[]>([]);
  async function loadScored() {
    const asked = itemID.value;
    const students = await getScored(itemParams());
    if (asked !== itemID.value) return;
    scored.value = students.map((answers, index) => {
      const sheet = sheetOf(answers, `第${index + 1}/${students.length}份`);
      return { ...sheet, heading: [sheet.name, sheet.heading].join(' ') };
    });
  }

  const aside = ref<Sheet[]>([]);
  /** Number of set-aside answers that still need a score. */
  const asideCount = ref(0);
  async function loadAside() {
    const asked = itemID.value;
    const answers = await getAside(itemParams());
    if (asked !== itemID.value) return;
    aside.value = answers.map((answer) => {
      const name = `${answer.class} 考号${answer.examNo}`;
      const answeredItem = itemWith(answer.exerciseItemID);
      return sheetOf([answer], name, answeredItem && `${name} 第${numberOf(answeredItem)}题`);
    });
    asideCount.value = aside.value.filter(hasUnscored).length;
  }
  async function countAside() {
    const asked = itemID.value;
    const answers = await getAside(itemParams()).catch(() => undefined);
    if (answers && asked === itemID.value)
      asideCount.value = answers.filter(({ tscore }) => tscore === undefined).length;
  }

  function begin(next?: MarkingItem) {
    fresh.value.close();
    fresh.value = useBatches(nextStudent);
    last = 0;
    hasMarked.value = false;
    itemID.value = next?.exerciseItemID;
    asideCount.value = 0;
    if (next) void countAside();
  }

  return {
    ownItems,
    item,
    group,
    fresh,
    scored,
    aside,
    asideCount,
    marks,
    hasMarked,
    loadOwnItems,
    loadScored,
    loadAside,
    begin,
  };
}
