import { sameId, type ID } from '@/core/requests';
import { oneDecimal, type ExamScores, type QuestionScores } from './api';

const compared = (name: string, score: number, average?: number) => {
  if (average === undefined) return [];
  const difference = oneDecimal(score - average)!;
  return difference ? `比${name}${difference > 0 ? '高' : '低'}${Math.abs(difference)}分` : `与${name}相同`;
};

/** Describes how far the child's score is above or below the averages. */
export const comparison = ({ userScore, classScoreAvg, schoolScoreAvg }: ExamScores) =>
  userScore === undefined
    ? ''
    : [compared('班级平均', userScore, classScoreAvg), compared('年级平均', userScore, schoolScoreAvg)]
        .flat()
        .join('，');

/** Finds the exam with this `aeid` in the score trend. */
export const scoresOf = (trend: ExamScores[], aeid?: ID) =>
  trend.find((exam) => Number(aeid) > 0 && sameId(exam.aeid, aeid));

export const isBelow = ({ userScore, classScoreAvg }: QuestionScores) =>
  userScore !== undefined && classScoreAvg !== undefined && userScore < classScoreAvg;

/** Describes how many questions scored below the class average. Returns undefined if there is nothing to compare. */
export function questionsInWords(questions: QuestionScores[]) {
  const below = questions.filter(isBelow).length;
  if (below) return `${below}道题低于班级平均分`;
  const isCompared = ({ userScore, classScoreAvg }: QuestionScores) =>
    userScore !== undefined && classScoreAvg !== undefined;
  return questions.length && questions.every(isCompared) ? '每道题都不低于班级平均分' : undefined;
}
