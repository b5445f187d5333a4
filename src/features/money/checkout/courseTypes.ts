import type { CourseName } from './products';

/** The academy's courses, by the `type` parameter in URLs. */
const types: Record<string, CourseName> = { 1: 'mathClearance', 2: 'syncCourse' };

export const courseOfType = (type?: string) => types[type ?? ''] ?? 'scoreCourse';
