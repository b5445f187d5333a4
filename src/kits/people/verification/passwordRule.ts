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
  level: number;
  tooWeak: string;
  lines: string[];
}

export const parentRule: PasswordRule = {
  level: Strength.medium,
  tooWeak: '强度必须达到中等级',
  lines: [
    '（1）由8~20位字符组成；',
    '（2）由大写字母、小写字母、数字、特殊字符的两种或以上组成。',
    '（3）请勿使用1234、abcd、1111、aaaa等连续或相同的数字字母组合。',
  ],
};

export const childRule: PasswordRule = {
  level: Strength.strong,
  tooWeak: '强度必须达到强等级',
  lines: [
    '(1)由8~20位字符组成；',
    '(2)由大写字母、小写字母、数字、特殊字符的三种或以上组成。',
    '(3)请勿使用1234、abcd、1111、aaaa等连续或相同的数字字母组合',
  ],
};

/** What is wrong with a new password and its repetition; nothing when all is well. */
export function passwordProblem(password: string, repeated: string, rule: PasswordRule) {
  if (password && passwordLevel(password) < rule.level) return rule.tooWeak;
  return password === repeated ? '' : '两次输入密码不一致';
}
