import { $verify } from '@/core/text/verify';

/** Letters, digits and the signs of an ordinary keyboard; no space, backslash, backtick or bar. */
const allowed = /^[!-[\]-_a-z{}~]{8,20}$/;
const kinds = [/[a-z]/, /[A-Z]/, /\d/, /[^a-zA-Z\d]/];
const letterOrDigit = /[a-zA-Z\d]/;

/** "1234", "abcd": four characters that each follow the one before. */
const hasRun = (text: string) => Array.from(text).some((first, at) => {
  const last = text[at + 3];
  if (!last || !letterOrDigit.test(first) || !letterOrDigit.test(last)) return false;
  return [1, 2, 3].every((step) => text.charCodeAt(at + step) === first.charCodeAt(0) + step);
});

/** How strong a password is, from 0 to 5; 0 for one that may not be used at all. */
export function passwordLevel(password: string): number {
  if (!allowed.test(password)) return 0;
  const score = kinds.filter((kind) => kind.test(password)).length + 1;
  return score - Number(/(.)\1{3}/.test(password)) - Number(hasRun(password));
}

export const Strength = { medium: 3, strong: 4 } as const;

/** What a form asks of a new password. */
export interface PasswordRule {
  hint: string;
  allows: (password: string) => boolean;
  refusal: string;
  /** The whole rule, where passwords are graded. */
  lines?: string[];
  words: { repeat: string; differs: string; save: string };
}

const gradedRule = (level: number, refusal: string, lines: string[]): PasswordRule => ({
  hint: '密码由8~20位数字、大小写字母与特殊字符组成',
  allows: (password) => passwordLevel(password) >= level,
  refusal,
  lines,
  words: { repeat: '重复密码', differs: '两次输入密码不一致', save: '保存' },
});

export const parentRule = gradedRule(Strength.medium, '强度必须达到中等级', [
  '（1）由8~20位字符组成；',
  '（2）由大写字母、小写字母、数字、特殊字符的两种或以上组成。',
  '（3）请勿使用1234、abcd、1111、aaaa等连续或相同的数字字母组合。',
]);

export const childRule = gradedRule(Strength.strong, '强度必须达到强等级', [
  '(1)由8~20位字符组成；',
  '(2)由大写字母、小写字母、数字、特殊字符的三种或以上组成。',
  '(3)请勿使用1234、abcd、1111、aaaa等连续或相同的数字字母组合',
]);

/** Pupils and teachers only have to mind the length. */
export const lengthRule: PasswordRule = {
  hint: '密码由6~20位字符组成',
  allows: (password) => $verify.pass.test(password),
  refusal: '必须不小于6，不大于20',
  words: { repeat: '确认密码', differs: '两次输入的密码不一致', save: '确定' },
};

/** What is wrong with a new password and its repetition; nothing when all is well. */
export function passwordProblem(password: string, repeated: string, { allows, refusal, words }: PasswordRule) {
  if (password && !allows(password)) return refusal;
  return password === repeated ? '' : words.differs;
}
