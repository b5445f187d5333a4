import { reactive, ref, watch, type Ref } from 'vue';
import { CodeScene } from '@/kits/people/verification/sendCode';
import { alreadyRegistered, isRegistered } from './codeSignIn';

/** What the SMS-code page was opened for. */
export const Entry = { signIn: 0, register: 1, verify: 2, weChat: 3 } as const;
export type Entry = (typeof Entry)[keyof typeof Entry];

type Goal = 'signIn' | 'register' | 'verify';

/** What a refused code says about the number, and where it leads. */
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
 * What the next code is for. The platform may say that a number has no account, or
 * has one: the page then registers in place of signing in, or the other way round.
 */
export function usePhoneFlow(entry: Entry, phone: Ref<string>) {
  const goal = ref<Goal>(goalOf[entry]);
  /** The platform's own word counts for more than another question. */
  let isSettled = entry !== Entry.weChat;

  watch(phone, () => {
    isSettled = entry !== Entry.weChat;
  });

  async function scene() {
    if (!isSettled) goal.value = await isRegistered(phone.value) ? 'signIn' : 'register';
    return CodeScene[goal.value];
  }

  /** Turns to the goal that a refused code asks for, and says so; an empty text for any other refusal. */
  function follow(status?: number) {
    const turn = turns[goal.value];
    if (!turn || turn.status !== status) return '';
    isSettled = true;
    goal.value = turn.goal;
    return turn.text;
  }

  return reactive({ goal, scene, follow });
}
