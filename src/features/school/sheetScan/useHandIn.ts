import { computed, onScopeDispose, ref, toRef, watch } from 'vue';
import { busyText } from '@/core/exclusive';
import { jsonCopy } from '@/core/jsonCopy';
import { useNavigation } from '@/core/navigation';
import { useOutbox } from '@/core/outbox';
import { usePrompt } from '@/core/prompt';
import type { ID } from '@/core/requests';
import { isNetworkConnect } from '@/device/network';
import { filesOf } from './cardFiles';
import type { RunningScan } from './scanSheet';
import type { ScannedSheet } from './sendSheet';
import { cardsInOrder, titleOf } from './sheetScan';

/**
 * Sends the scanned cards through the outbox. If the user tries again after a failure, the
 * same outbox entry is retried. Scanning more cards discards that entry.
 */
export function useHandIn({ scan, classroom, itemID, examID }: RunningScan) {
  const { showTip, loading } = usePrompt();
  const outbox = useOutbox();
  const channel = `scannedSheet-${classroom.uid}-${itemID}`;

  const sheetID = toRef(scan, 'sheetID');
  const waiting = outbox.follow<ScannedSheet, { aeid: ID }>(channel, ({ id }, { aeid }) => {
    if (id === sheetID.value) void openAnswers(aeid);
  });
  const sheet = computed(() => waiting.value.find(({ id }) => id === sheetID.value));
  /** True while the user waits for the result behind a loading indicator. False while the outbox retries in the background. */
  const isAwaited = ref(sheet.value?.state === 'sending');
  let hideLoading = isAwaited.value ? loading.show('正在提交') : () => {};

  const tellFailure = async () =>
    showTip((await isNetworkConnect()) ? '提交试卷失败!' : '您的网络连接不好，提交试卷失败!');

  function endWait() {
    isAwaited.value = false;
    hideLoading();
  }

  watch(
    () => sheet.value?.state,
    (state, before) => {
      if (!isAwaited.value || before !== 'sending' || !state) return;
      endWait();
      void tellFailure();
    },
  );

  /** Opens the answer sheet, where the user checks the scanned answers and hands the paper in. */
  async function openAnswers(aeid: ID) {
    endWait();
    showTip('提交成功');
    sheetID.value = undefined;
    await useNavigation().go(
      'main.stuHomeworkAnswer.exam',
      { id: itemID, itemid: itemID, aeid, examID },
      { replace: true },
    );
    scan.end();
  }

  function read(): ScannedSheet {
    const cards = cardsInOrder(scan);
    return {
      child: classroom.pupil,
      itemID,
      examID,
      date: scan.date,
      exercises: cards.flatMap(({ exam }) => exam.exercises),
      files: cards.flatMap(filesOf),
      misread: [...scan.misread],
      recogniser: cards.at(-1)!.versionNO,
    };
  }

  async function handIn() {
    if (isAwaited.value) return showTip(busyText);
    if (!(await isNetworkConnect())) return tellFailure();
    isAwaited.value = true;
    hideLoading = loading.show('正在提交');
    if (sheet.value) return outbox.retry(sheet.value.id);
    const content = read();
    // From now on the outbox's sender deletes the photos. It may need them after the scan has ended, if the user leaves.
    for (const path of content.files) scan.files.delete(path);
    const warning = `${classroom.name}的“${titleOf(cardsInOrder(scan).at(-1))}”答题卡可能没有提交成功，请打开作业查看`;
    sheetID.value = (await outbox.add('scannedSheet', channel, jsonCopy(content), { warning })).id;
  }

  /** Removes the unsent sheet from the outbox, so that more cards can be scanned. Returns false if the sheet is being sent right now. */
  async function takeBack() {
    if (isAwaited.value || sheet.value?.state === 'sending') return false;
    if (sheet.value) {
      for (const path of sheet.value.payload.files) scan.files.add(path);
      await outbox.discard(sheet.value.id);
    }
    sheetID.value = undefined;
    return true;
  }

  onScopeDispose(() => {
    void takeBack();
    hideLoading();
  });

  return { handIn, takeBack };
}
