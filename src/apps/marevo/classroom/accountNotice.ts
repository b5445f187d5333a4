import { CloudOff, Snowflake, UserRoundX } from '@lucide/vue';
import type { Component } from 'vue';
import type { ClassroomAccount } from '@/core/session';

export interface AccountNotice {
  icon: Component;
  title: string;
  text?: string;
}

const notServed: AccountNotice = { icon: CloudOff, title: '抱歉，暂时无法获取孩子学习数据。' };

const byStatus: Record<number, AccountNotice | undefined> = {
  0: undefined,
  3: { icon: Snowflake, title: '账号已被冻结，无法获取孩子学习数据。', text: '如有疑问，请联系学校管理员解除账号冻结' },
  5: { icon: UserRoundX, title: '账号已被注销，无法获取孩子的学习数据。', text: '如有疑问，请联系学校管理员。' },
  6: undefined,
};

/** Returns the notice that explains why a child's classroom data is unavailable, or undefined if it is available. */
export function accountNotice({ isDeprecated, status }: ClassroomAccount): AccountNotice | undefined {
  const code = Number(status ?? 0);
  return isDeprecated || !(code in byStatus) ? notServed : byStatus[code];
}
