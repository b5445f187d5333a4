import { reactive, ref, watch, type Ref } from 'vue';
import { CodeScene } from '@/kits/people/verification/sendCode';
import { alreadyRegistered, isRegistered } from './codeSignIn';

/** The purpose for which the SMS code screen was opened. */
export const Entry = { signIn: 0, register: 1, verify: 2, weChat: 3 } as const;
export type Entry = (typeof Entry)[keyof typeof Entry];

type Goal = 'signIn' | 'register' | 'verify';

/** For each goal: the error status of an SMS request that switches to the other goal, and the message to show. */
const turns: Partial<Record<Goal, { status: number; goal: Goal; text: string }>> = {
  signIn: { status: 11, goal: 'register', text: '手机未注册，直接验证注册' },
  register: { status: alreadyRegistered, goal: 'signIn', text: '账号已经注册' },
};

const goalOf: Record<Entry, Goal> = {
  [Entry.signIn]: 'signIn',
  [Entry.register]: 'register',
  [Entry.verify]: 'verify',
  [Entry.weChat]: 'signIn',
};

/**
 * Tracks the purpose of the next SMS code. If the platform reports that the number has no
 * account, the screen switches from signing in to registering, and vice versa.
 */
export function usePhoneFlow(entry: Entry, phone: Ref<string>) {
  const goal = ref<Goal>(goalOf[entry]);
  /** True if the goal is known without calling `isRegistered`. A goal set by a rejected SMS request is not checked again. */
  let isSettled = entry !== Entry.weChat;

  watch(phone, () => {
    isSettled = entry !== Entry.weChat;
  });

  async function scene() {
    if (!isSettled) goal.value = await isRegistered(phone.value) ? 'signIn' : 'register';
    return CodeScene[goal.value];
  }

  /**
   * Switches the goal if the rejected SMS request calls for it, and returns the
   * message to show. Returns an empty string for other errors.
   */
  function follow(status?: number) {
    const turn = turns[goal.value];
    if (!turn || turn.status !== status) return '';
    isSettled = true;
    goal.value = turn.goal;
    return turn.text;
  }

  return reactive({ goal, scene, follow });
}
