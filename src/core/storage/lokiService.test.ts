import { nextTick } from 'vue';
import { afterEach, expect, it } from 'vitest';
import { lokiService as stored } from './lokiService';

const names = () => Object.keys(window.localStorage).sort();

afterEach(() => stored.closeUserDB());

it('writes only the changed value, including after a nested change', async () => {
  stored.loadUserDB(7);
  stored.setUserKey('textbook', { list: [1] });
  stored.setUserKey('scanGuide', true);
  await nextTick();
  window.localStorage.setItem('Marevo-userDB-7.scanGuide', 'untouched');
  stored.getUserKey<{ list: number[] }>('textbook')!.list.push(2);
  await nextTick();
  expect(names().map((name) => window.localStorage.getItem(name))).toEqual(['untouched', '{"list":[1,2]}']);

  stored.getUserKey<{ list: number[] }>('textbook')!.list.push(3);
  stored.closeUserDB();
  expect(stored.getUserKey('textbook')).toBeUndefined();
  stored.setUserKey('textbook', "nobody's");
  stored.loadUserDB(7);
  expect(stored.getUserKey('textbook')).toEqual({ list: [1, 2, 3] });
});
