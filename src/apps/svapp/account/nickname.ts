/** Returns a nickname's length, counting a Chinese character as two letters. */
const checkNameLen = (name: string) => name.replace(/[\u4e00-\u9fa5]/g, 'xx').length;

export const nicknameRule = {
  allows: (name: string) => /^[\w\u4e00-\u9fa5]+$/.test(name) && checkNameLen(name) >= 4 && checkNameLen(name) <= 25,
  refusal: '昵称不可包含除汉字、英文、数字和_以外的字符且长度在4-25个字符之间',
};
