import { computed } from 'vue';
import { dataOf, requestSV } from '@/core/requests';
import { useUser, type PostAddress } from '@/core/session';
import { postAddress } from '@/core/session/records';

/** The account's postal address: the platform keeps a list, of which only the first counts. */
export const usePostAddress = () => computed(() => useUser().info?.postAddress[0]);

export async function saveAddress(address: PostAddress) {
  const account = useUser();
  const isNew = address.id === undefined;
  // Before adding an address, reload the account, because an earlier attempt whose reply was lost may have
  // added one. If so, update that address, because only the first in the list is used.
  if (isNew) await account.signinBySsk();
  const known = isNew ? account.info?.postAddress[0] : undefined;
  const saved = dataOf(
    postAddress,
    await requestSV.jsonp('user/addPost', { ...known, ...address, id: address.id ?? known?.id }),
  );
  if (account.info) account.info.postAddress.splice(0, 1, saved);
  account.saveUser();
}
