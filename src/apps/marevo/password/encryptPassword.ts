import { returnRsa } from '@/core/text/crypto';

/** Returns the request fields for a new password: the password and its repetition, each RSA-encrypted. */
export const encryptPassword = async (password: string) => ({
  pwd: await returnRsa(password),
  repeatPwd: await returnRsa(password),
});
