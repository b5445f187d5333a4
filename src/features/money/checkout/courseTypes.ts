import type { CourseName } from './products';

/** Maps the `type` URL parameter to a course. Any other value means the score-raising course. */
const types: Record<string, CourseName> = { 1: 'mathClearance', 2: 'syncCourse' };

export const courseOfType = (type?: string) => types[type ?? ''] ?? 'scoreCourse';
