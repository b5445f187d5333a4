/*
 * Runs a class scan against a scripted scanner, a fake device and a fake platform, from reading a
 * card to submitting it as a pupil's answers. `scanCards` plays a list of cards through
 * `createClassScan` and returns the scan with the messages and questions that the teacher got.
 * Cards are sent in the background, so the tests wait for a result instead of expecting it at
 * once. Queued cards outlive a scan, so the outbox is emptied after each test. Looking up pupils,
 * loading them and building the request are tested directly.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { useOutbox } from '@/core/outbox';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import { deviceStore } from '@/core/storage';
import type { ScannedCard } from '@/device/plugins/scannedCard';
import { filesOf } from '@/features/school/sheetScan/cardFiles';
import { getClassroom } from '@/kits/pupil';
import { callsOf, fakeDevice } from '../../../../../tests/fakeDevice';
import { fakeNavigation } from '../../../../../tests/fakeNavigation';
import { openScreen } from '../../../../../tests/openScreen';
import { platform } from '../../../../../tests/platform';
import { scriptedScanner } from '../../../../../tests/scriptedScanner';
import { createClassCards } from './classCards';
import { createClassScan } from './classScan';
import './feature';
import ScannedClass from './ScannedClass.vue';
import { sendCard } from './sendCard';
import { findStudent, loadStudents } from './students';

/**
 * 李明 comes before 王芳 although his number is higher, so a test can tell sorted results from the
 * order given here.
 */
const students = {
  byClassNumber: [
    { id: 10, number: '010', name: '李明' },
    { id: 9, number: '009', name: '王芳' },
  ],
  byExamNumber: [{ id: 77, number: '300077', name: '赵云' }],
};

/**
 * Builds a card with one choice item and one written item. Ids derive from `cardnum`: card 2 has
 * exercise 2 with items 20 and 21. Each card refers to two images, the photo of the card and the
 * written answer, and both must be kept, uploaded and deleted with it.
 */
const card = (studentID: string, cardnum = 1, { pageCount = 1, marks = [1], isReflect = false } = {}) =>
  ({
    cardInfo: { eid: 8, cardnum, currentPage: cardnum, pageCount },
    cardPath: `file:///cache/${studentID}-${cardnum}.jpg`,
    pixel: 12_000_000,
    studentID,
    isReflect,
    exam: {
      exercises: [
        {
          exerciseID: cardnum,
          type: 3,
          num: String(cardnum),
          itemCount: 2,
          items: [
            {
              exerciseItemID: cardnum * 10,
              num: '1',
              type: 1,
              option: marks,
              optionsIDs: [1, 2],
              optionsnum: 2,
              answers: [],
              itemScore: 4,
            },
            {
              exerciseItemID: cardnum * 10 + 1,
              num: '2',
              type: 3,
              option: [],
              optionsIDs: [],
              optionsnum: 0,
              itemScore: 10,
              numList: [7, 5],
              answers: [{ subjectiveID: 5, answer: `file:///cache/${studentID}-a${cardnum}.jpg`, order: 1, total: 1 }],
            },
          ],
        },
      ],
    },
  }) as unknown as ScannedCard;

beforeEach(() => {
  useUser().loginEnd({ ssk: 'a', data: { uid: 1 } });
  Object.assign(useUser().info!, { bvinfo: { uid: 1, ssk: 's', host: 'https://east.test' } });
});

/** Incremented for each scan, so that each uses a different homework item. */
let itemID = 0;

afterEach(async () => {
  for (const [id] of await deviceStore('outbox').entries()) await useOutbox().discard(id);
  // Otherwise this test's outbox also warns of the next one's cards.
  useOutbox().$dispose();
});

/**
 * The plugin's reply carries the server's answer as JSON text, with the uploaded file's address in
 * `msg`.
 */
const stored = { response: '{"status":"ok","msg":"https://files.test/a.jpg"}' };

async function scanCards(
  cards: ScannedCard[],
  answers: number[] = [],
  upload: (file: { path: string }) => unknown = () => stored,
) {
  const device = fakeDevice({
    ...scriptedScanner(cards, answers),
    'FileTransferPlugin.upload': upload,
  });
  for (const { cardPath } of cards) {
    device.files.set(cardPath, 'photo');
    // Derives the answer image's path from the card's: `010-1.jpg` becomes `010-a1.jpg`, as `card`
    // names it.
    device.files.set(cardPath.replace('-', '-a'), 'answer');
  }
  const scan = createClassScan({
    target: { classID: 301, itemID: ++itemID, examID: 8 },
    students,
    session: { ssk: 's', host: 'h', from: 1 },
    getItemIDs: async () => [10, 11],
    review: vi.fn(),
    leave: vi.fn(),
  });
  scan.more();
  await vi.waitFor(() => expect(callsOf(device, 'IasPlugin.sendEvent').map(([kind]) => kind)).toContain(2));
  // Events with an empty text are dropped, such as the one that `mayReplace` sends for a card
  // still under the camera.
  const told = callsOf(device, 'IasPlugin.sendEvent')
    .filter(([kind, , text]) => kind === 1 && text)
    .map(([, , text]) => text);
  return { scan, device, told, questions: callsOf(device, 'IasPlugin.confirm').map(([text]) => String(text)) };
}

// Numbers are compared as whole strings: `9` does not find `009`, and `30007` does not find
// `300077`, although it is the start of it.
it.each([
  ['009', 9],
  ['300077', 77],
  ['9', undefined],
  ['011', undefined],
  ['30007', undefined],
])('looks up the number %s on a card and finds the student id %s', (number, id) => {
  expect(findStudent(students, number)?.id).toBe(id);
});

it('assigns cards to their pupils, and reports cards that match no pupil', async () => {
  // The number `0` counts as not filled in, so it gets a different message from `555`, which no
  // pupil has. The last card has glare and an empty choice, which brings up the glare hint before
  // the card is kept.
  const { scan, told, questions } = await scanCards([
    card('010'),
    card('0'),
    card('555'),
    card('009', 1, { marks: [], isReflect: true }),
  ]);
  expect(told).toEqual([
    '010李明,答题卡1识别成功',
    '答题卡没有填涂学号',
    '本班级没有学号555的同学',
    '009王芳,答题卡1识别成功',
  ]);
  expect(questions).toEqual([expect.stringContaining('反光')]);
  // The results are sorted by pupil number, so `009` comes first although `010` was scanned first.
  expect(scan.cards.results.map(({ student, waitingCount }) => [student.number, waitingCount])).toEqual([
    ['009', 1],
    ['010', 1],
  ]);
});

it('ignores a card that is still under the camera, and asks before a later scan replaces it', async () => {
  // The second `010` is the card just kept and comes within seven seconds, so it is passed over
  // without a question. After `009`, the last card is no longer that one, so the next `010` does
  // raise the question.
  const { scan, questions } = await scanCards([card('010'), card('010'), card('009'), card('010')], [1]);
  expect(questions).toEqual(['010李明答题卡1已扫描,最新扫描的答题卡1是否要替换原有的答题卡1?']);
  expect(scan.cards.counts).toEqual({ students: 2, cards: 2, sent: 0 });
});

it('keeps unsent cards after the scan ends, even if the scanner overwrites their files, and warns of them until they are listed', async () => {
  platform.answer('dsapi/sjob/submitExam2', { status: 1, msg: '系统繁忙' });
  const { scan, device } = await scanCards([card('010'), card('010', 2, { pageCount: 3 })]);
  // Both cards belong to one pupil and paper, so they share the first result, and `failed` holds
  // an entry id for each.
  await vi.waitFor(() => expect(scan.cards.results[0]!.failed).toHaveLength(2), { timeout: 10_000 });
  // `end` stops the scanner but keeps the queued cards, whereas the `leave` handler clears them.
  scan.end();
  // Overwrite the file, as the scanner does when it reuses its file names in the next scan.
  device.files.set('file:///cache/010-1.jpg', "somebody else's");

  const warnings = () => usePrompt().dialogs.map(({ body }) => (body as () => string)());
  // Two cards are waiting, but they have the same warning text, and one dialog covers both.
  expect(warnings()).toEqual([expect.stringMatching(/^李明的“.+”答题卡/)]);
  // A second holder for the same target takes the cards over from the outbox, as it would after a
  // restart.
  const later = createClassCards(scan.cards.target);
  fakeNavigation();
  const list = openScreen(ScannedClass, {}, { scan: { cards: later } });
  await vi.waitFor(() => expect(warnings()).toEqual([]));
  list.close();
  expect(later.results).toMatchObject([{ student: { name: '李明' }, cardCount: 2, waitingCount: 2 }]);
  const [first, second] = later.cardsOf(students.byClassNumber[0]!, 8);
  // `keep` calls `keepFiles` before queueing a card, so its paths must still lead to the original
  // images and not to the overwritten one.
  expect([first, second].map((one) => filesOf(one!).map((path) => device.files.get(path)))).toEqual([
    ['photo', 'answer'],
    ['photo', 'answer'],
  ]);

  platform.answer('dsapi/sjob/submitExam2');
  // Without an argument, `retry` takes the failed entries from `results`, here both cards.
  await later.retry();
  await vi.waitFor(() => expect(later.counts.sent).toBe(2), { timeout: 10_000 });
  // Take only this item's requests, because a card of an earlier test may still be retrying.
  const own = platform.calls
    .map(({ params }) => JSON.parse(params.data!))
    .filter(({ assignmentItemID }) => assignmentItemID === itemID);
  // Earlier requests are the refused attempts, so the last two are the accepted ones. If either
  // were absent, the defaults of 0 would make the difference too small and fail the test.
  const [one = 0, other = 0] = own.slice(-2).map(({ exam }) => exam.submit as number);
  // `submit` is the card's timestamp. A card kept within a second of the pupil's previous one gets
  // that one's time plus 1500 ms.
  expect(other - one).toBeGreaterThan(1000);
});

it('sends the other cards when one upload fails, and shows the reason', async () => {
  // `vi.waitFor` moves faked timers forward at each check, so delays between attempts don't have
  // to pass in real time.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] });
  platform.answer('dsapi/sjob/submitExam2');
  let lost = '';
  const { scan } = await scanCards([card('010'), card('009')], [], ({ path }) => {
    // Picks the first file to be uploaded and fails that same path on each retry, while the other
    // files go through.
    lost ||= path;
    if (path === lost) throw { code: 3 };
    return stored;
  });
  await vi.waitFor(
    () =>
      expect(scan.cards.results).toMatchObject([
        { failed: [], waitingCount: 0 },
        { failed: [expect.any(String)], reason: '上传失败' },
      ]),
    { timeout: 10_000 },
  );
  vi.useRealTimers();
});

it('deletes the images of discarded cards', async () => {
  // The cards must still be unsent when `clear` runs, because `giveUp` skips those already sent.
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  const { scan, device } = await scanCards([card('010'), card('009')]);
  scan.cards.clear();
  // `clear` does not wait for the deletions. All four images must go, two for each card.
  await vi.waitFor(() => expect(device.files.size).toBe(0));
  expect(createClassCards(scan.cards.target).counts.cards).toBe(0);
});

it('loads the pupils with their class numbers and exam numbers', async () => {
  platform.answer('esapi/class/getExamNo', { data: { list: [{ examNo: '300077', uid: 77, uname: '赵云' }] } });
  // The class number 7 is padded to `007`, the form that `findStudent` compares with the card; the
  // exam number stays as it is.
  platform.answer('esapi/class/getMember', { data: { member: { 9: { id: 9, number: 7, name: '王芳' } } } });
  expect(await loadStudents(await getClassroom(), { classID: 301 })).toEqual({
    byClassNumber: [{ id: 9, number: '007', name: '王芳' }],
    byExamNumber: [students.byExamNumber[0]],
  });
});

it("sends a card as the pupil's answers, with the teacher's scores", async () => {
  platform.answer('dsapi/sjob/submitExam2');
  // Stands in for the outbox's steps: the submission really runs, while any other step returns an
  // address ending in the last part of its name, without uploading.
  const step = <T>(name: string, action: () => Promise<T>) =>
    name === 'submit' ? action() : Promise.resolve(`https://files.test/${name.split('/').pop()}` as T);
  const scanned = card('010', 2);
  scanned.exam.exercises[0]!.items[1]!.tScore = '7.5';
  expect(
    await sendCard({ target: { itemID: 4 }, student: students.byClassNumber[0]!, card: scanned, date: 5 }, step),
  ).toBe(10);
  // The local paths are replaced by the uploaded addresses, and the written answer becomes an
  // image tag with its order. `submit` is the date passed in, 5, and the teacher's score appears
  // only on the item that has one.
  expect(JSON.parse(platform.calls.at(-1)!.params.data!)).toEqual({
    uid: 10,
    save: 1,
    sceneID: 1,
    assignmentItemID: 4,
    examCard: [{ examNo: 2, page: 2, pageTotal: 1, url: 'https://files.test/010-2.jpg' }],
    exam: {
      examID: 8,
      submit: 5,
      date: expect.any(Number),
      exercises: [
        {
          exerciseID: 2,
          type: 3,
          items: [
            { exerciseItemID: 20, type: 1, option: [1] },
            {
              exerciseItemID: 21,
              type: 3,
              tScore: '7.5',
              answers: [{ subjectiveID: 5, answer: '<img src = https://files.test/010-a2.jpg order=1 />' }],
            },
          ],
        },
      ],
    },
  });
});
