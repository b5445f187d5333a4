import { afterEach, describe, expect, it } from 'vitest';
import { beautySub } from './beautySub';
import { percentText, returnCNN, returnLT100 } from './format';
import { escapeSigns, escapeText, plainText, typedText } from './markup';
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
  ['静待花开🌸🌸🌸', 6, '静待花开...'],
])('beautySub %s', (text, length, short) => expect(beautySub(text, length)).toBe(short));

it('formats rates and question numbers', () => {
  expect([returnLT100(100.5), returnLT100(99.5), returnLT100(undefined)]).toEqual([100, 99.5, 0]);
  expect([250 / 3, 120, undefined].map(percentText)).toEqual(['83.3%', '100%', '0%']);
  expect(returnCNN(10)).toBe('一〇');
});

it.each([
  '若 a<b 且 c>0',
  '当 x<3 且 y>2 时',
  'a<b>c',
  'm<p>n',
  'a²<b>c',
  'a<b and c>d',
  '0<p and q>1',
  '若 m<n 且 c=2，则 d>0',
  '若 AB<EM 且 CD>EF',
  '若 a<b，c>0，则 ac<bc\n\n  请带 "圆规"',
  '已知 0<x<a\ny=2x+1，求 y>3 时 x 的范围',
  '若 BC<a\nAB=3，则 CD>2',
  '见 http://a.cn/?a=1&region=2',
  '0<x<a-b>1',
  'α<b>β',
  'f(x)<a>0',
  '|x|<b>-1',
  'If a<b Then max=b Else c>0',
  '3<?，9>?',
  '图片写作 <img src=1.png',
])('preserves typed text that looks like HTML: %j', (text) => {
  const line = text.replace(/\s+/g, ' ');
  expect(typedText(text)).toBe(text);
  expect(typedText(escapeText(text))).toBe(text);
  expect([text, escapeText(text)].map(plainText)).toEqual([line, line]);
  expect(escapeSigns(text)).toBe(text.replace(/</g, '&lt;'));
});

it.each([
  ['<p class="x">认真听讲 and help.</p>\n<p>请带<b>圆规</b></p>', '认真听讲 and help.\n请带圆规'],
  ['<P>若 a<b 且 c>0，看<img alt="a>b" src=1.png>图</P><!-- <i>x</i> -->', '若 a<b 且 c>0，看图'],
  ['<div>甲<o:p></o:p><audio controls src="1.mp3"></audio><svg><path/></svg><br/>乙&amp;lt;</div>', '甲\n乙&lt;'],
  [
    '<table border cellpadding="4"><tbody><tr><td nowrap>甲<img alt src=1.png><video playsinline src="1.mp4"></video><hr noshade><a download href="1.pdf">乙</a>',
    '甲乙',
  ],
  ['<div><b>甲<p>乙<span>丙<ol reversed><li>丁', '甲\n乙丙\n丁'],
  ['(1)求 x.<p>(2)求 y.<p>(3)求 z', '(1)求 x.\n(2)求 y.\n(3)求 z'],
  ['x<y 且 <p>markup</p>', 'x<y 且 \nmarkup'],
  ['x&lt;y 且 &lt;p&gt;markup&lt;/p&gt;', 'x<y 且 <p>markup</p>'],
  ['认真听讲，<b>很好</b>！', '认真听讲，很好！'],
  ['help <b>a<b 且 c>0</b>，x<b>c，so <b>d</b>，x<b>e', 'help a<b 且 c>0，x<b>c，so d，x<b>e'],
  ['第一行<div>第二行</div><div><br></div><div>第四行<br></div>', '第一行\n第二行\n\n第四行'],
  ['<p>&nbsp;</p><p>甲</p><p>&nbsp;</p><p>乙</p>', ' \n甲\n \n乙'],
  ['<style>p { color: red }</style>甲<script>alert(1)</script><![if !supportLists]>乙<![endif]>', '甲乙'],
  ['<math><mrow><mrow><mi>x</mi></mrow><mo>+</mo></mrow></math>', 'x+'],
  ['x=3<p>(2) y=4，(甲)<p>乙 z<p>丙<p contenteditable>丁', 'x=3\n(2) y=4，(甲)\n乙 z\n丙\n丁'],
  ['<p nowrap class=x>甲</p>(1)<p>x=3<p hidden align=left nowrap>乙', '甲\n(1)\nx=3\n乙'],
  ['&ldquo;请准时&rdquo;&#x21;&hellip;', '“请准时”!…'],
])('parses HTML that may also contain typed "<" signs: %j', (markup, text) => {
  expect(typedText(markup)).toBe(text);
  expect(plainText(`${markup}&nbsp; `)).toBe(text.replace(/\s+/g, ' ').trim());
  // `escapeSigns` must recognise the same tags.
  expect(escapeSigns(markup)).toBe(markup.replace(/([ax])<(?=[by])/g, '$1&lt;'));
});

it.each(['<b>', '<!--', '<b><i>', '<a ', '<a b="', '<', ' ', '&amp;'])(
  'parses 600 kB of %j quickly',
  // Limit the processor time instead, because waiting on a busy machine is not the parser's fault.
  { timeout: 0 },
  (piece) => {
    const start = process.cpuUsage();
    const text = `${piece.repeat(600_000 / piece.length)}</b>`;
    escapeSigns(text);
    // Use less here, because happy-dom takes seconds to build 200,000 elements.
    typedText(text.slice(-20_000));
    // The parser needs about 1 s, but 10 s or more if it searches the rest of the text at each sign.
    expect(process.cpuUsage(start).user / 1000).toBeLessThan(6000);
  },
);

it.each([
  [$verify.phone, ['13800138000', '19912345678'], ['12800138000', '138001380001']],
  [$verify.account, ['abc@mail.com', '13800138000', '19912345678'], ['ab@mail.com', 'abc@mail.com.cn']],
  [
    { test: $verify.nickname },
    ['陈林', '一二三四五六七八九十', 'ab_1'],
    ['陈', 'abc', '一二三四五六七八九十甲', '陈 林林'],
  ],
])('$verify %#', (rule, good, bad) => {
  expect(good.filter((text) => !rule.test(text))).toEqual([]);
  expect(bad.filter((text) => rule.test(text))).toEqual([]);
});
