import { defineStore } from 'pinia';
import { computed, ref, watch } from 'vue';
import { appConf } from '../config/appConf';
import { isWeiXin } from '../native/environment';
import { useNavigation } from '../navigation';
import { useProfile } from '../profile';
import { usePrompt } from '../prompt';
import { requestP, requestSV, type ReplyEnvelope } from '../requests';
import { RequestFailure } from '../requests/types';
import { localStorage, lokiService, serviceManager } from '../storage';
import { md5 } from '../text/crypto';
import { isShowInfo } from '../text/mask';
import type { AccountInfo, ChildRecord, UserRecord } from './records';
import { sessions, trustHost } from './sessions';

/** The kind of sign-in when nothing else is known. */
const ordinarySignIn = 6;
const parentType = 3;

const sameId = (a: unknown, b: unknown) => a != null && String(a) === String(b);

export interface SignIn {
  username: string;
  pwd: string;
  /** 1: a partner's host that wants the password as typed. */
  outsideHost?: number | string;
  /** The picture code, after a refusal. */
  code?: string;
  tokenCode?: string;
}

/**
 * The signed-in parent: the account, its sessions, its children and the selected
 * one. Everything that changes the record saves it.
 */
export const useUser = defineStore('user', () => {
  const user = ref<UserRecord>(restore());
  const userType = ref(Number(localStorage.get('userType', String(ordinarySignIn))));
  /** What the last device sign-in offered; 4 in `loginMode` stands for the one-tap sign-in. */
  const loginDeviceData = ref({ loginMode: [0, 1, 2, 3] });
  /** True until a sign-in screen has signed somebody in. */
  const firstLogin = ref(true);
  const parentData = ref<Record<string, any>>({});
  const currentTab = ref(0);
  const gradeData = ref<Record<string, any>>({});
  const areaData = ref<any[]>([]);
  const phone = ref<string | null>(null);

  const info = computed(() => user.value.info);
  const children = computed(() => info.value?.children ?? []);
  const childS = computed(() => user.value.childS);

  /** The stored record, its selected child found again among the children. */
  function restore(): UserRecord {
    const stored = lokiService.getKey<UserRecord>('user', {});
    const list = stored.info?.children;
    return { ...stored, childS: list?.find(({ uid }) => sameId(uid, stored.childS?.uid)) ?? list?.[0] };
  }

  function saveUser() {
    lokiService.setKey('user', user.value);
    localStorage.set('userType', userType.value);
  }

  function useSession(ssk = '') {
    user.value.ssk = ssk;
    sessions.ssk = ssk;
  }

  function select(child?: ChildRecord) {
    user.value.childS = child;
    if (info.value) info.value.childIndex = Math.max(children.value.findIndex(({ uid }) => sameId(uid, child?.uid)), 0);
    saveUser();
  }

  const selectChildByUid = (uid: unknown) =>
    select(children.value.find((child) => sameId(child.uid, uid)) ?? children.value[0]);

  const selectChildByBVUid = (uid: unknown) =>
    select(children.value.find((child) => sameId(child.bvinfo?.uid, uid)) ?? children.value[0]);

  function takeServers(reply: ReplyEnvelope) {
    if (reply.pptViewHost) appConf.pptViewHost = reply.pptViewHost;
    if (reply.socketioHost) appConf.socket = reply.socketioHost;
    if (reply.loginMode) loginDeviceData.value.loginMode = reply.loginMode;
    useSession(reply.ssk);
    sessions.bvssk = reply.ssk ?? '';
  }

  /** 1 on the first start of this installation, 2 after an upgrade. */
  function startType() {
    const last = lokiService.getKey<number>('lastDeviceLogin');
    if (!last) return 1;
    return appConf.appVersion.no > last ? 2 : undefined;
  }

  /** Opens an anonymous session for this device. */
  async function deviceLogin() {
    const starttype = startType();
    const before = info.value;
    const reply = await requestP.jsonp('user/login', { starttype });
    // Somebody has signed in meanwhile, and keeps that session.
    if (info.value && info.value !== before) return reply;
    takeServers(reply);
    saveUser();
    if (starttype) lokiService.setKey('lastDeviceLogin', appConf.appVersion.no);
    return reply;
  }

  /** Takes over what a sign-in reply says; every kind of sign-in ends here. */
  function loginEnd<Reply extends ReplyEnvelope>(reply: Reply): Reply {
    if (!reply.data) throw new RequestFailure('reply', { ...reply, msg: reply.msg || '登录失败，请重试' });
    const account: AccountInfo = { ...reply.data, utype: parentType, childIndex: 0 };
    const selected = user.value.childS?.uid;
    user.value.info = account;
    user.value.bvssk = sessions.bvssk = account.bvssk ?? '';
    if (reply.ssk) useSession(reply.ssk);
    selectChildByUid(selected);
    return reply;
  }

  const signinBySsk = async () =>
    loginEnd(await requestP.jsonp('user/signinBySsk', { ssk: user.value.ssk }));

  const login = async ({ username, pwd, outsideHost = 0, code, tokenCode }: SignIn) =>
    loginEnd(await requestP.post('user/signin', {
      ssk: sessions.ssk,
      name: username,
      pwd: Number(outsideHost) === 1 ? pwd : md5(pwd),
      outsideHost: Number(outsideHost),
      rememberme: 1,
      code,
      tokenCode,
    }));

  async function register(form: { username: string; password: string; utype: number; atype: number; code?: string }) {
    takeServers(await requestSV.jsonp('user/login'));
    return loginEnd(await requestSV.jsonp('user/register', {
      utype: form.utype, name: form.username, pwd: md5(form.password), atype: form.atype, version: 1, code: form.code ?? '',
    }));
  }

  /** Signs out here whatever the platform answers; a failed request rejects afterwards. */
  async function loginOut() {
    const told = requestP.jsonp(isWeiXin() ? 'user/unBindWeChat' : 'user/signout');
    const outcome = await usePrompt().loading.during(told).then((reply) => ({ reply }), (failure: RequestFailure) => ({ failure }));
    serviceManager.clearCache();
    if (isWeiXin()) {
      location.href = `${appConf.domain_sv}?r=parents/wechat/index`;
    } else {
      const navigation = useNavigation();
      await navigation.go(useProfile().signInState, { reLogin: true }, { replace: true });
      navigation.clearHistory();
    }
    if ('failure' in outcome) throw outcome.failure;
    return outcome.reply;
  }

  /** Binds a child by its account, then selects it. */
  async function relateChild({ account, pwd, verifyStatus }: { account: string; pwd: string; verifyStatus?: number }) {
    const reply = await requestSV.jsonp<ChildRecord>('user/relate', {
      account, pwd: md5(pwd), type: 1, verifyStatus, bvinfo: 1,
    });
    await signinBySsk();
    selectChildByUid(reply.data?.uid);
    return reply;
  }

  async function unrelateChild(uid: string | number) {
    const reply = await requestSV.jsonp('user/unrelate', { uid });
    if (info.value) info.value.children = children.value.filter((child) => !sameId(child.uid, uid));
    selectChildByUid(childS.value?.uid);
    return reply;
  }

  function clearCache() {
    user.value = {};
    Object.assign(sessions, { ssk: '', bvssk: '' });
    isShowInfo.value = false;
    parentData.value = {};
    currentTab.value = 0;
    gradeData.value = {};
    areaData.value = [];
    phone.value = null;
    saveUser();
  }

  watch([info, childS], ([account, child]) => {
    Object.assign(sessions, { account, child });
    account?.children?.forEach(({ bvinfo }) => trustHost(bvinfo?.host));
  }, { immediate: true, flush: 'sync' });

  // Each parent's own store opens and closes with the account.
  watch(() => info.value?.uid, (uid) => (uid ? lokiService.loadUserDB(uid) : lokiService.closeUserDB()), { immediate: true, flush: 'sync' });

  Object.assign(sessions, { ssk: user.value.ssk ?? '', bvssk: user.value.bvssk ?? '' });
  serviceManager.addService({ clearCache });

  return {
    user, info, children, childS, userType, loginDeviceData, firstLogin, parentData, currentTab, gradeData, areaData, phone,
    saveUser, useSession, selectChildByUid, selectChildByBVUid,
    deviceLogin, loginEnd, signinBySsk, login, register, loginOut, relateChild, unrelateChild, clearCache,
  };
});
