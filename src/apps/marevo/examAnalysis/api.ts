import {
  dataOf,
  flag,
  id,
  listOf,
  maybeId,
  maybeNumber,
  maybeText,
  number,
  mapOf,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import type { Classroom } from '@/kits/pupil';

export const oneDecimal = (value?: number) => (value === undefined ? undefined : Math.round(value * 10) / 10);

const tms = { _host: 'TMS_HOST' } as const;

export const examStanding = shape({
  scoreDistributed: shape({
    list: listOf(
      shape({
        /** The label of the score band. */
        percentage: text,
        /** The number of pupils in this score band. */
        number,
        involveUser: flag,
      }),
    ),
  }),
  scoreTrend: listOf(
    shape({
      title: maybeText,
      startTime: number,
      /** Id of the child's answered paper; 0 if none was handed in. */
      aeid: maybeId,
      userScore: maybeNumber,
      classScoreAvg: maybeNumber,
      schoolScoreAvg: maybeNumber,
    }),
  ),
});
export type ExamStanding = Clean<typeof examStanding>;
export type ExamScores = ExamStanding['scoreTrend'][number];

/** Loads this exam's score distribution and the child's score trend over earlier exams. */
export async function getStanding({ request }: Classroom, examinationRecordID?: ID): Promise<ExamStanding> {
  const { scoreTrend, ...rest } = dataOf(
    examStanding,
    await request.jsonp('exam/getUserExaminationRecordAnalysis', { ...tms, examinationRecordID }),
  );
  return {
    ...rest,
    scoreTrend: scoreTrend.map(({ userScore, classScoreAvg, schoolScoreAvg, ...exam }) => ({
      ...exam,
      userScore: oneDecimal(userScore),
      classScoreAvg: oneDecimal(classScoreAvg),
      schoolScoreAvg: oneDecimal(schoolScoreAvg),
    })),
  };
}

export const questionScores = mapOf(
  listOf(
    shape({
      exerNo: maybeText,
      userScore: maybeNumber,
      classScoreAvg: maybeNumber,
      schoolScoreAvg: maybeNumber,
    }),
  ),
);
export type QuestionScores = Clean<typeof questionScores>[string][number] & { exerNo: string };

const cut = (value?: number) => (value === undefined ? undefined : Math.floor(value * 10) / 10);

/** Loads the child's score and the averages for each question, truncated to one decimal. */
export async function getQuestionScores({ request }: Classroom, examinationRecordID?: ID): Promise<QuestionScores[]> {
  const parts = dataOf(
    questionScores,
    await request.jsonp('exam/getUserExaminationRecordExerciseAnalysis', { ...tms, examinationRecordID }),
  );
  return Object.values(parts)
    .flat()
    .map(({ exerNo, userScore, classScoreAvg, schoolScoreAvg }, index) => ({
      exerNo: exerNo ?? String(index + 1),
      userScore: cut(userScore),
      classScoreAvg: cut(classScoreAvg),
      schoolScoreAvg: cut(schoolScoreAvg),
    }));
}

interface AnsweredExam {
  aeid?: ID;
  examinationRecordID?: ID;
}

const lostPoints = shape({ loseScore: number, totalScore: number });
export const losses = shape({
  exerTypes: listOf(shape({ type: number, loseScore: number })),
  exerDiff: shape({ simple: lostPoints, medium: lostPoints, hardest: lostPoints }),
});
export type Losses = Clean<typeof losses>;

/** Loads the marks that the child lost in an exam, by question type and by difficulty. */
export async function getLosses({ request }: Classroom, exam: AnsweredExam): Promise<Losses> {
  const {
    exerTypes,
    exerDiff: { simple, medium, hardest },
  } = dataOf(losses, await request.jsonp('exam/getAeWrongSituation', { ...tms, ...exam }));
  const rounded = <Loss extends { loseScore: number }>(loss: Loss) => ({
    ...loss,
    loseScore: oneDecimal(loss.loseScore)!,
  });
  return {
    exerTypes: exerTypes.map(rounded),
    exerDiff: { simple: rounded(simple), medium: rounded(medium), hardest: rounded(hardest) },
  };
}

export const examPoints = listOf(shape({ tagID: id, name: text, avgScoreRate: number }));

/** Loads the child's score rate for each knowledge point of the paper. */
export const getPoints = async ({ request }: Classroom, exam: AnsweredExam) =>
  dataOf(examPoints, await request.jsonp('exam/getAeTagSituation', { ...tms, ...exam })).map(
    ({ tagID, name, avgScoreRate }) => ({ tagID, name, rate: avgScoreRate }),
  );

export const wrongIDs = shape({ wrongIDs: listOf(id) });

export const getWrongIDs = async ({ request }: Classroom, aeid?: ID) =>
  dataOf(wrongIDs, await request.jsonp('exam/getAeWrongIDs', { ...tms, aeid })).wrongIDs;
