import type { Feature } from '@/core/navigation';
import { useUser, type AccountInfo } from '@/core/session';

/** Who uses the app, by the account's `utype`. */
export const Role = { pupil: 1, teacher: 2, parent: 3 } as const;
export type Role = (typeof Role)[keyof typeof Role];

export const identities: Record<Role, string> = { [Role.pupil]: '学生', [Role.teacher]: '老师', [Role.parent]: '家长' };

export const roleOf = () => (useUser().info?.utype ?? Role.pupil) as Role;

/** The number by which the school and the push server know an account. */
export const idAtSchool = ({ id, uid }: Pick<AccountInfo, 'id' | 'uid'> = useUser().info ?? {}) => id ?? uid;

/** A feature that these roles have; `shared` names its states that everybody gets to. */
const onlyFor = <F extends Feature>(roles: Role[], feature: F, shared: (keyof F['states'])[] = []): F => ({
  ...feature,
  admits: (state: string) => !useUser().info || roles.includes(roleOf()) || shared.includes(state),
});

/** What a pupil does or looks back at, alone or with a parent. */
export const forFamilies = <F extends Feature>(feature: F, shared?: (keyof F['states'])[]) => onlyFor([Role.pupil, Role.parent], feature, shared);

export const forTeachers = <F extends Feature>(feature: F, shared?: (keyof F['states'])[]) => onlyFor([Role.teacher], feature, shared);
