import { requestP, requestSV, shape, text } from '@/core/requests';
import { ContactKind } from '@/kits/people/verification/contacts';

const removal = shape({ account: text });

/** Unbinds a phone number or an e-mail address; resolves with the name to sign in with from then on. */
export const removeContact = async (contact: { account: string; unbindType: ContactKind; code: string; ssk?: string }) =>
  removal(await requestP.jsonp('user/removePhoneEmail', contact)).account;

/** Proves the parent's own phone. */
export const checkOwnPhone = (phone: string, code: string) =>
  requestSV.jsonp('user/checkCode', { updateActive: 1, account: phone, code, type: ContactKind.phone });

/** Closes the account for good. */
export const cancelAccount = () => requestP.post('user/cancelUser');
