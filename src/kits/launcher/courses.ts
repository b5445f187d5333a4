export type CourseFlags = Partial<Record<'trevinCourse' | 'syncCourse' | 'mathClearance' | 'scoreCourse', number>>;

/** What a child has joined and bought, 1 or 0 for each course, and its membership. */
export interface CourseStat {
  joinStat: CourseFlags;
  buyStat: CourseFlags;
  /** `status`: 0 never held, 1 active, 2 expired; `expire` in milliseconds. */
  trevin: { status: number; expire?: number };
}

export const noCourses = (): CourseStat => ({ joinStat: {}, buyStat: {}, trevin: { status: 0 } });

/** The number of the membership among the academy's service plans. */
export const membershipService = 35;

export const isMember = ({ trevin }: CourseStat) => Number(trevin.status) > 0;
