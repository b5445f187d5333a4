import { requestP, requestSV, shape, text } from '@/core/requests';
import { ContactKind } from '@/kits/people/verification/contacts';

const removal = shape({ account: text });

/** Unbinds a phone number or an e-mail address. Resolves with the account name to sign in with from then on. */
export const removeContact = async (contact: {
  account: string;
  unbindType: ContactKind;
  code: string;
  ssk?: string;
}) => removal(await requestP.jsonp('user/removePhoneEmail', contact)).account;

/** Verifies the parent's phone number with an SMS code. */
export const checkOwnPhone = (phone: string, code: string) =>
  requestSV.jsonp('user/checkCode', { updateActive: 1, account: phone, code, type: ContactKind.phone });

/** Deletes the account permanently. */
export const cancelAccount = () => requestP.post('user/cancelUser');
