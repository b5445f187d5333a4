import { afterEach, describe, expect, it } from 'vitest';
import { beautySub, percentText, returnCNN, returnLT100 } from './format';
import { escapeText, hideHtml, transleTxtStyle, typedText } from './markup';
import { handleStr, isShowInfo, MaskKind } from './mask';
import { $verify } from './verify';

afterEach(() => {
  isShowInfo.value = false;
});

describe('handleStr', () => {
  it.each([
    ['13800138000', MaskKind.phone, '138*****000'],
    ['abcdefgh@xyz.cn', MaskKind.email, '******gh@xyz.cn'],
    ['林晓梅', MaskKind.account, '林*梅'],
    ['林梅', MaskKind.name, '**'],
    ['12345', MaskKind.phone, '*****'],
    ['', MaskKind.phone, undefined],
  ])('%s', (text, kind, masked) => expect(handleStr(text, kind)).toBe(masked));

  it('shows everything once the phone is confirmed', () => {
    isShowInfo.value = true;
    expect(handleStr('13800138000', MaskKind.phone)).toBe('13800138000');
  });
});

it.each([
  ['abcdefghijklmnop', 6, 'abcdefghi...'],
  ['一二三四五六七八', 6, '一二三...'],
  ['abc', 6, 'abc'],
])('beautySub %s', (text, length, short) => expect(beautySub(text, length)).toBe(short));

it('formats rates and question numbers', () => {
  expect([returnLT100(100.5), returnLT100(99.5), returnLT100(undefined)]).toEqual([100, 99.5, 0]);
  expect([250 / 3, 120, undefined].map(percentText)).toEqual(['83.3%', '100%', '0%']);
  expect(returnCNN(10)).toBe('一〇');
});

it('previews markup texts', () => {
  expect(hideHtml('<p class="x">a b</p><br>\nc<>')).toBe('ab\nc<>');
  expect(hideHtml(transleTxtStyle('&lt;b&gt;通知&lt;/b&gt;&nbsp;&amp;lt;3&#39;&quot;'))).toBe(`通知<3'"`);
  expect(transleTxtStyle(undefined)).toBe('');
});

it.each([
  ['若 a<b，c>0，则 ac<bc\n&lt; "圆规"'],
  ['a<b and c>d'],
])('reads what was typed again: %j', (text) => expect(typedText(escapeText(text))).toBe(text));

it.each([
  ['<p class="x">认真听讲 and help.</p><p>请带<b>圆规</b></p>', '认真听讲 and help.\n请带圆规'],
  ['若 a<b，c>0，则 ac<bc', '若 a<b，c>0，则 ac<bc'],
])('goes on with what was written elsewhere: %j', (markup, text) => expect(typedText(markup)).toBe(text));

it.each([
  [$verify.phone, ['13800138000'], ['12800138000', '138001380001']],
  [$verify.account, ['abc@mail.com', '13800138000'], ['ab@mail.com', 'abc@mail.com.cn']],
  [{ test: $verify.nickname }, ['陈林', '一二三四五六七八九十', 'ab_1'], ['陈', 'abc', '一二三四五六七八九十甲', '陈 林林']],
])('$verify %#', (rule, good, bad) => {
  expect(good.filter((text) => !rule.test(text))).toEqual([]);
  expect(bad.filter((text) => rule.test(text))).toEqual([]);
});
