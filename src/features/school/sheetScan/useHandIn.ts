import { computed, onScopeDispose, ref, watch } from 'vue';
import { jsonCopy } from '@/core/jsonCopy';
import { useNavigation } from '@/core/navigation';
import { useOutbox } from '@/core/outbox';
import { usePrompt } from '@/core/prompt';
import type { ID } from '@/core/requests';
import { isNetworkConnect } from '@/device/network';
import { filesOf } from './cardFiles';
import type { RunningScan } from './scanSheet';
import type { ScannedSheet } from './sendSheet';
import { cardsInOrder } from './sheetScan';

/** Hands in the scanned cards through the outbox. Further attempts retry the same outbox entry, until more cards are scanned. */
export function useHandIn({ scan, classroom, itemID, examID }: RunningScan) {
  const { showTip, loading } = usePrompt();
  const outbox = useOutbox();
  const channel = `scannedSheet-${classroom.uid}-${itemID}`;

  const sheetID = ref<string>();
  const waiting = outbox.follow<ScannedSheet, { aeid: ID }>(channel, ({ id }, { aeid }) => {
    if (id === sheetID.value) void openAnswers(aeid);
  });
  const sheet = computed(() => waiting.value.find(({ id }) => id === sheetID.value));
  /** True while the user is waiting for the result, as opposed to the outbox retrying in the background. */
  const isAwaited = ref(false);

  const tellFailure = async () => showTip(await isNetworkConnect() ? '提交试卷失败!' : '您的网络连接不好，提交试卷失败!');

  function endWait() {
    isAwaited.value = false;
    loading.hide();
  }

  watch(() => sheet.value?.state, (state, before) => {
    if (!isAwaited.value || before !== 'sending' || !state) return;
    endWait();
    void tellFailure();
  });

  /** Opens the answer sheet, where the user checks the scanned answers and hands the paper in. */
  async function openAnswers(aeid: ID) {
    endWait();
    showTip('提交成功');
    sheetID.value = undefined;
    await useNavigation().go('main.stuHomeworkAnswer.exam', { id: itemID, itemid: itemID, aeid, examID }, { replace: true });
    // Leave the cards' photos in place: `sendSheet` deletes them when it no longer needs them.
    scan.end(cardsInOrder(scan).flatMap(filesOf));
  }

  function read(): ScannedSheet {
    const cards = cardsInOrder(scan);
    return {
      child: classroom.pupil, itemID, examID, date: scan.date, exercises: cards.flatMap(({ exam }) => exam.exercises),
      files: cards.flatMap(filesOf), misread: [...scan.misread], recogniser: cards.at(-1)!.versionNO,
    };
  }

  async function handIn() {
    if (isAwaited.value) return;
    if (!await isNetworkConnect()) return tellFailure();
    isAwaited.value = true;
    loading.show('正在提交');
    if (sheet.value) await outbox.retry(sheet.value.id);
    else sheetID.value = (await outbox.add('scannedSheet', channel, jsonCopy(read()))).id;
  }

  /** Resolves with whether the sheet can still be changed. */
  async function takeBack() {
    if (isAwaited.value || sheet.value?.state === 'sending') return false;
    if (sheet.value) await outbox.discard(sheet.value.id);
    sheetID.value = undefined;
    return true;
  }

  onScopeDispose(takeBack);

  return { handIn, takeBack };
}
