import { IDBFactory, IDBObjectStore } from 'fake-indexeddb';
import { reactive } from 'vue';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { deviceStore } from './deviceStore';
import { untilSignOut } from './untilSignOut';
import { lokiService } from './lokiService';
import { serviceManager } from './serviceManager';

const drafts = deviceStore<{ text: string; pictures?: Blob[] }>('drafts');
const pages = deviceStore<string[]>('pages', { isCache: true });

beforeEach(() => lokiService.loadUserDB(7));
afterEach(async () => {
  for (const uid of ['7', '8']) for (const [key] of await drafts.of(uid).entries()) await drafts.of(uid).remove(key);
});

it("keeps an account's drafts across a sign-out, but empties caches", async () => {
  const end = vi.fn();
  const scanned = untilSignOut<string>(end);
  scanned.value = 'code';
  await drafts.set(12, reactive({ text: '第一问', pictures: [] }));
  await pages.set('home', ['one']);
  serviceManager.clearCache();
  expect(end).toHaveBeenCalledWith('code');
  lokiService.loadUserDB(8);
  expect([await drafts.get(12), await drafts.entries(), scanned.value]).toEqual([undefined, [], undefined]);
  lokiService.loadUserDB(7);
  expect([await drafts.get(12), await pages.get('home')]).toEqual([{ text: '第一问', pictures: [] }, undefined]);
  await drafts.remove(1);
  expect(await drafts.entries()).toEqual([['12', { text: '第一问', pictures: [] }]]);
});

it('falls back to memory when storage is full, and saves again once there is room', async () => {
  await drafts.set('a', { text: 'old' });
  const full = vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  await drafts.set('a', { text: 'new' });
  await drafts.set('b', { text: 'second' });
  expect(await drafts.entries()).toEqual([
    ['a', { text: 'new' }],
    ['b', { text: 'second' }],
  ]);
  full.mockRestore();
  await drafts.set('a', { text: 'newest' });
  await drafts.remove('b');
  expect(await drafts.entries()).toEqual([['a', { text: 'newest' }]]);
});

it('reopens a connection that was lost without a close event, and retries', async () => {
  const transaction = vi.spyOn(IDBDatabase.prototype, 'transaction');
  const lose = () => (transaction.mock.contexts.at(-1) as IDBDatabase).close();
  await drafts.set('a', { text: 'first' });
  lose();
  expect(await Promise.all([drafts.set('b', { text: 'old' }), drafts.set('b', { text: 'new' })])).toEqual([true, true]);
  lose();
  expect(await drafts.entries()).toEqual([
    ['a', { text: 'first' }],
    ['b', { text: 'new' }],
  ]);
});

it('commits each transaction, because Safari freezes an open one with a page that the user leaves', async () => {
  const begun = vi.spyOn(IDBDatabase.prototype, 'transaction');
  const committed = vi.spyOn(IDBTransaction.prototype, 'commit');
  await drafts.set('a', { text: 'new' });
  await drafts.get('a');
  await drafts.entries();
  await drafts.remove('a');
  expect(committed).toHaveBeenCalledTimes(begun.mock.calls.length);
});

it.each<['put' | 'delete', () => Promise<unknown>, () => Promise<unknown>, string | undefined]>([
  ['put', () => drafts.set('a', { text: 'old' }), () => drafts.set('a', { text: 'new' }), 'new'],
  ['put', () => drafts.set('a', { text: 'old' }), () => drafts.remove('a'), undefined],
  ['delete', () => drafts.remove('a'), () => drafts.set('a', { text: 'new' }), 'new'],
  ['put', () => drafts.set('a', { text: 'only' }), async () => {}, 'only'],
  ['delete', () => drafts.remove('a'), () => drafts.set('b', { text: 'other' }), undefined],
])("retries an aborted %s only if that can't undo a later change (%#)", async (method, first, later, text) => {
  await drafts.set('a', { text: 'before' });
  const original = IDBObjectStore.prototype[method] as (...values: unknown[]) => IDBRequest;
  vi.spyOn(IDBObjectStore.prototype, method).mockImplementationOnce(function abort(
    this: IDBObjectStore,
    ...values: unknown[]
  ) {
    const request = original.apply(this, values);
    this.transaction.abort();
    return request as never;
  });
  await Promise.all([first(), later()]);
  // Read from the database, not from memory, as after a restart.
  vi.resetModules();
  const { setAppProfile } = await import('../profile');
  setAppProfile({ storagePrefix: '' } as any);
  const { deviceStore: freshStore } = await import('./deviceStore');
  expect((await freshStore<{ text: string }>('drafts').of('7').get('a'))?.text).toBe(text);
});

it('falls back to memory if IndexedDB is unavailable', async () => {
  vi.resetModules();
  vi.spyOn(IDBFactory.prototype, 'open').mockImplementation(() => {
    throw new DOMException('denied', 'SecurityError');
  });
  const profile = await import('../profile');
  profile.setAppProfile({ storagePrefix: '' } as any);
  const { deviceStore: freshStore } = await import('./deviceStore');
  const notes = freshStore<string>('notes');
  await notes.set('a', 'kept');
  expect([await notes.get('a'), await notes.entries()]).toEqual(['kept', [['a', 'kept']]]);
});
