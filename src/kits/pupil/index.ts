export { childName } from './childName';
export { requestPV, useFamily } from './family';
export { classroomOf, classroomUnavailable, enterClassroom, loadClassroomAccount, type Classroom } from './classroom';
