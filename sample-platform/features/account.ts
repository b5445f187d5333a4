import { classesOf } from '../school/classes';
import { shelfOf } from '../school/microLessons';
import type { SampleChild, SampleParent } from '../school/people';
import { sessionOf, type School } from '../school/school';
import type { Call, Reply, Routes } from '../types';

const without = <T extends object>(record: T, field: keyof T) =>
  Object.fromEntries(Object.entries(record).filter(([name]) => name !== field));

/** A child's classroom account as the platform describes it. */
export function classroomAccount({ school, origin }: Pick<Call, 'school' | 'origin'>, child: SampleChild) {
  if (!child.classroom) return undefined;
  const { uid, server, ...state } = child.classroom;
  return {
    ...state,
    uid,
    host: `${origin}/${server}`,
    ssk: sessionOf(school, { kind: 'classroom', uid, server }),
    name: child.name,
    uname: child.account,
    realName: child.name,
    school: child.school,
    schoolTypeID: child.schoolTypeID,
    isNeedActive: 1,
    class: classesOf(uid).map(({ id, name }) => ({ id, name })),
  };
}

const childRecord = (school: School, child: SampleChild) => ({
  ...without(child, 'classroom'),
  uname: child.name || child.account,
  realName: child.name,
  ssk: sessionOf(school, { kind: 'child', uid: child.uid }),
  // The rest of the account, its session among it, comes when it is asked for.
  ...(child.classroom && { bvinfo: { uid: child.classroom.uid, schoolTypeID: child.schoolTypeID, school: child.school } }),
});

/** The parent's account with its children, as every sign-in answers it. */
export function accountReply({ school }: Pick<Call, 'school'>, parent: SampleParent): Reply {
  return {
    ssk: sessionOf(school, { kind: 'parent', uid: parent.uid }),
    data: {
      ...without(parent, 'password'),
      id: parent.uid,
      bvuid: 70_000 + parent.uid,
      utype: 3,
      hasTextbook: Number(shelfOf(school, parent.uid).books.length > 0),
      isUpdatePwd: Number(Boolean(parent.password)),
      children: parent.children.map((uid) => childRecord(school, school.children.find((child) => child.uid === uid)!)),
    },
  };
}

export const parentOf = ({ school, session }: Call) => school.parents.find(({ uid }) => uid === session?.uid)!;
export const childOf = ({ school, session }: Call) => school.children.find(({ uid }) => uid === session?.uid)!;

/** A device's session is the one it brings, as long as the platform knows it. */
function deviceLogin({ school, session, ssk, origin }: Call): Reply {
  return { ssk: session ? ssk : sessionOf(school, { kind: 'device' }), socketioHost: origin };
}

export const routes: Routes = {
  'parents/user/login': { for: 'nobody', answer: deviceLogin },
  'selvo/user/login': { for: 'nobody', answer: deviceLogin },

  'parents/user/signinBySsk': { for: 'parent', answer: (call) => accountReply(call, parentOf(call)) },

  'parents/user/signout': {
    for: 'parent',
    answer({ school, ssk }) {
      school.sessions.delete(ssk);
      return {};
    },
  },

  'parents/user/GetBvUserInfoBySSK': {
    for: 'child',
    answer: (call) => ({ data: classroomAccount(call, childOf(call)) }),
  },

  'shop/user/getAgreement': {
    for: 'nobody',
    answer: () => ({
      data: {
        agreement: '<h2>Marevo用户服务协议与隐私政策</h2>'
          + '<p>欢迎您使用Marevo。请您在使用前仔细阅读本协议。</p>'
          + '<h3>一、我们收集的信息</h3><p>为了向您展示孩子的作业、测试与学习报告，我们会处理您的账号信息以及孩子的学习记录。</p>'
          + '<h3>二、信息的使用</h3><p>这些信息只用于向您提供服务。未经您的同意，我们不会向第三方提供。</p>'
          + '<h3>三、您的权利</h3><p>您可以随时查看、更正您的信息，或注销账号。详见<a href="https://example.com/privacy">隐私政策全文</a>。</p>',
      },
    }),
  },
};
