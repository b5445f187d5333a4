import { dataOf, flag, requestP, RequestFailure, shape, text } from '@/core/requests';
import { useUser } from '@/core/session';
import { returnRsa } from '@/core/text/crypto';
import { ensureSession } from '@/features/account/entrance/deviceSession';

/** The captcha for signing in by password. */
export const pictureReply = shape({ imgUrl: text, tokenCode: text });

/** Error status for registering a phone number that already has an account. */
export const alreadyRegistered = 4;

export const phoneReply = shape({ isExists: flag });

/** True when the phone number belongs to an account. */
export async function isRegistered(phone: string) {
  await ensureSession();
  return dataOf(phoneReply, await requestP.jsonp('user/isExistsPhone', { phone })).isExists;
}

export async function signInByCode(phone: string, code: string) {
  await ensureSession();
  const fields = { phone: await returnRsa(phone), code: await returnRsa(code) };
  return useUser().loginEnd(await requestP.post('user/signinByCode', fields));
}

/**
 * Registers a phone number with an SMS code. If the number is already registered, signs in with that
 * code instead. This happens when the reply to an earlier attempt was lost.
 */
export async function registerByCode(phone: string, code: string) {
  await ensureSession();
  const fields = { name: await returnRsa(phone), code: await returnRsa(code), atype: 1 };
  try {
    return useUser().loginEnd(await requestP.post('user/register', fields));
  } catch (error) {
    if (!(error instanceof RequestFailure) || error.status !== alreadyRegistered) throw error;
    return signInByCode(phone, code);
  }
}
