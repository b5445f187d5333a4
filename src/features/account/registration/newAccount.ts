import { BookOpenCheck, GraduationCap, UsersRound } from '@lucide/vue';
import { useProfile } from '@/core/profile';
import { RequestFailure } from '@/core/requests';
import { Role, useUser } from '@/core/session';
import { handOver } from '@/core/storage';
import { CodeScene, type SendCodeOptions } from '@/kits/people/verification/sendCode';
import { registrationOptions } from './options';

/** The password chosen first; it never stands in an address. */
export const chosenPassword = handOver<string>();

const everybody = [
  { id: Role.pupil, name: '学生', icon: GraduationCap },
  { id: Role.teacher, name: '教师', icon: BookOpenCheck },
  { id: Role.parent, name: '家长', icon: UsersRound },
];

/** Who can have an account of their own here. */
export const accountKinds = () => everybody.filter(({ id }) => useProfile().admits?.includes(id) ?? id !== Role.parent);

export const codeLength = 4;

/** How the code for a new account is asked for. */
export const codeRequest = {
  scene: CodeScene.register,
  fields: () => ({ _host: 'SVP_HOST', ...(!registrationOptions.chosen.typesCode && { len: codeLength }) }),
} satisfies Partial<SendCodeOptions>;

type NewAccount = Parameters<ReturnType<typeof useUser>['register']>[0];

/** Accounts whose registration was never answered: they may be there all the same. */
const unanswered = new Set<string>();

/** Registers, or signs in to what an earlier try has already registered. */
export async function createAccount(account: NewAccount) {
  const { register, login } = useUser();
  const { username, password } = account;
  try {
    await register(account);
  } catch (error) {
    if (error instanceof RequestFailure && error.kind === 'transport') unanswered.add(username);
    const isThere = unanswered.has(username) && await login({ username, pwd: password }).then(() => true, () => false);
    if (!isThere) throw error;
  }
}
