import { effectScope } from 'vue';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { usePrompt } from '@/core/prompt';
import { RequestFailure } from '@/core/requests';
import { readQuestion } from '@/kits/questions/question/readQuestion';
import { handIn } from './handIn';
import { createSheetSync } from './sheetSync';
import { uploadPieces } from './uploadPieces';
import { useAnswers, type Draft } from './useAnswers';
import { useExamClock } from './useExamClock';
import { useSaving } from './useSaving';

const start = new Date(2026, 8, 1, 9, 30).getTime();
let scope = effectScope();

beforeEach(() => {
  vi.useFakeTimers({ now: start });
  scope = effectScope();
});
afterEach(() => scope.stop());

const within = <T>(make: () => T) => scope.run(make)!;
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);

const questions = [
  readQuestion({ id: 1, item: [{ exerciseItemID: 11, type: 3, question: [{ id: 111, myAnswer: '旧' }] }] }),
];

/** In-memory draft store. Like the real one, it accepts only plain (cloneable) data. */
function memory() {
  const kept: { draft?: Draft } = {};
  return {
    kept,
    read: async () => kept.draft,
    write: async (draft: Draft) => (kept.draft = structuredClone(draft)),
    remove: async () => delete kept.draft,
  };
}

it('keeps answers on the device until the platform has all of them', async () => {
  const store = memory();
  const sheet = within(() => useAnswers(questions, { store, used: () => 500 }));
  const pieces = sheet.answers[0]!.items[0]!.parts[0]!;
  pieces.push({ type: 'text', text: '新' });
  await pass(100);
  expect(store.kept.draft).toMatchObject({
    used: 500,
    answers: [{ items: [{ parts: [[{ text: '旧' }, { text: '新' }]] }] }],
  });

  // What is added during a save, text or image, hasn't reached the platform.
  for (const piece of [
    { type: 'text', text: '又' },
    { type: 'picture', file: 'data:1' },
  ] as const) {
    const accept = sheet.sending();
    pieces.push(piece);
    await accept();
    await pass(100);
    expect(sheet.isSaved()).toBe(false);
    expect(store.kept.draft!.answers[0]!.items[0]!.parts[0]).toHaveLength(pieces.length);
  }

  // The image isn't uploaded yet, so the draft has its only copy.
  await sheet.sending()();
  expect(store.kept.draft!.answers[0]!.items[0]!.parts[0]).toHaveLength(4);
  const upload = vi.fn(async () => 'https://files.test/1.jpg');
  await Promise.all([uploadPieces(pieces, upload), uploadPieces(pieces, upload)]);
  expect(upload).toHaveBeenCalledTimes(1);
  await sheet.sending()();
  expect(store.kept.draft).toBeUndefined();
  await pass(1000);
  expect(store.kept.draft).toBeUndefined();
});

it('keeps an image in the draft if its upload ends only after a save was sent, and the sheet was left meanwhile', async () => {
  const store = memory();
  const sheet = within(() => useAnswers(questions, { store, used: () => 0 }));
  const pieces = sheet.answers[0]!.items[0]!.parts[0]!;
  pieces.push({ type: 'picture', file: 'data:1' });
  scope.stop();
  const accept = sheet.sending();
  await uploadPieces(pieces, async () => 'https://files.test/1.jpg');
  await accept();
  expect(store.kept.draft).toMatchObject({ answers: [{ items: [{ parts: [[{}, { type: 'picture' }]] }] }] });
});

it('merges answers from another device, and reports a conflict only if both devices answered', async () => {
  const asked = (id: number, chosen?: number) =>
    readQuestion({
      id,
      item: [{ exerciseItemID: id * 10, type: 1, options: [{ id: 1 }, { id: 2 }], myOptions: chosen && [chosen] }],
    });
  const store = memory();
  const open = () =>
    within(() => useAnswers([asked(1), asked(2), asked(3)], { store, draft: store.kept.draft, used: () => 0 }));
  const [sheet, window] = [open(), open()];
  const chosen = () => sheet.answers.map(({ items }) => items[0]!.chosen[0]);
  sheet.answers[0]!.items[0]!.chosen = [1];
  await pass(100);
  window.answers[2]!.items[0]!.chosen = [1];
  await pass(100);
  // The second browser tab (`window`) has added its answer to the draft without overwriting the first tab's.
  expect(store.kept.draft!.answers.map(({ id }) => id)).toEqual([1, 3]);

  [asked(1, 2), asked(2, 2)].forEach((question, index) => sheet.compare(index, question));
  expect([chosen(), [...sheet.rivals.keys()]]).toEqual([[1, 2, undefined], [0]]);
  expect(sheet.isChanged(1)).toBe(false);
  await sheet.settle('here');
  sheet.compare(0, asked(1, 2));
  expect([chosen()[0], sheet.rivals.size]).toEqual([1, 0]);

  // If the platform returns the answer that this device sent, there is no conflict.
  await sheet.sending()();
  sheet.compare(0, asked(1, 1));
  expect([sheet.isSaved(), store.kept.draft!.answers.map(({ id }) => id)]).toEqual([true, [3]]);
});

it('does not overwrite the draft of a later visit', async () => {
  const store = memory();
  const first = within(() => useAnswers(questions, { store, used: () => 0 }));
  first.answers[0]!.items[0]!.parts[0]!.push({ type: 'text', text: '一' });
  await pass(100);
  const second = within(() => useAnswers(questions, { store, draft: store.kept.draft, used: () => 0 }));
  second.answers[0]!.items[0]!.parts[0]!.push({ type: 'text', text: '二' });
  await pass(100);
  await first.sending()();
  expect(store.kept.draft!.answers[0]!.items[0]!.parts[0]!.at(-1)).toMatchObject({ text: '二' });
});

it('restores the draft of an earlier visit, and writes the last changes on leaving', async () => {
  const store = memory();
  const draft: Draft = {
    answers: [{ id: '1', changedAt: 1, known: [], items: [{ chosen: [], parts: [[{ type: 'text', text: '离线' }]] }] }],
    used: 1,
  };
  const sheet = within(() => useAnswers(questions, { store, draft, used: () => 0 }));
  expect(sheet.isSaved()).toBe(false);
  sheet.answers[0]!.items[0]!.parts[0]!.pop();
  scope.stop();
  await pass(0);
  expect(store.kept.draft).toMatchObject({ answers: [{ items: [{ parts: [[]] }] }] });
});

it('runs one save at a time, retries a failed save once and shows the save status', async () => {
  const save = vi.fn<() => Promise<void>>().mockResolvedValue();
  const saving = within(() => useSaving(save));
  expect(saving.line.value).toBe('答案可手动和自动保存');
  saving.saveEvery(60);
  save.mockRejectedValueOnce(new Error());
  await pass(60_000);
  expect(save).toHaveBeenCalledTimes(2);
  expect(saving.line.value).toBe('答案保存时间 09:31');

  // A save that never gets a reply times out, so it blocks neither the next automatic save nor a manual one.
  save.mockReturnValueOnce(new Promise(() => {}));
  await pass(60_000);
  const asked = saving.saveNow();
  await pass(45_000);
  await asked;
  expect(save).toHaveBeenCalledTimes(5);

  save.mockRejectedValue(new Error('offline'));
  vi.setSystemTime(start + 86_400_000);
  const failure = expect(saving.saveNow()).rejects.toThrow('offline');
  await pass(0);
  await failure;
  expect(saving.line.value).toBe('答案保存失败，请检查网络。上次保存成功时间 9月1日 09:32');
});

it('retries a failed hand-in once and polls until the paper is stored', async () => {
  const post = vi.fn<() => Promise<number>>().mockRejectedValueOnce(new Error()).mockResolvedValue(5);
  const isStored = vi
    .fn<(receipt: number) => Promise<boolean>>()
    .mockRejectedValueOnce(new Error())
    .mockResolvedValueOnce(false)
    .mockResolvedValue(true);
  const done = handIn(post, isStored);
  await pass(8000);
  expect(await done).toBe(5);
  expect(isStored.mock.calls).toEqual([[5], [5], [5]]);

  isStored.mockReset().mockResolvedValue(false);
  const unsure = handIn(post, isStored);
  await pass(60_000);
  expect(await unsure).toBeUndefined();
  expect(isStored).toHaveBeenCalledTimes(30);
});

it.each([
  { paper: 'is opened again as unfinished', marksHandIn: true, asks: false },
  { paper: 'is redone', marksHandIn: false, asks: true },
  { paper: 'is taken again on a platform that keeps each attempt', marksHandIn: true, isPostedOnce: true, asks: true },
])('if the check for changes keeps failing and a paper $paper, the user may hand it in: $asks', async (given) => {
  const { paper, marksHandIn, isPostedOnce, asks } = given;
  const loadChanges = vi.fn(async () => ({}));
  const post = vi.fn(async () => 1);
  const open = () => {
    const options = { record: paper, marksHandIn, used: () => 0, upload: async () => '' };
    return createSheetSync(
      { loadChanges, post, isPostedOnce, outcome: () => 1 },
      options,
      useAnswers(questions, options),
    );
  };
  await within(open).submit();
  loadChanges.mockRejectedValue(new RequestFailure('transport'));
  post.mockRejectedValue(new RequestFailure('reply'));
  const again = within(open);
  const submit = async () => {
    again.submit().catch(() => {});
    await pass(5000);
  };
  await submit();
  if (!usePrompt().dialogs.length) await submit();
  // Agreeing counts for one hand-in only, because another device may hand the paper in before the next one.
  for (let time = 1; asks && time < 3; time++) {
    const [dialog] = usePrompt().dialogs;
    dialog!.tap(dialog!.buttons.find(({ text }) => text === '仍要提交')!);
    await pass(0);
    expect(post).toHaveBeenCalledTimes(1 + time);
    await submit();
  }
  expect(usePrompt().dialogs).toHaveLength(Number(asks));
});

it('counts down the remaining minutes and continues below zero', async () => {
  const { minutes, stop } = within(() => useExamClock(3600, () => Date.now() - start + 3_450_000));
  const seen = [minutes.value];
  for (let minute = 0; minute < 4; minute++) {
    await pass(60_000);
    seen.push(minutes.value);
  }
  expect(seen.join()).toBe('3,2,1,0,-1');
  stop();
  await pass(120_000);
  expect(minutes.value).toBe(-1);
});
