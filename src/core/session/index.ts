export { useUser } from './user';
export * from './account';
export { Role } from './role';
export { markSignedIn, sessions, trustHost, watchSignOut } from './sessions';
export { childRecord, classroomAccount, readAccount } from './records';
export type * from './records';
