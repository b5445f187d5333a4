import { expect, test } from 'vitest';
import { appConf } from '@/core/config/appConf';
import { callsOf, fakeDevice } from '../../../../tests/fakeDevice';
import { booklets, printPageAddress } from './booklet';
import { saveBooklet } from './saveBooklet';

test('passes every value to the print page, escaped so that it cannot inject a parameter', () => {
  Object.assign(appConf, { printHosts: ['https://print.example.com', ''], serverType: 0 });
  const order = {
    userID: 7,
    childName: '小&明 type=x',
    host: 'https://school.example.com',
    subject: '数学',
    subjectID: 2,
    wrongIDs: '12,57,',
    count: 2,
  };
  const address = printPageAddress(booklets[1], order);
  const { origin, pathname, searchParams } = new URL(address);
  expect(origin + pathname).toBe('https://print.example.com/practice.html');
  expect([...searchParams]).toEqual([
    ['userID', '7'],
    ['type', 'student'],
    ['wrongIDs', '12,57,'],
    ['subjectIDs', '2'],
    ['from', 'app'],
    ['uname', '小&明 type=x'],
    ['host', 'https://school.example.com'],
  ]);
  expect(address).toMatch(/wrongIDs=12,57,&.*host=https:\/\/school/);
});

test('writes a booklet in chunks, under a file name that is valid on every phone', async () => {
  const phone = fakeDevice();
  const base64 = btoa('x'.repeat(200_000));
  const path = await saveBooklet(base64, '..%2F小明/数学:"#练习本"');
  expect(path).toMatch(/^file:\/\/\/documents\/2F小明数学练习本\d{8}\.pdf$/);
  expect(phone.files.get(path)).toBe(base64);
  expect(callsOf(phone, 'FilePlugin.write').length).toBeGreaterThan(1);
});
