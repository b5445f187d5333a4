import type { ID } from '@/core/requests';
import { correctReportCard, reportCard, type StudentAttempts, type StudentResult } from './reportCard';

export interface RankedStudent {
  uid: ID;
  uname: string;
  /** In the class's list; none is 0. */
  number: number;
  /** The student's answered paper. */
  aeid?: ID;
  score: number;
  /** Equal scores share one. */
  ranking: number;
}

/** How a class did in one paper. */
export interface ClassResult {
  average: number;
  /** The average score rate, in percent. */
  rate: number;
  full: number;
  /** How many students are below 60 % of the full score, then from 60, 70, 80 and 90 %. */
  bands: number[];
  /** The best first. */
  students: RankedStudent[];
}

const numbered = (students: RankedStudent[]) => students.map((student) => ({ ...student, number: student.number || 0 }));

/** Of homework, which may be answered again: the last attempt counts. */
export function resultOfAttempts(students: StudentAttempts[], full: number): ClassResult {
  const { average, averageRate, stage, result } = reportCard(students);
  return { average, rate: averageRate, full, bands: stage, students: numbered(result.list) };
}

/** Of a test or an exam, with a score for each student. The platform may know the average itself. */
export function resultOfScores(students: StudentResult[], full: number, average?: number): ClassResult {
  const { stage, result } = correctReportCard(students, full);
  const mean = average ?? result.average;
  return { average: mean, rate: full ? (mean / full) * 100 : 0, full, bands: stage, students: numbered(result.list) };
}
