const chinese = /[\u4e00-\u9fa5]/;

/** Validation rules for the forms that sign in, register, or link a phone number or e-mail address. */
export const $verify = {
  /** A mainland mobile number. */
  phone: /^1[3-9]\d{9}$/,
  email: /^.{3,32}@[\w]+\.[\w]+$/,
  /** A phone number or an e-mail address. */
  account: /^1[3-9]\d{9}$|^.{3,32}@[\w]+\.[\w]+$/,
  pass: /^.{6,20}$/,
  /** Allows letters, digits, underscores and Chinese characters, with a length of 4 to 20; a Chinese character counts as 2. */
  nickname(text: string) {
    const weight = [...text].reduce((sum, letter) => sum + (chinese.test(letter) ? 2 : 1), 0);
    return /^[\w\u4e00-\u9fa5]+$/.test(text) && weight >= 4 && weight <= 20;
  },
};
