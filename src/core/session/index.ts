export { useUser } from './user';
export * from './account';
export { sessions, trustHost } from './sessions';
export type * from './records';
export { classroomAccountOf, classroomUnavailable, declineActivation, enterClassroom, loadClassroomAccount, needActivate } from './classroomAccount';
