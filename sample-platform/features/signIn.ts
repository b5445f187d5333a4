/*
 * Answers the sample platform's requests for sign-in, registration, password changes and WeChat
 * binding. The handlers share the state object from `signInState`: `sendCode` stores a code that
 * `codeProblem` compares later, `getVerifyCode` stores a captcha solution that `signIn` checks
 * after a rejected password, and `bindWeChatInfo` stores a union id that `createSskByUnionID`
 * exchanges for a session. So the code, captcha or binding must exist before the call that relies
 * on it. Failures are ordinary replies with a `status` and a `msg`, while successful registrations
 * and password or code sign-ins end in `accountReply`. The table at the end maps paths to handlers
 * and says who may call them.
 */
import { Role } from '@/core/session/role';
import type { phoneReply, pictureReply } from '@/apps/marevo/signIn/codeSignIn';
import type { purchase } from '@/apps/marevo/signIn/finishSignIn';
import type { weChatReply, weChatBinding } from '@/core/session/account';
import { constants, privateDecrypt, randomBytes, randomInt } from 'node:crypto';
import { keys } from '../conf';
import { accountNamed, digestOf } from '../school/accounts';
import { boughtOf, learningOf } from '../school/learning';
import type { SampleChild, SampleParent, Teacher } from '../school/people';
import { sessionOf, type School } from '../school/school';
import type { Call, Reply, Routes } from '../types';
import { accountReply, parentOf } from './account';

const weChatName = '小雨妈妈';

/** The verification code in every SMS or e-mail that the sample platform pretends to send. */
export const sampleCode = '246810';

/**
 * Handlers write to the returned object directly, so they depend on `school.feature` handing back
 * the same object for the same key on later calls.
 */
const signInState = (school: School) =>
  school.feature('signIn', () => ({
    /** The last verification code sent, by phone number or e-mail address. */
    codes: {} as Record<string, string>,
    /** The captchas' solutions, by token. */
    pictures: {} as Record<string, string>,
    /** True for each session key whose last password was rejected. Its next sign-in needs a captcha. */
    refused: {} as Record<string, boolean>,
    /** Parents' uids, by WeChat union id. */
    unionIDs: {} as Record<string, number>,
  }));

/** Decrypts a text that the app has RSA-encrypted, and strips its padding: random bytes up to a zero. */
export function decrypt(text: string) {
  // Without padding removal by the library, the result is the whole RSA block, which is why the
  // padding is cut off by hand below.
  const bytes = privateDecrypt(
    { key: keys.privateKey, padding: constants.RSA_NO_PADDING },
    Buffer.from(String(text), 'base64'),
  );
  // The search starts at index 2 because the block itself begins with a zero byte, which would
  // otherwise be taken for the separator. In a block of 0, 2, random bytes, 0, text, the first
  // zero from index 2 on is the one before the text. `latin1` turns each byte into one character.
  return bytes.subarray(bytes.indexOf(0, 2) + 1).toString('latin1');
}

/**
 * Finds a parent by phone number, e-mail address or account name. The `name &&` guard matters
 * because `newParent` fills unknown fields with empty strings, so an empty name would otherwise
 * match the first parent who lacks one of them.
 */
const parentWith = (school: School, name: string) =>
  school.parents.find(({ phone, email, account }) => name && [phone, email, account].includes(name));

const unknownNumber = { status: 11, msg: '该手机号尚未注册' };
const knownNumber = { status: 4, msg: '该手机号已经注册' };

/**
 * Scene 1 demands a number that is still free, scenes 2 and 6 demand a registered one, and other
 * scenes skip both checks. A new code replaces the previous one for the same account. The
 * requested length cuts the code, so `len` 4 stores 2468, while a missing or non-numeric `len`
 * falls through to the full six digits.
 */
function sendCode({ school, params }: Call): Reply {
  const scene = Number(params.scene);
  const isKnown = Boolean(accountNamed(school, params.account));
  if (scene === 1 && isKnown) return knownNumber;
  if ([2, 6].includes(scene) && !isKnown) return unknownNumber;
  // svapp always gets a code of full length, whatever `len` it requests.
  signInState(school).codes[params.account] = sampleCode.slice(
    0,
    (params.app !== 'phone.svapp' && Number(params.len)) || sampleCode.length,
  );
  return {};
}

/**
 * Returns undefined when the code is right, so that callers can chain with `??` or return the
 * problem early. The test for an empty `code` comes first because a name without a stored code
 * yields undefined, which would equal a missing code.
 */
export function codeProblem(school: School, name: string, code: string): Reply | undefined {
  return code && signInState(school).codes[name] === code ? undefined : { status: 12, msg: '验证码错误或已失效' };
}

const checkCode = ({ school, params }: Call): Reply => codeProblem(school, params.account, params.code) ?? {};

/**
 * Adds a parent, with `known` spread last so that it overrides the defaults. The uid comes from
 * the list's length: with two parents present, the next one gets 1003. This numbering presumes
 * that parents are not removed from the list.
 */
function newParent(school: School, known: Partial<SampleParent>) {
  const parent: SampleParent = {
    uid: 1000 + school.parents.length + 1,
    name: '',
    uname: '',
    phone: '',
    email: '',
    password: '',
    isWeakPwd: 0,
    children: [],
    ...known,
  };
  school.parents.push(parent);
  return parent;
}

/**
 * Takes one more than the highest uid in use, so uids 3 and 7 lead to 8. Gaps are not filled. The
 * list must hold at least one person.
 */
const nextUid = (people: { uid: number }[]) => Math.max(...people.map(({ uid }) => uid)) + 1;

/**
 * Adds a pupil whose account name is derived from the new uid. A field in `known` replaces the
 * default of the same name, including `account`.
 */
export function newPupil(school: School, known: Partial<SampleChild>) {
  const uid = nextUid(school.children);
  const pupil = {
    uid,
    name: '',
    account: `marevo${uid}`,
    sex: 0,
    schoolTypeID: 0,
    gradeID: 0,
    gradeName: '',
    school: '',
    class: '',
    areaID: 0,
    area: '',
    ...known,
  };
  school.children.push(pupil);
  return pupil;
}

/**
 * Works like `newPupil`, but numbers teachers within their own list.
 */
function newTeacher(school: School, known: Partial<Teacher>) {
  const uid = nextUid(school.teachers);
  const teacher = {
    uid,
    name: '',
    account: `marevo${uid}`,
    sex: 0,
    subject: [],
    phone: '',
    portrait: '',
    schoolTypeID: 0,
    areaID: 0,
    area: '',
    ...known,
  };
  school.teachers.push(teacher);
  return teacher;
}

/**
 * Both the phone number and the code arrive encrypted, and `sendCode` keeps codes under the plain
 * number, so decryption must come before the lookup. The code is checked before the number, so a
 * wrong code is reported even if the number is already registered.
 */
function register({ school, params }: Call): Reply {
  const phone = decrypt(params.name);
  const problem = codeProblem(school, phone, decrypt(params.code));
  if (problem) return problem;
  if (parentWith(school, phone)) return knownNumber;
  const parent = newParent(school, { phone });
  return accountReply({ school }, parent);
}

/**
 * A wrong code takes precedence over an unknown number, because `??` reaches the second reply only
 * when `codeProblem` returns undefined.
 */
function signInByCode({ school, params }: Call): Reply {
  const phone = decrypt(params.phone);
  const parent = parentWith(school, phone);
  return (
    codeProblem(school, phone, decrypt(params.code)) ?? (parent ? accountReply({ school }, parent) : unknownNumber)
  );
}

function getVerifyCode({ school }: Call): Reply<typeof pictureReply> {
  // The upper bound of `randomInt` is exclusive, so the number lies between 1000 and 9999 and has
  // four digits.
  const text = String(randomInt(1000, 10_000));
  const tokenCode = randomBytes(8).toString('hex');
  signInState(school).pictures[tokenCode] = text;
  // Spreads the digits over the 120 units of width: x is 16, 40, 64 and 88, y alternates between
  // 30 and 35, and the rotation runs through -12, -3, 6 and 15 degrees.
  const digits = [...text]
    .map(
      (digit, index) =>
        `<text x="${16 + index * 24}" y="${30 + (index % 2) * 5}" rotate="${index * 9 - 12}">${digit}</text>`,
    )
    .join('');
  // The markup must stay within Latin-1, because `btoa` throws on characters outside that range.
  const picture =
    '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 120 46" font-family="serif" font-size="27" fill="#3c6a2c">' +
    `<rect width="120" height="46" fill="#eef4ea"/>${digits}` +
    '<path d="M4 32C34 4 76 48 116 14" fill="none" stroke="#3c6a2c" stroke-opacity=".5"/></svg>';
  return { data: { imgUrl: `data:image/svg+xml;base64,${btoa(picture)}`, tokenCode } };
}

/**
 * Registers a pupil, teacher or parent, depending on `utype`, and treats a type without an entry
 * in the table as a parent. The name becomes a phone number for `atype` 1 and an e-mail address
 * otherwise.
 */
function registerByPassword({ school, params }: Call): Reply {
  const { name, pwd, code, atype } = params;
  const problem = codeProblem(school, name, code);
  if (problem) return problem;
  if (accountNamed(school, name)) return { status: 4, msg: '该账号已经注册' };
  // The password is stored as received behind an `md5:` prefix. `setPassword` stores decrypted
  // text without a prefix, so code that reads `password` has to expect both forms.
  const known = { [Number(atype) === 1 ? 'phone' : 'email']: name, password: `md5:${pwd}` };
  const create = { [Role.pupil]: newPupil, [Role.teacher]: newTeacher }[Number(params.utype)] ?? newParent;
  return accountReply({ school }, create(school, known));
}

function resetPassword({ school, params }: Call): Reply {
  const { account, newpwd, code } = params;
  const problem = codeProblem(school, account, code);
  if (problem) return problem;
  accountNamed(school, account)!.password = `md5:${newpwd}`;
  return {};
}

/**
 * Signs a parent in by password. After a rejected password, the same session key needs a right
 * captcha before the next password is even compared.
 */
function signIn({ school, params, ssk }: Call): Reply {
  const { pictures, refused } = signInState(school);
  const { name, pwd, code, tokenCode } = params;
  if (refused[ssk] && (!code || pictures[tokenCode] !== code)) return { status: 13, msg: '图形验证码错误' };
  const parent = parentWith(school, name);
  // A parent without a password, such as one created by `register`, cannot sign in here, because
  // the empty string is falsy.
  const isRight = parent?.password && digestOf(parent) === pwd;
  // Recorded for both outcomes: a success lifts the captcha requirement, and an unknown name sets
  // it just as a wrong password does. A failed captcha returns earlier and leaves the flag set.
  refused[ssk] = !isRight;
  return isRight ? accountReply({ school }, parent) : { status: 1, msg: '账号或密码错误' };
}

function setPassword(call: Call): Reply {
  // The two values must be decrypted before they are compared, because random padding makes two
  // encryptions of the same password differ.
  const [password, repeated] = [decrypt(call.params.data.pwd), decrypt(call.params.data.repeatPwd)];
  if (password !== repeated) return { status: 1, msg: '两次输入密码不一致' };
  Object.assign(parentOf(call), { password, isWeakPwd: 0 });
  return {};
}

/**
 * Serves a route of the classroom platform and one outside it, so `asker` may be the child's own
 * uid or the uid of its classroom account.
 */
function resetChildPwd({ params, school, asker }: Call): Reply {
  const child = school.children.find(({ uid, classroom }) => [uid, classroom?.uid].includes(asker));
  const parent = school.parents.find(({ uid }) => uid === Number(decrypt(params.data.pid)));
  // The named parent must list this child, which is compared by its main uid even if the classroom
  // uid identified it.
  if (!child || !parent?.children.includes(child.uid)) return { status: 1, msg: '您不是该学生的家长' };
  if (child.classroom) child.classroom.isUpdatePwd = 1;
  return {};
}

/** Exchanges a child's classroom session for a session of the child's parent. A managed tablet's launcher supplies the child's session. */
function getSvUserSsk({ school, params }: Call): Reply {
  const child = school.sessions.get(params.bvssk)?.id;
  // With an unknown session key `child` is undefined, so no parent matches and the caller gets the
  // error reply.
  const parent = school.parents.find(({ children }) => child && children.includes(child));
  return parent
    ? { ssk: sessionOf(school, { person: 'parent', id: parent.uid }) }
    : { status: 1, msg: '请重新打开应用' };
}

function createSskByUnionID({ school, params }: Call): Reply {
  // Uids start above zero, so a falsy result means that no parent is bound to this union id.
  const uid = signInState(school).unionIDs[params.unionid];
  return uid ? { ssk: sessionOf(school, { person: 'parent', id: uid }) } : { status: 407, msg: '该微信尚未绑定账号' };
}

/**
 * Binding a union id again overwrites its former parent. One parent may hold several union ids.
 */
function bindWeChatInfo(call: Call): Reply {
  signInState(call.school).unionIDs[call.params.unionid] = parentOf(call).uid;
  return {};
}

function hasWeChatBind({ school, asker }: Call): Reply<typeof weChatBinding> {
  const isBound = Object.values(signInState(school).unionIDs).includes(asker);
  return { data: { hasBind: Number(isBound), nickname: isBound ? weChatName : '' } };
}

function unBindWeChat({ school, asker }: Call): Reply {
  const { unionIDs } = signInState(school);
  // Removes all union ids of the parent, not just the first. `Object.entries` builds its own
  // array, so deleting keys does not disturb the loop.
  for (const [unionid, uid] of Object.entries(unionIDs)) if (uid === asker) delete unionIDs[unionid];
  return {};
}

export const routes: Routes = {
  'parents/user/signin': { for: 'anybody', answer: signIn },
  'parents/user/getVerifyCode': { for: 'anybody', answer: getVerifyCode },
  'parents/user/isExistsPhone': {
    for: 'anybody',
    // Also reports 1 if the value equals a parent's e-mail address or account name, since
    // `parentWith` compares all three.
    answer: ({ school, params }): Reply<typeof phoneReply> => ({
      data: { isExists: Number(Boolean(parentWith(school, params.phone))) },
    }),
  },
  'selvo|tsapi/user/sendCode': { for: 'anybody', answer: sendCode },
  'parents|selvo|tsapi/user/checkCode': { for: 'anybody', answer: checkCode },
  'parents/user/signinByCode': { for: 'anybody', answer: signInByCode },
  'parents/user/register': { for: 'anybody', answer: register },
  'selvo|tsapi/user/register': { for: 'anybody', answer: registerByPassword },
  'selvo|tsapi/user/resetpwd': { for: 'anybody', answer: resetPassword },
  'tsapi/user/resetPwdV2': { for: 'anybody', answer: resetPassword },
  'parents/user/goodEducation': {
    for: 'nobody',
    answer: ({ school, params }) =>
      params.data ? accountReply({ school }, school.parents[0]!) : { status: 1, msg: '授权信息已失效' },
  },
  'parents/user/setPassword': { for: 'parent', answer: setPassword },
  'selvo/user/resetChildPwd': { for: 'pupil', answer: resetChildPwd },
  'dsapi/user/resetChildPwd': { on: 'classroom', for: 'pupil', answer: resetChildPwd },
  'selvo/user/getSvUserSsk': { for: 'anybody', answer: getSvUserSsk },
  'parents/user/getWeChatUserInfo': {
    for: 'anybody',
    // Derives the ids from the given code, so the same code leads to the same union id and finds
    // an earlier binding again. Code `abc` gives `union-abc`.
    answer: ({ params }): Reply<typeof weChatReply> => ({
      data: {
        info: { unionid: `union-${params.code}`, openid: `open-${params.code}`, nickname: weChatName, headimgurl: '' },
      },
    }),
  },
  'parents/user/createSskByUnionID': { for: 'anybody', answer: createSskByUnionID },
  'parents/user/bindWeChatInfo': { for: 'parent', answer: bindWeChatInfo },
  'parents/user/hasWeChatBind': { for: 'parent', answer: hasWeChatBind },
  'parents/user/unBindWeChat': { for: 'parent', answer: unBindWeChat },
  'selvo/study/isHasBuyCourse': {
    for: 'anybody',
    answer: ({ school, params }): Reply<typeof purchase> => ({
      data: { status: Number(boughtOf(learningOf(school.learning, Number(params.uid))).length > 0) },
    }),
  },
};
