import { BookOpenCheck, GraduationCap, UsersRound } from '@lucide/vue';
import { useAppProfile } from '@/core/profile';
import { failWith, RequestFailure } from '@/core/requests';
import { Role, useUser } from '@/core/session';
import { untilSignOut } from '@/core/storage';
import { CodeScene, type SendCodeOptions } from '@/kits/people/verification/sendCode';
import { registrationOptions } from './options';

/** The password from the first step, passed in memory so that it never appears in a URL. */
export const chosenPassword = untilSignOut<string>();

const everybody = [
  { id: Role.pupil, name: '学生', icon: GraduationCap },
  { id: Role.teacher, name: '教师', icon: BookOpenCheck },
  { id: Role.parent, name: '家长', icon: UsersRound },
];

/** Returns the kinds of account that can be registered in this app. */
export const accountKinds = () =>
  everybody.filter(({ id }) => useAppProfile().admits?.includes(id) ?? id !== Role.parent);

export const codeLength = 4;

/** Options for requesting a new account's verification code. */
export const codeRequest = {
  scene: CodeScene.register,
  fields: () => ({ _host: 'SVP_HOST', ...(!registrationOptions.chosen.typesCode && { len: codeLength }) }),
} satisfies Partial<SendCodeOptions>;

type NewAccount = Parameters<ReturnType<typeof useUser>['register']>[0];

/** Usernames whose registration was sent and not refused; these accounts may exist, even if no reply has arrived. */
const maybeCreated = new Set<string>();

/**
 * Registers the account. If that fails and this or an earlier attempt got no reply, the account may already exist, so this
 * tries to sign in to it. Resolves with the reply to either.
 */
export async function createAccount(account: NewAccount) {
  const { register, login } = useUser();
  const { username, password } = account;
  const mayExist = maybeCreated.has(username);
  maybeCreated.add(username);
  try {
    return await register(account);
  } catch (error) {
    // After a silent failure, don't sign in: another sign-in has begun since.
    if (!(error instanceof RequestFailure) || error.kind === 'silent') throw error;
    if (error.kind === 'transport' || mayExist) return login({ username, pwd: password }).catch(failWith(error.msg));
    maybeCreated.delete(username);
    throw error;
  }
}
