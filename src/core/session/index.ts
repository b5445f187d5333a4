export { useUser } from './user';
export * from './account';
export { sessions, trustHost } from './sessions';
export type * from './records';
export { declineActivation, loadClassroomAccount, needActivate } from './classroomAccount';
