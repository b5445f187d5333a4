import { expect, it } from 'vitest';
import { childRule, lengthRule, parentRule, passwordLevel, passwordProblem } from './passwordRule';

it.each([
  ['one kind of character, in an ascending sequence', '12345678', 1],
  ['two ascending sequences are penalised only once', 'abcd1234', 2],
  ['two kinds', 'a1c3e5g7', 3],
  ['three kinds, with an ascending sequence', 'Axy45678', 3],
  ['two groups of repeated characters are penalised only once', 'aaaa1111B', 3],
  ['repeated characters and an ascending sequence are both penalised', 'aaaa1234', 1],
  ['three kinds', 'A1C3e5g7', 4],
  ['all kinds; an underscore is a symbol', 'aB3_k9Zp', 5],
  ['a descending sequence is not penalised', 'dcba4321', 3],
  ['a sequence that ends in symbols is not penalised', 'k2t789:;', 4],
  ['20 characters', 'a1c3e5g7a1c3e5g7a1c3', 3],
  ['7 characters', 'aB3_k9Z', 0],
  ['21 characters', 'a1c3e5g7a1c3e5g7a1c3e', 0],
  ...[' ', '\\', '`', '|', '密'].map((sign): [string, string, number] => [`"${sign}"`, `aB3_k9Z${sign}`, 0]),
])('rates the strength: %s', (_what, password, level) => {
  expect(passwordLevel(password)).toBe(level);
});

it.each([
  ['', '', parentRule, ''],
  ['', 'a', parentRule, '两次输入密码不一致'],
  ['abcd1234', 'abcd1234', parentRule, '强度必须达到中等级'],
  ['a1c3e5g7', '', parentRule, '两次输入密码不一致'],
  ['a1c3e5g7', 'a1c3e5g7', parentRule, ''],
  ['a1c3e5g7', 'a1c3e5g7', childRule, '强度必须达到强等级'],
  ['12345', '12345', lengthRule, '必须不小于6，不大于20'],
  ['12345.', '123456', lengthRule, '两次输入的密码不一致'],
  ['123456', '123456', lengthRule, ''],
])('returns the right error for the password "%s" and the repetition "%s"', (password, repeated, rule, problem) => {
  expect(passwordProblem(password, repeated, rule)).toBe(problem);
});
