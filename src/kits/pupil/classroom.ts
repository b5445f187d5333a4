import { appConf } from '@/core/config/appConf';
import { buildHostTable, type ClassroomHost } from '@/core/config/hosts';
import { useAppProfile } from '@/core/profile';
import {
  createService,
  requestP,
  RequestFailure,
  sameId,
  type ID,
  type RequestOptions,
  type RequestService,
} from '@/core/requests';
import { classroomAccount, trustHost, useUser, type ChildRecord, type ClassroomAccount } from '@/core/session';
import { serviceManager } from '@/core/storage';
import type { UploadOptions } from '@/device/fileTransfer';
import { childName } from './pupil';

/**
 * One pupil's access to the classroom platform. Its requests always go to that pupil's school
 * server with that pupil's session, even if another child is selected later.
 */
export interface Classroom {
  /** The pupil's uid on the academy platform. */
  pupil: ID;
  /** The pupil's display name. */
  readonly name: string;
  /** The pupil's uid on the classroom platform. */
  uid: ID;
  /** The current classroom account; a getter, because the account may be reloaded. */
  readonly account: ClassroomAccount;
  /** Returns the current classroom session, which changes with each sign-in (e.g. after a long absence). */
  session: () => Promise<string | undefined>;
  schoolTypeID?: number;
  request: RequestService<ClassroomHost>;
  /**
   * Uploads a file and resolves with its URL. The file goes to the school's file store, or to
   * the signed-in account's if the app's profile sets `uploadsAsAccount`.
   */
  upload: (source: string | Blob, options?: UploadOptions) => Promise<string>;
}

const retryOptions = { retryCount: 4, retryInterval: 3000 };

/** The status for a child whose classroom data is unavailable. */
export const classroomUnavailable = 424;

const unavailable = () =>
  new RequestFailure('reply', { status: classroomUnavailable, msg: useAppProfile().pupil.words.unavailable });

async function askForAccount(child: ChildRecord, options?: RequestOptions): Promise<ClassroomAccount | undefined> {
  const { data } = await requestP.jsonp('user/GetBvUserInfoBySSK', { ssk: child.ssk }, options);
  if (!data) return undefined;
  const { uid, ...account } = classroomAccount(data);
  if (uid === undefined) throw unavailable();
  // Look the child up again, because a sign-in during the request replaces the children's
  // records. The child may also have been unbound.
  const owner = useAppProfile().pupil.find(child.uid);
  if (!owner) return undefined;
  // Schools on the default server come without a `host`.
  const bvinfo = {
    ...account,
    host: account.host || appConf.domain,
    uid,
    ...(account.isNeedActive === 0 && { activeStatus: 1 }),
  };
  owner.bvinfo = bvinfo;
  useUser().saveUser();
  return owner.bvinfo as ClassroomAccount;
}

const asked = new Map<string, ReturnType<typeof askForAccount>>();
// If the session is lost, the requests in flight never settle, so don't wait for them after the next sign-in.
serviceManager.addService({ clearCache: () => asked.clear() });

/**
 * Loads a child's classroom account and stores it on the child's record. Resolves with
 * undefined if the child has none. Concurrent calls share one request.
 */
export function loadClassroomAccount(child: ChildRecord, options?: RequestOptions) {
  const key = `${child.uid} ${child.ssk}`;
  let running = asked.get(key);
  if (!running) {
    running = askForAccount(child, options).finally(() => asked.delete(key));
    asked.set(key, running);
  }
  return running;
}

const isComplete = (account?: ClassroomAccount): account is ClassroomAccount => Boolean(account?.ssk && account.host);

function buildClassroom(child: ChildRecord, account: ClassroomAccount): Classroom {
  const host = account.host!;
  trustHost(host);
  /** Returns the child's latest account, or the original one if another parent has signed in since. */
  const present = () => useAppProfile().pupil.find(child.uid)?.bvinfo ?? account;
  const entered = async () => {
    if (isComplete(present())) return present();
    const renewed = await loadClassroomAccount(useAppProfile().pupil.find(child.uid)!);
    if (!isComplete(renewed)) throw unavailable();
    return renewed;
  };
  const session = async () => (await entered()).ssk;
  return {
    pupil: child.uid,
    get name() {
      return childName(useAppProfile().pupil.find(child.uid) ?? child);
    },
    uid: account.uid,
    get account() {
      return present();
    },
    session,
    schoolTypeID: account.schoolTypeID || child.schoolTypeID,
    request: createService<ClassroomHost>({
      host: 'BV_HOST',
      prefixes: buildHostTable(useAppProfile().hosts, { classroom: host, academy: appConf.domain_sv }),
      session,
      uid: useAppProfile().pupil.isAskedFor?.() ? account.uid : undefined,
      isInUse: () => sameId(useAppProfile().pupil.current()?.uid, child.uid),
    }),
    async upload(source, options) {
      const { $fileTransfer } = await import('@/device/fileTransfer');
      return $fileTransfer.upload(source, {
        ...options,
        ...(!useAppProfile().uploadsAsAccount && { userInfo: await entered() }),
      });
    },
  };
}

/**
 * Returns a child's classroom, first loading the account if its session or server is missing.
 * Rejects silently (no toast) if the child has no classroom account.
 */
export async function classroomOf(
  child: ChildRecord | undefined,
  options: RequestOptions = retryOptions,
): Promise<Classroom> {
  if (!child?.bvinfo) throw new RequestFailure('silent');
  const account = isComplete(child.bvinfo) ? child.bvinfo : await loadClassroomAccount(child, options);
  if (!isComplete(account)) throw unavailable();
  return buildClassroom(child, account);
}

/** Returns the current pupil's classroom. Rejects silently (no toast) if another child was selected meanwhile. */
export async function getClassroom(options?: RequestOptions): Promise<Classroom> {
  const classroom = await classroomOf(useAppProfile().pupil.current(), options);
  if (!sameId(useAppProfile().pupil.current()?.uid, classroom.pupil)) throw new RequestFailure('silent');
  return classroom;
}
