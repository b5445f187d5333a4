import { expect, test, vi } from 'vitest';
import { useAppProfile } from '@/core/profile';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import { $fileTransfer } from '@/device/fileTransfer';
import type { ScannedCard } from '@/device/plugins/scannedCard';
import { draftsOf, recordName } from '@/features/school/answerSheet/loadSheet';
import { classroomOf, getClassroom } from '@/kits/pupil';
import { beginVisit } from '@/kits/questions/answering/beginVisit';
import { callsOf, fakeDevice } from '../../../../tests/fakeDevice';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import { scriptedScanner } from '../../../../tests/scriptedScanner';
import { turns } from '../../../../tests/turns';
import ScannedCardsScreen from './ScannedCardsScreen.vue';
import { runningScan } from './scanSheet';
import { sendSheet } from './sendSheet';
import { cardsInOrder, createSheetScan } from './sheetScan';

/** Builds a scanned card with one exercise and one item. Their ids are derived from the card number. */
const card = (cardnum: number, { eid = 8, pageCount = 2, photo = cardnum } = {}) =>
  ({
    cardInfo: { eid, cardnum, currentPage: cardnum, pageCount },
    cardPath: `file:///cache/${photo}.jpg`,
    pixel: 12_000_000,
    exam: {
      exercises: [
        {
          exerciseID: cardnum,
          type: 1,
          num: String(cardnum),
          items: [{ exerciseItemID: cardnum * 10, type: 1, option: [], answers: [] }],
        },
      ],
    },
  }) as unknown as ScannedCard;

async function scanCards(cards: ScannedCard[], answers: number[] = [], itemIDs = [10, 20]) {
  const device = fakeDevice(scriptedScanner(cards, answers));
  for (const { cardPath } of cards) device.files.set(cardPath, cardPath.slice(14));
  const [review, leave, showTip] = [vi.fn(), vi.fn(), vi.spyOn(usePrompt(), 'showTip')];
  const scan = createSheetScan({
    session: { ssk: 's', host: 'h', from: 1 },
    paper: { id: 8, sourceID: 7, exerciseIDs: [1, 2] },
    getItemIDs: async () => itemIDs,
    review,
    leave,
  });
  scan.open();
  await vi.waitFor(() =>
    expect(review.mock.calls.length + leave.mock.calls.length + showTip.mock.calls.length).toBe(1),
  );
  const told = callsOf(device, 'IasPlugin.sendEvent')
    .filter(([kind, , text]) => kind === 1 && text)
    .map(([, , text]) => text);
  return {
    scan,
    told,
    questions: callsOf(device, 'IasPlugin.confirm').map(([text]) => String(text).slice(0, 8)),
    photos: cardsInOrder(scan).map(({ cardPath }) => device.files.get(cardPath)),
    leave,
    showTip,
    files: device.files,
  };
}

test.each<[string, ScannedCard[], number[], number[] | undefined, object]>([
  [
    'replaces the earlier scan when a page is scanned again',
    [card(1), card(1, { photo: 5 }), card(2)],
    [],
    undefined,
    { told: ['答题卡1识别成功', '答题卡1识别成功', '答题卡2识别成功'], photos: ['5.jpg', '2.jpg'], questions: [] },
  ],
  [
    'sorts the pages if the second was scanned first',
    [card(2), card(1)],
    [],
    undefined,
    { photos: ['1.jpg', '2.jpg'] },
  ],
  [
    'rejects a card of another paper',
    [card(1), card(2, { eid: 9 })],
    [],
    undefined,
    { told: ['答题卡1识别成功', '该试卷与作业不匹配'], photos: ['1.jpg'] },
  ],
  [
    'keeps the later of two papers if the user chooses it',
    [card(1), card(1, { eid: 7, photo: 6 })],
    [2],
    undefined,
    { questions: ['所拍的不是同一份'], photos: ['6.jpg'] },
  ],
  [
    'keeps the earlier of two papers if the user chooses it',
    [card(1), card(1, { eid: 7, photo: 6 })],
    [1],
    undefined,
    { told: ['答题卡1识别成功', '识别成功'], photos: ['1.jpg'] },
  ],
  [
    'asks whether to continue if the paper has gained an item since printing',
    [card(1), card(2)],
    [2],
    [10, 20, 30],
    { questions: ['答题卡的题目信息'], photos: ['1.jpg', '2.jpg'] },
  ],
])('%s', async (_name, cards, answers, itemIDs, expected) => {
  expect(await scanCards(cards, answers, itemIDs)).toMatchObject(expected);
});

test('shows that nothing can be handed in if all cards were rejected', async () => {
  const { showTip } = await scanCards([card(1, { eid: 9 })]);
  expect(showTip).toHaveBeenCalledWith('该试卷与作业不匹配,无法提交!');
});

test('discards the cards and their photos when the user quits from a dialog and confirms', async () => {
  const { leave, scan, files } = await scanCards([card(1), card(2)], [1, 1], [10, 20, 30]);
  expect(leave).toHaveBeenCalled();
  await vi.waitFor(() => expect(files.size).toBe(0));
  expect(scan.cards.size).toBe(0);
});

test('shows a toast if the scanner fails to open', async () => {
  const showTip = vi.spyOn(usePrompt(), 'showTip');
  fakeDevice({
    'IasPlugin.startScan': () => {
      throw { code: 1 };
    },
  });
  void createSheetScan({
    session: { ssk: 's', host: 'h', from: 1 },
    paper: { id: 8, exerciseIDs: [1] },
    getItemIDs: async () => [],
    review: vi.fn(),
    leave: vi.fn(),
  }).open();
  await vi.waitFor(() => expect(showTip).toHaveBeenCalledWith('扫描失败，请检查是否允许使用相机'));
});

test('closes the native scanner at the next card if it is still open after a sign-out', async () => {
  let showCard = () => {};
  const device = fakeDevice({
    'IasPlugin.startScan': async function* scan() {
      await new Promise<void>((resolve) => {
        showCard = resolve;
      });
      yield { type: 1, card: card(1) };
    },
  });
  const scan = createSheetScan({
    session: { ssk: 's', host: 'h', from: 1 },
    paper: { id: 8, exerciseIDs: [1] },
    getItemIDs: async () => [],
    review: vi.fn(),
    leave: vi.fn(),
  });
  void scan.open();
  scan.end();
  showCard();
  await vi.waitFor(() => expect(callsOf(device, 'IasPlugin.sendEvent')).toContainEqual([2, 0, '', 0]));
  expect(scan.cards.size).toBe(0);
});

test('saves a sheet for the child that it was scanned for, although a sibling is selected meanwhile', async () => {
  const child = (uid: number, ssk: string) => ({ uid, bvinfo: { uid: uid * 10, ssk, host: 'https://school.test' } });
  useUser().loginEnd({ data: { uid: 9, children: [child(1, 'selected'), child(2, 'scanned')] } });
  platform.answer('teachingV3/class/getOrCreateAeid', { data: { aeid: 5 } });
  platform.answer('submitExam/saveAnswer');
  await sendSheet(await classroomOf(useAppProfile().pupil.find(2)), { itemID: 3, examID: 8, date: 0, cards: [] });
  expect(platform.calls.map(({ params }) => params.ssk)).toEqual(['scanned', 'scanned']);
});

test('a scanned sheet replaces only its own questions in the draft, and none if the paper was opened meanwhile', async () => {
  useUser().loginEnd({
    data: { uid: 9, children: [{ uid: 1, bvinfo: { uid: 10, ssk: 's', host: 'https://a.test' } }] },
  });
  const classroom = await getClassroom();
  const draft = draftsOf(classroom, 5);
  const left = async (isOpened: boolean) => {
    const answers = [1, 2].map((id) => ({ id, items: [], changedAt: 0, known: [] }));
    await draft.write({ answers, used: 0, isHandingIn: true });
    platform.answer('teachingV3/class/getOrCreateAeid', { data: { aeid: 5 } });
    platform.answer('submitExam/saveAnswer', () => {
      if (isOpened) beginVisit(recordName(classroom, 5));
      return {};
    });
    await sendSheet(classroom, { itemID: 3, examID: 8, date: 0, cards: [card(1)] });
    return draft.read();
  };
  expect(await left(false)).toMatchObject({ answers: [{ id: 2 }], isHandingIn: false });
  expect(await left(true)).toMatchObject({ answers: [{ id: 1 }, { id: 2 }], isHandingIn: true });
});

test.each(['the answer record is requested', 'an earlier save is under way'])(
  'sends nothing more if the user leaves the review while %s, and keeps the cards for another attempt',
  async (moment) => {
    useUser().loginEnd({
      data: { uid: 9, children: [{ uid: 1, bvinfo: { uid: 10, ssk: 's', host: 'https://a.test' } }] },
    });
    const state = { name: 'main.lookCard' };
    const go = fakeNavigation({ state } as never);
    const { scan, files } = await scanCards([card(1), card(2)]);
    const classroom = await getClassroom();
    runningScan.value = { scan, classroom, itemID: 3, examID: 8 };
    scan.isCorrected = true;
    scan.misread.add(cardsInOrder(scan)[0]!.cardPath);
    function review() {
      const screen = openScreen(ScannedCardsScreen);
      const button = [...screen.root.querySelectorAll('button')].find(
        ({ textContent }) => textContent.trim() === '确定',
      );
      return { ...screen, button };
    }

    const record = recordName(classroom, 5);
    let goOn = () => {};
    const held = new Promise<void>((resolve) => (goOn = resolve));
    const isSaving = moment.includes('save');
    if (isSaving) void beginVisit(record).inTurn(() => held);
    platform.answer('teachingV3/class/getOrCreateAeid', async () => {
      if (!isSaving) await held;
      return { data: { aeid: 5 } };
    });
    platform.answer('submitExam/saveAnswer');
    platform.answer('dsapi/system/submitCardImage');
    vi.spyOn($fileTransfer, 'upload').mockImplementation(async (path) => {
      await turns(5);
      return `https://files.test/${files.get(String(path))}`;
    });
    const left = review();
    left.button!.click();
    await vi.waitFor(() => expect(platform.calls).toHaveLength(1));
    expect(usePrompt().loadingText).toBe('正在提交');
    await turns(20);
    left.show(false);
    left.close();
    expect(usePrompt().loadingText).toBe('');
    const { isLatest } = beginVisit(record);
    goOn();
    await turns(20);
    expect([isLatest(), platform.calls.length, files.size]).toEqual([true, 1, 2]);

    const returned = review();
    returned.button!.click();
    // The answer sheet fails to load at first.
    await vi.waitFor(() => expect(go).toHaveBeenCalled());
    expect(scan.isOver()).toBe(false);
    go.mockImplementation((name) => {
      state.name = name;
    });
    await turns(5);
    returned.button!.click();
    await vi.waitFor(() => expect(platform.routes().at(-1)).toBe('dsapi/system/submitCardImage'));
    expect(platform.calls.at(-1)!.params.imageUrl).toContain('https://files.test/1.jpg');
    expect([platform.routes().at(-2), files.size]).toEqual(['submitExam/saveAnswer', 0]);
    returned.close();
    expect(review().button).toBeUndefined();
  },
);
