import { sameId, type ID } from '@/core/requests';
import { nextScreenData } from '@/core/storage';
import { allClasses, type ExamResults } from './api';

export interface Score {
  uid: ID;
  score: number;
}

/** Passes all scores of the opened exam subject to the report card screen, which computes the ranks within the grade from them. */
export const openedScores = nextScreenData<Score[]>();

export const scoresOf = ({ result }: ExamResults, classID: ID) =>
  classID === allClasses ? result : result.filter((one) => sameId(one.classID, classID));

/** Returns the rank: the number of higher scores plus one, so that equal scores share a rank. */
const placeIn = (scores: Score[], score: number) => scores.filter((one) => one.score > score).length + 1;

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

/** Returns the examinees with their scores and ranks, best first. */
export function placesOf(examinees: Examinee[], scores: Score[]): Examinee[] {
  const scored = examinees.map((one) => ({ ...one, score: scores.find(({ uid }) => sameId(uid, one.id))?.score }));
  const inClassOf = (one: Examinee) =>
    scored.flatMap(({ id, score, class: own }) => (score === undefined || own !== one.class ? [] : { uid: id, score }));
  return scored
    .map((one) =>
      one.score === undefined
        ? one
        : { ...one, gradePlace: placeIn(scores, one.score), classPlace: placeIn(inClassOf(one), one.score) },
    )
    .sort((one, other) => (other.score ?? -1) - (one.score ?? -1));
}
