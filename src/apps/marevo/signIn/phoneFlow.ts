import { reactive, ref, watch, type Ref } from 'vue';
import { CodeScene } from '@/kits/people/verification/sendCode';
import { alreadyRegistered, isRegistered } from './codeSignIn';

/** The purpose for which the SMS code screen was opened. */
export const Entry = { signIn: 0, register: 1, verify: 2, weChat: 3 } as const;
export type Entry = (typeof Entry)[keyof typeof Entry];

type Goal = 'signIn' | 'register' | 'verify';

/** If the SMS request for a goal is rejected with `status`, the screen switches to `goal` and shows `text`. */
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
  /** True if the goal is already known, so that `isRegistered` need not be called. */
  let isSettled = entry !== Entry.weChat;

  watch(phone, () => {
    isSettled = entry !== Entry.weChat;
  });

  async function scene() {
    if (!isSettled) goal.value = (await isRegistered(phone.value)) ? 'signIn' : 'register';
    return CodeScene[goal.value];
  }

  /**
   * Handles a rejected SMS request. If its status means that the other goal applies, switches to that
   * goal and returns the message to show. Otherwise returns an empty string.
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
