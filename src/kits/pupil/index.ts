export { childName, pupil, requestPV, withoutClassroom } from './pupil';
export { childOfParent, useFamily } from './family';
export { ownPupil } from './ownPupil';
export { classroomOf, classroomUnavailable, enterClassroom, loadClassroomAccount, type Classroom } from './classroom';
export * from './offerCourse';
