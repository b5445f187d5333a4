import { appConf } from '@/core/config/appConf';
import { buildHostTable, type ClassroomHost } from '@/core/config/hosts';
import { useProfile } from '@/core/profile';
import { createService, requestP, RequestFailure, sameId, type ID, type RequestOptions, type RequestService } from '@/core/requests';
import { classroomAccount, trustHost, useUser, type ChildRecord, type ClassroomAccount } from '@/core/session';
import type { UploadOptions } from '@/device/fileTransfer';
import { useFamily } from './family';

/**
 * One child's place on the classroom platform. Its calls reach the server of that
 * child's school under that child's session, whoever is selected by then.
 */
export interface Classroom {
  child: ChildRecord;
  /** The child's uid on the classroom platform. */
  uid: ID;
  /** As it is known now: it may be loaded anew. */
  readonly account: ClassroomAccount;
  schoolTypeID?: number;
  request: RequestService<ClassroomHost>;
  /** Puts a file where the child's school keeps its files; resolves with the address. */
  upload: (source: string | Blob, options?: UploadOptions) => Promise<string>;
}

const patiently = { retryCount: 4, retryInterval: 3000 };

/** What a platform says when a child's classroom data cannot be had. */
export const classroomUnavailable = 424;

const unavailable = () =>
  new RequestFailure('reply', { status: classroomUnavailable, msg: '孩子信息获取失败,请联系客服人员' });

/** Asks for a child's classroom account and keeps it with that child; absent when the child has none. */
export async function loadClassroomAccount(child: ChildRecord, options?: RequestOptions): Promise<ClassroomAccount | undefined> {
  const { data } = await requestP.jsonp('user/GetBvUserInfoBySSK', { ssk: child.ssk }, options);
  if (!data) return undefined;
  const { uid, ...account } = classroomAccount(data);
  if (uid === undefined) throw unavailable();
  // A sign-in in the meantime has brought new records of the children, or another parent's.
  const owner = useFamily().childOf(child.uid);
  if (!owner) return undefined;
  const bvinfo = { ...account, uid, ...(account.isNeedActive === 0 && { activeStatus: 1 }) };
  owner.bvinfo = bvinfo;
  useUser().saveUser();
  return owner.bvinfo as ClassroomAccount;
}

const isComplete = (account?: ClassroomAccount): account is ClassroomAccount => Boolean(account?.ssk && account.host);

function buildClassroom(child: ChildRecord, account: ClassroomAccount): Classroom {
  const host = account.host!.replace(/\/$/, '');
  trustHost(host);
  /** Another parent's sign-in leaves the old one. */
  const present = () => useFamily().childOf(child.uid)?.bvinfo ?? account;
  return {
    child,
    uid: account.uid,
    get account() { return present(); },
    schoolTypeID: child.schoolTypeID ?? account.schoolTypeID,
    request: createService<ClassroomHost>({
      host: 'BV_HOST',
      prefixes: buildHostTable(useProfile().hosts, { classroom: host, academy: appConf.domain_sv }),
      session: () => present().ssk,
      isInUse: () => sameId(useFamily().childS?.uid, child.uid),
    }),
    async upload(source, options) {
      const { $fileTransfer } = await import('@/device/fileTransfer');
      return $fileTransfer.upload(source, { ...options, userInfo: present() });
    },
  };
}

/**
 * The child's classroom, its account asked for when its session or server is missing.
 * Rejects without a tip when the child has no account there.
 */
export async function classroomOf(child: ChildRecord | undefined, options: RequestOptions = patiently): Promise<Classroom> {
  if (!child?.bvinfo) throw new RequestFailure('silent');
  const account = isComplete(child.bvinfo) ? child.bvinfo : await loadClassroomAccount(child, options);
  if (!isComplete(account)) throw unavailable();
  return buildClassroom(child, account);
}

/** The selected child's classroom; rejects without a tip when another child has been selected meanwhile. */
export async function enterClassroom(options?: RequestOptions): Promise<Classroom> {
  const classroom = await classroomOf(useFamily().childS, options);
  if (!sameId(useFamily().childS?.uid, classroom.child.uid)) throw new RequestFailure('silent');
  return classroom;
}
