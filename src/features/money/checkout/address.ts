import { computed } from 'vue';
import { dataOf, requestSV } from '@/core/requests';
import { useUser, type PostAddress } from '@/core/session';
import { postAddress } from '@/core/session/records';

/** The account's postal address: the platform keeps a list, of which only the first counts. */
export const usePostAddress = () => computed(() => useUser().info?.postAddress[0]);

export async function saveAddress(address: PostAddress) {
  const saved = dataOf(postAddress, await requestSV.jsonp('user/addPost', address));
  const account = useUser();
  if (account.info) account.info.postAddress.splice(0, 1, saved);
  account.saveUser();
}
