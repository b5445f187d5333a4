import { defineStore } from 'pinia';
import { computed, ref, watch } from 'vue';
import { appConf } from '../config/appConf';
import { isWeiXin } from '../native/environment';
import { useNavigation } from '../navigation';
import { isMainApp, useAppProfile } from '../profile';
import { usePrompt } from '../prompt';
import {
  listOf,
  maybe,
  maybeText,
  number,
  requestP,
  requestSV,
  RequestFailure,
  sameId,
  shape,
  submit,
  type ID,
  type ReplyEnvelope,
} from '../requests';
import { openSignIn } from '../requests/lostSession';
import { lokiService, serviceManager } from '../storage';
import { md5 } from '../text/crypto';
import { isShowInfo } from '../text/mask';
import { wait } from '../wait';
import { readAccount, type UserRecord } from './records';
import type { Role } from './role';
import { deviceSession, markSignedIn, sessions } from './sessions';

export interface SignIn {
  username: string;
  pwd: string;
  /** Id of the partner system that the account belongs to. For 1, the password is sent unhashed. */
  outsideHost?: number;
  /** The captcha, required after a rejected sign-in. */
  code?: string;
  tokenCode?: string;
}

/** Reply to a device sign-in: the session, server hosts and sign-in methods. */
const deviceReply = shape({
  ssk: maybeText,
  pptViewHost: maybeText,
  socketioHost: maybeText,
  loginMode: maybe(listOf(number)),
});

const askForSession = (starttype?: number) => requestP.jsonp('user/login', { starttype }, { resumes: true });

const longestSilence = 4000;

/**
 * Like `askForSession`, but if there is no answer after 4 s, asks a second time and takes the answer that comes first.
 * The app's first request may get lost on a bad connection, and a sign-in has to wait for it.
 */
async function askAgainIfSilent(starttype?: number) {
  const first = askForSession(starttype);
  const isSilent = await Promise.race([wait(longestSilence).then(() => true), first.then(() => false)]);
  if (!isSilent) return first;
  const second = askForSession(starttype);
  return Promise.race([first.catch(() => second), second.catch(() => first)]);
}

/** Returns a reply's session: some platforms put it at the top level, others inside `data`. */
const sessionOf = ({ ssk, data }: ReplyEnvelope) => ssk || shape({ ssk: maybeText })(data).ssk;

/** Store of the signed-in account (parent, pupil or teacher) and its sessions. They are saved on the device. */
export const useUser = defineStore('user', () => {
  const {
    admits,
    treatsAllAs,
    signingIn: {
      resumeRoute = 'user/signinBySsk',
      resumeFields,
      fields,
      complete = async (reply: ReplyEnvelope) => reply,
    } = {},
  } = useAppProfile();
  const user = ref<UserRecord>(restore());
  const info = computed(() => user.value.info);
  /** The sign-in methods that the platform offers this device, as the platform's codes. */
  const loginDeviceData = ref({ loginMode: [0, 1, 2, 3] });

  function restore(): UserRecord {
    const stored = lokiService.getKey<UserRecord>('user', {});
    return { ...stored, info: stored.info && readAccount(stored.info) };
  }

  const saveUser = () => lokiService.setKey('user', user.value);

  function useSession(ssk = '') {
    user.value.ssk = ssk;
    sessions.ssk = ssk;
  }

  function applyDeviceReply(reply: ReplyEnvelope) {
    const { ssk, pptViewHost, socketioHost, loginMode } = deviceReply(reply);
    if (loginMode) loginDeviceData.value = { loginMode };
    if (isMainApp()) {
      if (pptViewHost) appConf.pptViewHost = pptViewHost;
      if (socketioHost) appConf.socket = socketioHost;
    }
    useSession(ssk);
    sessions.bvssk = ssk ?? '';
  }

  /**
   * Returns the `starttype` to report: 1 on the first start of this installation, 2
   * on the first start after an upgrade, otherwise undefined.
   */
  function startType() {
    const last = lokiService.getKey<number>('lastDeviceLogin');
    if (!last) return 1;
    return appConf.appVersion.no > last ? 2 : undefined;
  }

  /** Opens an anonymous session for this device. */
  async function deviceLogin(ask = askForSession) {
    const starttype = isMainApp() ? startType() : undefined;
    const before = info.value;
    const reply = await ask(starttype);
    // If a user has signed in meanwhile, don't overwrite that session with the anonymous one.
    if (info.value && info.value !== before) return reply;
    applyDeviceReply(reply);
    saveUser();
    if (starttype) lokiService.setKey('lastDeviceLogin', appConf.appVersion.no);
    return reply;
  }

  let opening: Promise<unknown> | undefined;

  /** Opens the device session; concurrent callers share one request. */
  function openDeviceSession() {
    opening ??= deviceLogin(askAgainIfSilent).finally(() => {
      opening = undefined;
    });
    return opening;
  }

  /** Opens a device session if there is no session. The platforms require one for every request, even for signing in. */
  async function ensureSession() {
    if (opening || !user.value.ssk) await openDeviceSession();
  }

  deviceSession.renew = () => {
    clearCache();
    return openDeviceSession();
  };

  /** Stores the account and session from a sign-in reply. Every kind of sign-in ends here. */
  function loginEnd<Reply extends ReplyEnvelope>(reply: Reply): Reply {
    const account = readAccount(reply.data, info.value);
    // Don't show the reply's own `msg`, which may be "操作成功".
    if (!account.uid) throw new RequestFailure('reply', { msg: '登录失败，请重试' });
    if (treatsAllAs) account.utype = treatsAllAs;
    // If the app admits only one role, some replies omit `utype`: assume that role.
    if (admits?.length === 1 && !shape({ utype: number })(reply.data).utype) account.utype = admits[0]!;
    if (admits && !admits.includes(account.utype)) {
      clearCache();
      throw new RequestFailure('reply', { msg: '身份不符，登录无效' });
    }
    // If another account signs in without a sign-out, the work of the one before ends here.
    if (!sameId(account.uid, info.value?.uid)) sessions.signIn = undefined;
    user.value.info = account;
    user.value.bvssk = sessions.bvssk = account.bvssk ?? '';
    const ssk = sessionOf(reply);
    if (ssk) useSession(ssk);
    markSignedIn();
    saveUser();
    return reply;
  }

  /** Requests the account of the given session, by default the current one. */
  const askWhose = (ssk?: string) =>
    requestP.jsonp(resumeRoute, { ...resumeFields, ssk }, ssk ? {} : { resumes: true });

  /** Refreshes the account of the current session. Ignores the reply if the session has changed meanwhile. */
  async function signinBySsk() {
    const { ssk } = user.value;
    const reply = await complete(await askWhose());
    if (user.value.ssk === ssk) loginEnd(reply);
  }

  /** Returns the account of a session that another of our apps has passed in, without signing in. */
  const accountOf = async (ssk: string) => readAccount((await askWhose(ssk)).data);

  /**
   * Signs in with a session that another of our apps has passed in. The current account is replaced
   * only after the platform has replied, and only if `isWanted()` is still true.
   */
  async function signinWith(ssk: string, isWanted: () => boolean) {
    const reply = await complete(await askWhose(ssk));
    if (!isWanted()) return;
    serviceManager.clearCache();
    loginEnd({ ...reply, ssk: sessionOf(reply) || ssk });
  }

  /** Signs in with the token from a managed tablet's device manager. */
  const signinByUcToken = async (token: string) => loginEnd(await requestP.jsonp('user/signinByUcToken', { token }));

  /**
   * Signs in with the stored session. Rejects if it has expired, which shows in `deviceLogin` returning a different session.
   * Returns false if the user has signed in manually meanwhile.
   * Pass `isNew` if the session is probably valid: its account is then requested in parallel, to save time.
   */
  async function resumeSession({ isNew = false } = {}) {
    const held = user.value.ssk;
    const early = isNew ? askWhose().then(complete) : undefined;
    early?.catch(() => {});
    const { ssk } = await deviceLogin();
    if (user.value.ssk !== ssk) return false;
    if (ssk !== held) {
      // The stored session has expired: clear the old account's data, but keep the new session.
      serviceManager.clearCache();
      useSession(ssk);
      saveUser();
      throw new RequestFailure('reply', { msg: '登录已失效,请重新登录' });
    }
    if (early) loginEnd(await early);
    else await signinBySsk();
    return true;
  }

  let begun = 0;

  /**
   * Call this when a sign-in or registration begins, and pass its requests to the returned function: if another one has
   * begun before the reply, it rejects silently, because the late reply would switch the account.
   */
  function beginSignIn() {
    const own = ++begun;
    return <Reply>(request: Promise<Reply>) =>
      request.finally(() => {
        if (own !== begun) throw new RequestFailure('silent');
      });
  }

  async function login({ username, pwd, ...more }: SignIn) {
    const ifLatest = beginSignIn();
    const sent = submit(requestP, 'user/signin', {
      name: username,
      pwd: more.outsideHost === 1 ? pwd : md5(pwd),
      rememberme: 1,
      ...fields,
      ...more,
    });
    return loginEnd(await ifLatest(complete(await ifLatest(sent))));
  }

  async function register(form: {
    username: string;
    password: string;
    utype: Role;
    atype: number;
    code?: string;
    shareUserID?: ID;
  }) {
    const service = isMainApp() ? requestSV : requestP;
    const ifLatest = beginSignIn();
    applyDeviceReply(await ifLatest(service.jsonp('user/login')));
    const { utype, username, password, atype, code = '', shareUserID } = form;
    const sent = submit(service, 'user/register', {
      utype,
      name: username,
      pwd: md5(password),
      atype,
      ...(isMainApp() && { version: 1 }),
      code,
      ...(shareUserID !== undefined && { shareUserID }),
    });
    return loginEnd(await ifLatest(sent));
  }

  /** Signs out. If the request fails, still signs out on the device and then rejects. */
  async function loginOut() {
    // In WeChat's browser, unlink the WeChat account instead of signing out.
    // Otherwise WeChat would sign the parent in again automatically.
    const told = requestP.jsonp(isWeiXin() && isMainApp() ? 'user/unBindWeChat' : 'user/signout');
    const outcome = await usePrompt()
      .loading.during(told)
      .then(
        (reply) => ({ reply }),
        (failure: RequestFailure) => ({ failure }),
      );
    // Requests in flight never settle now, so they can't hide their loading indicators themselves.
    usePrompt().loading.hide();
    const { weChatEntry } = useAppProfile();
    if (isWeiXin() && weChatEntry) {
      serviceManager.clearCache();
      location.href = appConf.domain_sv + weChatEntry;
    } else {
      await openSignIn();
      useNavigation().clearHistory();
    }
    if ('failure' in outcome) throw outcome.failure;
    return outcome.reply;
  }

  function clearCache() {
    user.value = {};
    Object.assign(sessions, { ssk: '', bvssk: '', signIn: undefined });
    isShowInfo.value = false;
    saveUser();
  }

  watch(
    info,
    (account) => {
      sessions.account = account;
    },
    { immediate: true, flush: 'sync' },
  );

  // Open the account's own storage on sign-in and close it on sign-out.
  watch(
    () => info.value?.uid,
    (uid) => (uid ? lokiService.loadUserDB(uid) : lokiService.closeUserDB()),
    { immediate: true, flush: 'sync' },
  );

  Object.assign(sessions, { ssk: user.value.ssk ?? '', bvssk: user.value.bvssk ?? '' });
  serviceManager.addService({ clearCache });

  return {
    user,
    info,
    loginDeviceData,
    saveUser,
    useSession,
    deviceLogin,
    openDeviceSession,
    ensureSession,
    loginEnd,
    signinBySsk,
    accountOf,
    signinWith,
    signinByUcToken,
    resumeSession,
    login,
    register,
    loginOut,
    clearCache,
  };
});
