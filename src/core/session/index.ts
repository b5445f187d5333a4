export { useUser } from './user';
export * from './account';
export { SchoolStage, ServiceStatus } from './codes';
export { Role } from './role';
export { markSignedIn, sessions, trustHost, watchSignOut } from './sessions';
export { childRecord, classroomAccount, readAccount } from './records';
export type * from './records';
