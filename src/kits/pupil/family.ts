import { defineStore } from 'pinia';
import { computed } from 'vue';
import { createService, requestSV, sameId, type ID } from '@/core/requests';
import { childRecord, useUser, type ChildRecord } from '@/core/session';
import { md5 } from '@/core/text/crypto';

/** The parent's children and the selected one, on which most of the main app depends. */
export const useFamily = defineStore('family', () => {
  const account = useUser();
  const children = computed(() => account.info?.children ?? []);

  /** Found anew after each sign-in, which brings new records of the same children. */
  const childS = computed(() => childOf(account.user.childS?.uid) ?? children.value[0]);

  const childOf = (uid?: ID | null) => children.value.find((child) => sameId(child.uid, uid));

  function select(child?: ChildRecord) {
    account.user.childS = child ?? children.value[0];
    account.saveUser();
  }

  const selectChildByUid = (uid?: ID | null) => select(childOf(uid));
  const selectChildByBVUid = (uid?: ID | null) => select(children.value.find(({ bvinfo }) => sameId(bvinfo?.uid, uid)));

  /** Binds a child by its account, then selects it. */
  async function relateChild({ account: name, pwd, verifyStatus }: { account: string; pwd: string; verifyStatus?: number }) {
    const reply = await requestSV.jsonp('user/relate', { account: name, pwd: md5(pwd), type: 1, verifyStatus, bvinfo: 1 });
    await account.signinBySsk();
    selectChildByUid(childRecord(reply.data).uid);
    return reply;
  }

  async function unrelateChild(uid: ID) {
    const reply = await requestSV.jsonp('user/unrelate', { uid });
    const selected = childS.value?.uid;
    if (account.info) account.info.children = children.value.filter((child) => !sameId(child.uid, uid));
    selectChildByUid(selected);
    return reply;
  }

  return { children, childS, childOf, selectChildByUid, selectChildByBVUid, relateChild, unrelateChild };
});

/** The academy platform, as the selected child; as the parent where there is none. */
export const requestPV = createService({ host: 'SV_HOST', session: () => useFamily().childS?.ssk ?? useUser().user.ssk });
