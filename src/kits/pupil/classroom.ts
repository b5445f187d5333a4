import { appConf } from '@/core/config/appConf';
import { buildHostTable, type ClassroomHost } from '@/core/config/hosts';
import { useProfile } from '@/core/profile';
import { createService, requestP, RequestFailure, sameId, type ID, type RequestOptions, type RequestService } from '@/core/requests';
import { classroomAccount, trustHost, useUser, type ChildRecord, type ClassroomAccount } from '@/core/session';
import type { UploadOptions } from '@/device/fileTransfer';
import { childName } from './pupil';

/**
 * One pupil's place on the classroom platform. Its calls reach the server of that
 * child's school under that child's session, whoever is selected by then.
 */
export interface Classroom {
  /** The pupil's uid on the academy platform. */
  pupil: ID;
  /** What the pupil is called there. */
  readonly name: string;
  /** The pupil's uid on the classroom platform. */
  uid: ID;
  /** As it is known now: it may be loaded anew. */
  readonly account: ClassroomAccount;
  /** The session to act under: after each sign-in, as after a long absence, there is a new one. */
  session: () => Promise<string | undefined>;
  schoolTypeID?: number;
  request: RequestService<ClassroomHost>;
  /** Puts a file where the child's school keeps its files, or where the app's go; resolves with the address. */
  upload: (source: string | Blob, options?: UploadOptions) => Promise<string>;
}

const retryOptions = { retryCount: 4, retryInterval: 3000 };

/** What a platform says when a child's classroom data cannot be had. */
export const classroomUnavailable = 424;

const unavailable = () =>
  new RequestFailure('reply', { status: classroomUnavailable, msg: useProfile().pupil.words.unavailable });

async function askForAccount(child: ChildRecord, options?: RequestOptions): Promise<ClassroomAccount | undefined> {
  const { data } = await requestP.jsonp('user/GetBvUserInfoBySSK', { ssk: child.ssk }, options);
  if (!data) return undefined;
  const { uid, ...account } = classroomAccount(data);
  if (uid === undefined) throw unavailable();
  // A sign-in in the meantime has brought new records of the children, or another parent's.
  const owner = useProfile().pupil.find(child.uid);
  if (!owner) return undefined;
  // Schools on the usual server have none of their own.
  const bvinfo = { ...account, host: account.host || appConf.domain, uid, ...(account.isNeedActive === 0 && { activeStatus: 1 }) };
  owner.bvinfo = bvinfo;
  useUser().saveUser();
  return owner.bvinfo as ClassroomAccount;
}

const asked = new Map<string, ReturnType<typeof askForAccount>>();

/** Asks for a child's classroom account and keeps it with that child; absent when the child has none. Who asks meanwhile gets the same answer. */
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
  /** Another parent's sign-in leaves the old one. */
  const present = () => useProfile().pupil.find(child.uid)?.bvinfo ?? account;
  const entered = async () => {
    if (isComplete(present())) return present();
    const renewed = await loadClassroomAccount(useProfile().pupil.find(child.uid)!);
    if (!isComplete(renewed)) throw unavailable();
    return renewed;
  };
  const session = async () => (await entered()).ssk;
  return {
    pupil: child.uid,
    get name() { return childName(useProfile().pupil.find(child.uid) ?? child); },
    uid: account.uid,
    get account() { return present(); },
    session,
    schoolTypeID: account.schoolTypeID || child.schoolTypeID,
    request: createService<ClassroomHost>({
      host: 'BV_HOST',
      prefixes: buildHostTable(useProfile().hosts, { classroom: host, academy: appConf.domain_sv }),
      session,
      uid: useProfile().pupil.isAskedFor?.() ? account.uid : undefined,
      isInUse: () => sameId(useProfile().pupil.current()?.uid, child.uid),
    }),
    async upload(source, options) {
      const { $fileTransfer } = await import('@/device/fileTransfer');
      return $fileTransfer.upload(source, { ...options, ...(!useProfile().uploadsAsAccount && { userInfo: await entered() }) });
    },
  };
}

/**
 * The child's classroom, its account asked for when its session or server is missing.
 * Rejects without a tip when the child has no account there.
 */
export async function classroomOf(child: ChildRecord | undefined, options: RequestOptions = retryOptions): Promise<Classroom> {
  if (!child?.bvinfo) throw new RequestFailure('silent');
  const account = isComplete(child.bvinfo) ? child.bvinfo : await loadClassroomAccount(child, options);
  if (!isComplete(account)) throw unavailable();
  return buildClassroom(child, account);
}

/** The pupil's classroom; rejects without a tip when another child has been selected meanwhile. */
export async function enterClassroom(options?: RequestOptions): Promise<Classroom> {
  const classroom = await classroomOf(useProfile().pupil.current(), options);
  if (!sameId(useProfile().pupil.current()?.uid, classroom.pupil)) throw new RequestFailure('silent');
  return classroom;
}
