import type { PupilSource } from '@/core/profile';
import { sameId } from '@/core/requests';
import { useUser, type ChildRecord } from '@/core/session';

/** Returns the signed-in account in the shape of a `ChildRecord`. */
function ownRecord(): ChildRecord | undefined {
  const { info, user } = useUser();
  return info?.uid === undefined ? undefined : { ...info, uid: info.uid, ssk: user.ssk };
}

/** Pupil profile for pupils' apps, where the pupil is the signed-in user. */
export const ownPupil = {
  current: ownRecord,
  find: (uid) => (sameId(ownRecord()?.uid, uid) ? ownRecord() : undefined),
  mayAct: () => true,
  words: {
    answer: '我的答案',
    markedAnswer: '我的答案',
    nobody: '请先登录',
    noClassroom: '当前账号没有关联Banvo账号！',
    unavailable: '账号信息获取失败,请联系客服人员',
  },
} satisfies PupilSource;
