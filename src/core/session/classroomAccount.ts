import { ref } from 'vue';
import { useClass } from '../classes/class';
import { resetAppHost } from '../config/appConf';
import { emit } from '../events';
import { requestP, type RequestOptions } from '../requests';
import { RequestFailure } from '../requests/types';
import type { ChildRecord, ClassroomAccount } from './records';
import { trustHost } from './sessions';
import { useUser } from './user';

const patiently = { retryCount: 4, retryInterval: 3000 };

/** What a platform says when a child's classroom data cannot be had. */
export const classroomUnavailable = 424;

const unavailable = () =>
  new RequestFailure('reply', { status: classroomUnavailable, msg: '孩子信息获取失败,请联系客服人员' });

/** Asks for a child's classroom account and keeps it with that child; absent when the child has none. */
export async function loadClassroomAccount(child: ChildRecord, options?: RequestOptions): Promise<ClassroomAccount | undefined> {
  const { data } = await requestP.jsonp<ClassroomAccount | undefined>('user/GetBvUserInfoBySSK', { ssk: child.ssk }, options);
  if (!data) return undefined;
  if (!data.uid) throw unavailable();
  const account = useUser();
  // A sign-in in the meantime has brought new records of the children, or another parent's.
  const owner = account.children.find(({ uid }) => uid === child.uid);
  if (!owner) return undefined;
  owner.bvinfo = Number(data.isNeedActive) === 0 ? { ...data, activeStatus: 1 } : data;
  owner.bvInfoLoaded = true;
  trustHost(data.host);
  useClass().remember({ [data.uid]: { ...data, name: data.name ?? '', type: 1 } });
  account.saveUser();
  return owner.bvinfo;
}

/** The account as it is known, or asked for when its session or server is missing. */
export const classroomAccountOf = async (child: ChildRecord, options?: RequestOptions) =>
  (child.bvinfo?.ssk && child.bvinfo.host ? child.bvinfo : loadClassroomAccount(child, options));

/**
 * Points the app at the selected child's classroom server. Everything that talks to
 * the classroom platform waits for this first: until then its calls would reach the
 * server of another child. Rejects silently when there is no classroom account, or
 * when another child has been selected in the meantime.
 */
export async function enterClassroom(): Promise<ClassroomAccount> {
  const account = useUser();
  const child = account.childS;
  if (!child?.bvinfo) throw new RequestFailure('silent', {});
  const classroom = await classroomAccountOf(child, patiently);
  if (account.childS?.uid !== child.uid) throw new RequestFailure('silent', {});
  if (!classroom) throw unavailable();
  resetAppHost(classroom.host);
  emit('changeHost');
  return classroom;
}

/** Children whose activation the parent has put off, until the app starts again. */
const declined = ref(new Set<string>());

export const declineActivation = (account: ClassroomAccount) => void declined.value.add(String(account.uid));

export const needActivate = ({ bvinfo }: ChildRecord) =>
  Boolean(bvinfo) && Number(bvinfo!.activeStatus) === 0 && !declined.value.has(String(bvinfo!.uid));
