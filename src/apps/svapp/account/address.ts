import { dataOf, requestSV, sameId, type ID } from '@/core/requests';
import { useUser, type PostAddress } from '@/core/session';
import { postAddress } from '@/core/session/records';
import { updateAccount } from '@/kits/people/account/updateAccount';

const savedAddresses = () => useUser().info?.postAddress ?? [];

export const addressWith = (id?: string) =>
  id === undefined ? undefined : savedAddresses().find((one) => sameId(one.id, id));

type Written = Pick<PostAddress, 'receiveUser' | 'phone' | 'address'>;

const isAlike = (one: Written, other: Written) =>
  one.receiveUser === other.receiveUser && one.phone === other.phone && one.address === other.address;

/** Creates the save function for one postal address form. That function edits the address if it has an id, and otherwise adds it. */
export function addressKeeper() {
  let tried: Written | undefined;
  let added: ID | undefined;

  /**
   * Checks whether an earlier try, whose reply was lost, added the address `last`. If so,
   * returns its id, so that the address is edited instead of added again.
   */
  async function addedUnheard(last: Written) {
    await useUser().signinBySsk();
    return savedAddresses().find((one) => isAlike(one, last))?.id;
  }

  return async ({ id: givenID, receiveUser, phone, areaID, address, zipcode, areaName }: PostAddress) => {
    const id = givenID ?? (added ??= tried && (await addedUnheard(tried)));
    const wanted = {
      ...(id !== undefined && { id }),
      areaID,
      address,
      receiveUser,
      phone,
      zipcode: zipcode || undefined,
    };
    tried = wanted;
    return updateAccount(
      requestSV.post(id === undefined ? 'user/addPost' : 'user/editPost', wanted).then((reply) => {
        const saved = dataOf(postAddress, reply);
        // Some replies have only the region's id, so fall back to the name from the form.
        const record = { ...saved, areaName: saved.areaName || areaName };
        return {
          postAddress:
            id === undefined
              ? [...savedAddresses(), record]
              : savedAddresses().map((one) => (sameId(one.id, id) ? record : one)),
        };
      }),
    );
  };
}
