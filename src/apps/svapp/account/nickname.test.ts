import { expect, it } from 'vitest';
import { nicknameRule } from './nickname';

it.each([
  ['abc_', true],
  ['abc', false],
  ['小', false],
  ['小明', true],
  ['一'.repeat(12), true],
  ['一'.repeat(13), false],
  ['ab cd', false],
  ['小明！', false],
])('checks whether the nickname %s is allowed: %s', (name, isAllowed) =>
  expect(nicknameRule.allows(name)).toBe(isAllowed),
);
