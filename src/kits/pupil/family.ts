import { defineStore } from 'pinia';
import { computed, watch } from 'vue';
import type { PupilSource } from '@/core/profile';
import { requestSV, sameId, type ID } from '@/core/requests';
import { childRecord, useUser, type ChildRecord } from '@/core/session';
import { tabStorage } from '@/core/storage';
import { md5 } from '@/core/text/crypto';
import { findBound } from '../people/binding/findBound';

/** Store for the parent's children and the currently selected child (`childS`). */
export const useFamily = defineStore('family', () => {
  const account = useUser();
  const children = computed(() => account.info?.children ?? []);

  /** The selected child. Looked up by uid, because each sign-in replaces the children's records. */
  const childS = computed(() => childOf(account.user.childS?.uid) ?? children.value[0]);

  const childOf = (uid?: ID | null) => children.value.find((child) => sameId(child.uid, uid));

  // Keep this browser tab's child when it reloads, because another tab may have selected a different one.
  account.user.childS = childOf(tabStorage.get('child')) ?? account.user.childS;
  watch(
    () => childS.value?.uid,
    (uid) => tabStorage.set('child', String(uid)),
    { immediate: true },
  );

  function select(child?: ChildRecord) {
    account.user.childS = child ?? children.value[0];
    account.saveUser();
  }

  const selectChildByUid = (uid?: ID | null) => select(childOf(uid));
  const selectChildByBVUid = (uid?: ID | null) => select(children.value.find(({ bvinfo }) => sameId(bvinfo?.uid, uid)));

  /** Links an existing child account to the parent, given the child's sign-in name and password, and selects that child. */
  async function relateChild({
    account: name,
    pwd,
    verifyStatus,
  }: {
    account: string;
    pwd: string;
    verifyStatus?: number;
  }) {
    const lookForIt = findBound(name, () => children.value, account.signinBySsk);
    const reply = await requestSV
      .jsonp('user/relate', { account: name, pwd: md5(pwd), type: 1, verifyStatus, bvinfo: 1 })
      .then(
        async (told) => {
          await account.signinBySsk();
          return told;
        },
        async (error) => ({ data: await lookForIt(error) }),
      );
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

/** Pupil profile for the parents' app, where the pupil is the selected child. */
export const childOfParent: Omit<PupilSource, 'offer'> = {
  current: () => useFamily().childS,
  select(uid) {
    const { childS, childOf, selectChildByUid } = useFamily();
    if (childOf(uid) && !sameId(uid, childS?.uid)) selectChildByUid(uid);
  },
  find: (uid) => useFamily().childOf(uid),
  mayAct: () => true,
  words: {
    answer: '孩子答案',
    nobody: '请添加孩子',
    noClassroom: '当前孩子没有关联Banvo账号！',
    unavailable: '孩子信息获取失败,请联系客服人员',
  },
};
