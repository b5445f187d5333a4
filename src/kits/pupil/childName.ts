import type { ChildRecord } from '@/core/session';

/** What a child is called at school, else at home. */
export const childName = (child?: ChildRecord) => child?.bvinfo?.realName ?? child?.name ?? child?.bvinfo?.uname ?? '';
