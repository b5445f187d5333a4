import { effectScope } from 'vue';
import { beforeEach, expect, it, vi } from 'vitest';
import { useOverlays } from '@/core/overlays';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import type { ScannedCard } from '@/device/plugins/scannedCard';
import { usePhotoSheet } from '@/features/school/photoSheet/usePhotoSheet';
import { fakeDevice } from '../../../../tests/fakeDevice';
import { platform } from '../../../../tests/platform';
import { taskSheet } from './taskSheet';

const card = (
  cardnum: number,
  eid = 71,
  items: object[] = [
    {
      exerciseItemID: cardnum,
      type: 3,
      option: [],
      answers: [{ subjectiveID: cardnum, answer: `file:///cache/a${cardnum}.jpg` }],
    },
  ],
) =>
  ({
    cardInfo: { eid, cardnum, extra: { type: 1, value: 9 } },
    cardPath: `file:///cache/c${cardnum}.jpg`,
    exam: { exercises: [{ exerciseID: cardnum * 10, type: 3, num: '1', items }] },
  }) as unknown as ScannedCard;

const uploaded = ({ path }: { path: string }) => ({
  response: JSON.stringify({ status: 'ok', msg: `https://files.test/${path.split('/').pop()}` }),
});

/** Sets up a photo sheet whose recogniser returns the entries of `found` in turn: a card, a failure status or a hanging promise. */
function photograph(
  due: string | undefined,
  found: (ScannedCard | { status: number } | Promise<never>)[],
  upload: (file: { path: string }) => unknown = uploaded,
) {
  const device = fakeDevice({
    'FilePlugin.resolve': (path: string) => ({ nativeURL: path, localURL: path }),
    'IasPlugin.recognize': () => {
      const next = found.shift()!;
      if ('status' in next) throw next;
      return next;
    },
    'FileTransferPlugin.upload': upload,
  });
  const scope = effectScope();
  return { device, scope, ...scope.run(() => usePhotoSheet(taskSheet({ typeID: '1', scheduleID: '5', eid: due })))! };
}

const callsOf = (route: string) => platform.calls.filter((call) => call.route === route);
const check = 'selvo/task/checkStatus';

beforeEach(() => {
  useUser().loginEnd({ ssk: 's', data: { uid: 1, uploadType: 'server' } });
  platform.answer(check, { data: { checkStatus: 0, finishStatus: 1 } });
});

it('hands in the cards in card order, and uploads each image only once across retries', async () => {
  platform.answer('dsapi/sjob/submitExam2', { status: 1, msg: '系统繁忙' });
  const { device, scope, view, read, handIn } = photograph('71', [card(2), card(1, 71, []), card(1)]);
  for (const photo of ['1', '2', '3']) await read(`file:///cache/p${photo}.jpg`);
  expect([view.hint, callsOf(check).length]).toEqual(['识别成功', 1]);
  expect(await handIn()).toBeUndefined();
  platform.answer('dsapi/sjob/submitExam2', { data: { aeid: 8 } });
  expect(await handIn()).toMatchObject({ aeid: 8, value: 9, finishStatus: 1 });
  const { params } = callsOf('dsapi/sjob/submitExam2').at(-1)!;
  expect(params).toMatchObject({
    'data[exam][exercises][0][exerciseID]': '10',
    'data[exam][exercises][1][exerciseID]': '20',
    'data[exam][examID]': '71',
    'data[save]': '3',
    'data[exam][exercises][0][items][0][answers][0][answer]': '<img src = https://files.test/a1.jpg />',
  });
  expect(device.calls.filter(([name]) => name === 'FileTransferPlugin.upload')).toHaveLength(2);
  scope.stop();
  expect(device.calls.filter(([name]) => name === 'FilePlugin.remove')).toHaveLength(7);
});

it('has the recognised choices checked once, and again after another card', async () => {
  const correction = vi.spyOn(useOverlays(), 'open').mockResolvedValue(true);
  const choice = { exerciseItemID: 1, type: 1, option: [5], optionsIDs: [5, 6], answers: [] };
  const { read, handIn } = photograph('71', [card(1, 71, [choice]), card(2)]);
  await read('file:///cache/p1.jpg');
  // Both attempts fail, because the platform doesn't answer.
  for (let attempt = 0; attempt < 2; attempt++) await handIn();
  expect(correction).toHaveBeenCalledTimes(1);
  await read('file:///cache/p2.jpg');
  await handIn();
  expect(correction).toHaveBeenCalledTimes(2);
});

it.each<[string, ScannedCard | { status: number }, object, string, string]>([
  ['another paper', card(1, 72), {}, '您拍的答题卡与当前试题不符，请重新拍摄。', '图片识别失败'],
  ['a card with an unreadable QR code', { status: 4 }, {}, '二维码无法识别清楚，请重新拍摄', '图片识别失败'],
  [
    'a paper for another school stage',
    card(1),
    { checkStatus: 68 },
    '学习资源与您的学段不匹配，请重新拍摄',
    '学习资源与您的学段不匹配',
  ],
  [
    'a paper with the reason that the server gives',
    card(1),
    { checkStatus: 69, checkMsg: '任务未开始' },
    '任务未开始,请重新拍摄',
    '任务未开始',
  ],
  [
    'a paper for a finished section',
    card(1),
    { checkStatus: 0, finishStatus: 2 },
    '本小节已作答完成,不支持二次作答',
    '本小节已作答完成',
  ],
])('rejects %s', async (_name, found, data, hint, reason) => {
  platform.answer(check, { data });
  const { view, sheet, read, handIn } = photograph('71', [found]);
  const reading = read('file:///cache/p.jpg');
  await expect.poll(() => view.hint).toBe(hint);
  usePrompt().dialogs[0]?.tap(usePrompt().dialogs[0]!.buttons[0]!);
  await reading;
  await handIn();
  expect([sheet.cards.size, usePrompt().tips.at(-1)?.text]).toEqual([0, `${reason},无法提交!`]);
});

it('times out a hanging recognition or upload, and keeps the cards', async () => {
  vi.useFakeTimers();
  const never = () => new Promise<never>(() => {});
  const { view, sheet, read, handIn } = photograph('71', [card(1), never()], never);
  await read('file:///cache/p1.jpg');
  for (const work of [() => read('file:///cache/p2.jpg'), handIn]) {
    const done = work();
    await vi.advanceTimersByTimeAsync(31_000);
    await done;
  }
  expect([view.isReading, view.hint, sheet.isSending, sheet.cards.size]).toEqual([
    false,
    '图片无法识别，请重新拍摄',
    false,
    1,
  ]);
  vi.useRealTimers();
});

it('lets the pupil choose between cards of two different papers', async () => {
  const { sheet, read } = photograph(undefined, [card(1), card(2, 72)]);
  await read('file:///cache/p1.jpg');
  const reading = read('file:///cache/p2.jpg');
  await expect.poll(() => usePrompt().dialogs.length).toBe(1);
  const [dialog] = usePrompt().dialogs;
  dialog!.tap(dialog!.buttons.find(({ text }) => text === '后一份')!);
  await reading;
  expect([...sheet.cards.values()].map(({ cardInfo }) => cardInfo.eid)).toEqual([72]);
});
