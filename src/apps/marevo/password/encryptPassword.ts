import { returnRsa } from '@/core/text/crypto';

/** A new password as the platforms take it: twice, each time encrypted. */
export const encryptPassword = async (password: string) =>
  ({ pwd: await returnRsa(password), repeatPwd: await returnRsa(password) });
