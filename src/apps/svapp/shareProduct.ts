import { appConf } from '@/core/config/appConf';
import type { ID } from '@/core/requests';
import { useUser } from '@/core/session';
import { shareFactory } from '@/device/outside';

const practices = {
  1: '学情评估测试',
  2: '基础巩固测试',
  3: '考点强化测试',
  5: '综合测试',
  99: '章节测试',
  100: '考点查补测试',
  101: '大考复习测试',
};
export type SharedPractice = keyof typeof practices;

/** Shares a practice result with a link to its report. `rate` is in percent. */
export function shareProduct(kind: SharedPractice, value: ID, rate: number) {
  const { id, uid = '' } = useUser().info ?? {};
  const place = new URLSearchParams({ type: String(kind), value: String(value), reportid: String(id ?? uid) });
  const text = `我在SelvoQuerlo客户端完成一次${practices[kind]}，正确率${rate}%。更多精彩尽在SelvoQuerlo。 https://${appConf.academySite}/share/?${place}`;
  void shareFactory.shareText(text).catch(() => {});
}
