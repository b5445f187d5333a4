import { BookOpenCheck, GraduationCap, UsersRound } from '@lucide/vue';
import { useAppProfile } from '@/core/profile';
import { RequestFailure } from '@/core/requests';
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

/** Usernames whose registration got no reply; these accounts may exist anyway. */
const unanswered = new Set<string>();

/**
 * Registers the account. If that fails and a reply was lost in this or an earlier attempt,
 * the account may already exist, so this tries to sign in to it. Resolves with the reply to either.
 */
export async function createAccount(account: NewAccount) {
  const { register, login } = useUser();
  const { username, password } = account;
  try {
    return await register(account);
  } catch (error) {
    if (error instanceof RequestFailure && error.kind === 'transport') unanswered.add(username);
    const reply = unanswered.has(username)
      ? await login({ username, pwd: password }).catch(() => undefined)
      : undefined;
    if (!reply) throw error;
    return reply;
  }
}
