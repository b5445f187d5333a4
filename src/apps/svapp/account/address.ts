import { dataOf, requestSV, sameId } from '@/core/requests';
import { useUser, type PostAddress } from '@/core/session';
import { postAddress } from '@/core/session/records';
import { keepInAccount } from '@/kits/people/account/keepInAccount';

const known = () => useUser().info?.postAddress ?? [];

export const addressWith = (id?: string) => (id === undefined ? undefined : known().find((one) => sameId(one.id, id)));

/** Adds an address, or changes the one of that id. */
export function keepAddress({ id, receiveUser, phone, areaID, address, zipcode, areaName }: PostAddress) {
  const wanted = { id, areaID, address, receiveUser, phone, zipcode: zipcode || undefined };
  return keepInAccount(requestSV.post(id === undefined ? 'user/addPost' : 'user/editPost', wanted).then((reply) => {
    const saved = dataOf(postAddress, reply);
    // Some replies name the region by its number only.
    const record = { ...saved, areaName: saved.areaName || areaName };
    return { postAddress: id === undefined ? [...known(), record] : known().map((one) => (sameId(one.id, id) ? record : one)) };
  }));
}
