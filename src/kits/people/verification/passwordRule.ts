import { $verify } from '@/core/text/verify';

/** Matches 8 to 20 letters, digits and ASCII symbols, except space, backslash, backtick and vertical bar. */
const allowed = /^[!-[\]-_a-z{}~]{8,20}$/;
const kinds = [/[a-z]/, /[A-Z]/, /\d/, /[^a-zA-Z\d]/];
const letterOrDigit = /[a-zA-Z\d]/;

/** True if the text has four consecutive ascending characters, such as "1234" or "abcd". */
const hasRun = (text: string) =>
  Array.from(text).some((first, at) => {
    const last = text[at + 3];
    if (!last || !letterOrDigit.test(first) || !letterOrDigit.test(last)) return false;
    return [1, 2, 3].every((step) => text.charCodeAt(at + step) === first.charCodeAt(0) + step);
  });

/** Rates a password's strength from 0 to 5; 0 means that it isn't allowed at all. */
export function passwordLevel(password: string): number {
  if (!allowed.test(password)) return 0;
  const score = kinds.filter((kind) => kind.test(password)).length + 1;
  return score - Number(/(.)\1{3}/.test(password)) - Number(hasRun(password));
}

export const Strength = { medium: 3, strong: 4 } as const;

/** A form's requirements for a new password. */
export interface PasswordRule {
  hint: string;
  allows: (password: string) => boolean;
  refusal: string;
  /** The detailed requirements, shown line by line in a dialog. Only rules that rate the password's strength have them. */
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

/** The rule for pupils and teachers, which only checks the length. */
export const lengthRule: PasswordRule = {
  hint: '密码由6~20位字符组成',
  allows: (password) => $verify.pass.test(password),
  refusal: '必须不小于6，不大于20',
  words: { repeat: '确认密码', differs: '两次输入的密码不一致', save: '确定' },
};

/** Returns the error message for a new password and its repetition, or an empty string if both are fine. */
export function passwordProblem(password: string, repeated: string, { allows, refusal, words }: PasswordRule) {
  if (password && !allows(password)) return refusal;
  return password === repeated ? '' : words.differs;
}
