import { expect, it } from 'vitest';
import { effectScope, nextTick, ref } from 'vue';
import { RequestFailure } from '@/core/requests';
import { usePagedList } from './usePagedList';
import { usePagedLists } from './usePagedLists';

/** Creates a list whose requests the test resolves by hand. */
function open(length = 2, idOf?: (row: string) => string) {
  const asked: { start: number; answer: (rows: string) => Promise<void>; fail: () => Promise<void> }[] = [];
  const settled = () => new Promise<void>((resolve) => setTimeout(resolve));
  const list = usePagedList<string>(
    (start) =>
      new Promise((resolve, reject) => {
        asked.push({
          start,
          answer: (rows) => (resolve([...rows]), settled()),
          fail: () => (reject(new RequestFailure('transport', { msg: '网络连接失败' })), settled()),
        });
      }),
    length,
    idOf,
  );
  return { list, asked, shown: () => list.rows.join('') };
}

it('loads pages until one is shorter than the page size', async () => {
  const { list, asked, shown } = open();
  await asked[0]!.answer('ab');
  void list.loadMore();
  void list.loadMore();
  await asked[1]!.answer('cd');
  void list.loadMore();
  await asked[2]!.answer('');
  void list.loadMore();
  expect(asked.map(({ start }) => start)).toEqual([0, 2, 4]);
  expect(shown()).toBe('abcd');
  expect(list).toMatchObject({ hasEnded: true, isLoadingMore: false, page: { isLoaded: true, dataNone: false } });
});

it('stays usable after failures', async () => {
  const { list, asked, shown } = open();
  await asked[0]!.fail();
  expect(list.page).toMatchObject({ isLoaded: false, dataError: true });
  void list.reload();
  await asked[1]!.answer('ab');
  void list.loadMore();
  await asked[2]!.fail();
  expect(list).toMatchObject({ hasFailed: true, isLoadingMore: false, hasEnded: false });
  void list.loadMore();
  await asked[3]!.answer('c');
  expect(shown()).toBe('abc');
  expect(list).toMatchObject({ hasFailed: false, hasEnded: true });
});

it('ignores late replies for an earlier selection', async () => {
  const { list, asked, shown } = open();
  await asked[0]!.answer('ab');
  void list.loadMore();
  void list.restart();
  expect(list.page.isLoaded).toBe(false);
  void list.restart();
  await asked[3]!.answer('xy');
  await asked[2]!.answer('mn');
  await asked[1]!.answer('cd');
  expect(shown()).toBe('xy');
  expect(list.isLoadingMore).toBe(false);
});

it('shows each row once, and adjusts the offset after a removal', async () => {
  const { list, asked, shown } = open(3, (row) => row);
  await asked[0]!.answer('abc');
  list.remove('b');
  void list.loadMore();
  await asked[1]!.answer('cde');
  void list.loadMore();
  expect([shown(), ...asked.map(({ start }) => start)]).toEqual(['acde', 0, 2, 4]);
  await asked[2]!.answer('');
  [...'acde'].forEach(list.remove);
  expect(asked.at(-1)).toMatchObject({ start: 0 });
  await asked.at(-1)!.answer('');
  expect(list.page.dataNone).toBe(true);
});

it('keeps a pending page when a row is edited meanwhile', async () => {
  const { list, asked, shown } = open();
  await asked[0]!.answer('ab');
  void list.loadMore();
  list.rows = list.rows.map((row) => row.toUpperCase());
  await asked[1]!.answer('c');
  expect(shown()).toBe('ABc');
  expect(list).toMatchObject({ isLoadingMore: false, hasEnded: true });
});

it("refreshes only a row's page, also if several rows were removed", async () => {
  const { list, asked, shown } = open(2, (row) => row);
  await asked[0]!.answer('ab');
  void list.loadMore();
  await asked[1]!.answer('cd');
  void list.loadMore();
  await asked[2]!.answer('ef');
  // Row "c" was deleted on the server, so the following rows have moved up.
  void list.refresh('c');
  expect(asked[3]!.start).toBe(2);
  await asked[3]!.answer('de');
  expect(shown()).toBe('abdef');
  // Rows "b" to "e" were deleted on the server.
  void list.refresh('b');
  await asked[4]!.answer('af');
  expect([shown(), list.hasEnded]).toEqual(['af', false]);
  void list.refresh('a');
  await asked[5]!.answer('f');
  expect([shown(), list.hasEnded]).toEqual(['f', true]);
});

it('removes a row from the lists of all selections', async () => {
  let rows = ['a', 'b'];
  const selection = ref('all');
  const list = effectScope().run(() =>
    usePagedLists(
      () => selection.value,
      async () => rows,
      10,
      (row) => row,
    ),
  )!;
  const show = async (chosen: string) => {
    selection.value = chosen;
    await nextTick();
    await new Promise((resolve) => setTimeout(resolve));
    return list.value!.rows;
  };
  await show('all');
  await show('math');
  rows = ['b'];
  list.value!.remove('a');
  expect([await show('math'), await show('all')]).toEqual([['b'], ['b']]);
});
