export { asPupil, childName, pupil, requestPV, classroomEmptyText } from './pupil';
export { childOfParent, useFamily } from './family';
export { ownPupil } from './ownPupil';
export { classroomOf, classroomUnavailable, getClassroom, loadClassroomAccount, type Classroom } from './classroom';
export * from './offerCourse';
