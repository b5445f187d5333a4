export { useUser } from './user';
export * from './account';
export { Role } from './role';
export { isVisitOver, sessions, startVisit, trustHost } from './sessions';
export { childRecord, classroomAccount, readAccount } from './records';
export type * from './records';
