import type { Feature } from '@/core/navigation';
import { Role, useUser, type AccountInfo } from '@/core/session';

export const identities: Record<Role, string> = { [Role.pupil]: '学生', [Role.teacher]: '老师', [Role.parent]: '家长' };

export const roleOf = () => useUser().info?.utype ?? Role.pupil;

/** Returns an account's classroom id, which the school's server and the push server use. Defaults to the signed-in account. */
export const idAtSchool = ({ id, uid }: Pick<AccountInfo, 'id' | 'uid'> = useUser().info ?? {}) => id ?? uid;

/** Restricts a feature to the given roles. The states in `shared` stay open to all roles. */
const onlyFor = <F extends Feature>(roles: Role[], feature: F, shared: (keyof F['states'])[] = []): F => ({
  ...feature,
  admits: (state: string) => !useUser().info || roles.includes(roleOf()) || shared.includes(state),
});

/** Restricts a feature to pupils and parents. */
export const forFamilies = <F extends Feature>(feature: F, shared?: (keyof F['states'])[]) =>
  onlyFor([Role.pupil, Role.parent], feature, shared);

export const forTeachers = <F extends Feature>(feature: F, shared?: (keyof F['states'])[]) =>
  onlyFor([Role.teacher], feature, shared);
