import { useUser } from '@/core/session';

/** Who uses the app, by the account's `utype`. */
export const Role = { pupil: 1, teacher: 2, parent: 3 } as const;
export type Role = (typeof Role)[keyof typeof Role];

export const identities: Record<Role, string> = { [Role.pupil]: '学生', [Role.teacher]: '老师', [Role.parent]: '家长' };

export const roleOf = () => (useUser().info?.utype ?? Role.pupil) as Role;
