import { link } from '@/core/navigation';
import { Role } from '@/core/session';
import type { NoticeOptions } from '@/features/messages/notices/options';
import { roleOf } from './roles';

const isTeacher = () => roleOf() === Role.teacher;

/** Options for the notice list. Only teachers can write notices; all roles read them. */
export const noticeTexts: NoticeOptions = {
  title: '通知',
  emptyText: () => (isTeacher() ? '点击下方按钮发布通知' : '还没有收到通知'),
  write: () => (isTeacher() ? link('main.noticeSend') : undefined),
};
