import { sameId, type ID } from '@/core/requests';
import { untilSignOut } from '@/core/storage';
import { ranksOf } from '@/features/school/classReports/reportCard';
import { allClasses, type ExamResults } from './api';

export interface Score {
  uid: ID;
  score: number;
}

/** Passes all scores of the opened exam subject to the report card screen, which computes the ranks within the grade from them. */
export const openedScores = untilSignOut<Score[]>();

export const scoresOf = ({ result }: ExamResults, classID: ID) =>
  classID === allClasses ? result : result.filter((one) => sameId(one.classID, classID));

export interface Examinee {
  id: ID;
  name: string;
  class: string;
  examNo: string;
  /** Absent if the examinee has no result. */
  score?: number;
  gradePlace?: number;
  classPlace?: number;
}

/** Returns the examinees with their scores and ranks, best first. Several schools may have thousands, so don't compare each with all others. */
export function placesOf(examinees: Examinee[], scores: Score[]): Examinee[] {
  const scoreOf = new Map(scores.map(({ uid, score }) => [String(uid), score]));
  const scored = examinees.map((one) => ({ ...one, score: scoreOf.get(String(one.id)) }));
  const gradeRanks = ranksOf(scores.map(({ score }) => score));
  const ranksIn = (name: string) =>
    ranksOf(scored.filter((one) => one.class === name).flatMap(({ score }) => score ?? []));
  const classRanks = new Map([...new Set(scored.map((one) => one.class))].map((name) => [name, ranksIn(name)]));
  return scored
    .map((one) =>
      one.score === undefined
        ? one
        : { ...one, gradePlace: gradeRanks.get(one.score), classPlace: classRanks.get(one.class)!.get(one.score) },
    )
    .sort((one, other) => (other.score ?? -1) - (one.score ?? -1));
}
