import type { ID } from '@/core/requests';
import { correctReportCard, reportCard, type StudentAttempts, type StudentResult } from './reportCard';

export interface RankedStudent {
  uid: ID;
  uname: string;
  /** The student's number in the class list; 0 if there is none. */
  number: number;
  /** Id of the student's answered paper. */
  aeid?: ID;
  score: number;
  /** Rank in the class, from 1. Students with equal scores share a rank. */
  ranking: number;
}

/** A class's result in one paper. */
export interface ClassResult {
  average: number;
  /** The average score rate, in percent. */
  rate: number;
  full: number;
  /** Number of students in each of five score bands: 0-59, 60-69, 70-79, 80-89 and 90-100 % of the full score. */
  bands: number[];
  /** The students, sorted by score, highest first. */
  students: RankedStudent[];
}

const numbered = (students: RankedStudent[]) =>
  students.map((student) => ({ ...student, number: student.number || 0 }));

/** Builds the class result of a homework. Homework may be answered more than once; the final attempt counts. */
export function resultOfAttempts(students: StudentAttempts[], full: number): ClassResult {
  const { average, averageRate, stage, result } = reportCard(students);
  return { average, rate: averageRate, full, bands: stage, students: numbered(result.list) };
}

/** Builds the class result of a test or exam from one score per student. Pass `average` if the platform supplies it. */
export function resultOfScores(students: StudentResult[], full: number, average?: number): ClassResult {
  const { stage, result } = correctReportCard(students, full);
  const mean = average ?? result.average;
  return { average: mean, rate: full ? (mean / full) * 100 : 0, full, bands: stage, students: numbered(result.list) };
}
