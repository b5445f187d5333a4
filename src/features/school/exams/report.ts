import {
  anything,
  dataOf,
  flag,
  listOf,
  maybe,
  maybeNumber,
  maybeText,
  nonzeroId,
  number,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import type { Classroom } from '@/kits/pupil';
import type { CardLook } from '@/kits/questions/question/cardLook';
import { sectionsOf, type CardEntry } from '@/kits/questions/question/paper';
import { readQuestion } from '@/kits/questions/question/readQuestion';

const exerciseInfo = shape({
  exerNo: maybeText,
  myscore: maybeNumber,
  score: maybeNumber,
  isComment: flag,
  item: listOf(shape({ exerNo: maybeText, aexid: nonzeroId })),
});

export const examReport = maybe(
  shape({
    answerExam: shape({
      /** Time used, in seconds. */
      fdUsed: number,
      fdScore: maybeNumber,
      /** Hand-in time, as display text. */
      fdEnd: maybeText,
    }),
    classRanking: maybeText,
    schoolRanking: maybeText,
    exam: shape({
      /** Full score of the paper. */
      score: maybeNumber,
      subject: maybeText,
      subjectName: maybeText,
      name: maybeText,
      serieses: listOf(shape({ title: text, exerNo: maybeText, score: maybeText, exercise: listOf(anything) })),
    }),
  }),
);

export type ExamReport = NonNullable<Clean<typeof examReport>>;

/** An exercise of the report. It has the fields that the answer card needs, plus the server's raw data in `record`, for `readQuestion`. */
export interface ReportExercise extends Clean<typeof exerciseInfo> {
  record: Record<string, unknown>;
}

export const getExamReport = async ({ request }: Pick<Classroom, 'request'>, examinationRecordID?: ID, uid?: ID) =>
  dataOf(
    examReport,
    await request.jsonp('exam/getExamReport', { _host: 'TMS_HOST', access: 1, examinationRecordID, uid }),
  );

/** Builds the sections of the report's answer card. Each exercise gets one entry, even if its items have their own numbers. */
export const reportSections = ({ exam }: ExamReport) =>
  sectionsOf(
    exam.serieses.map(({ exercise, ...series }) => ({
      ...series,
      exercises: exercise
        .filter(Boolean)
        .map((record): ReportExercise => ({ ...exerciseInfo(record), record: record as ReportExercise['record'] })),
    })),
    (_inSection, inPaper) => inPaper,
  );

export const questionsOf = (report: ExamReport) =>
  reportSections(report).flatMap(({ exercises }) => exercises.map(({ record }) => readQuestion(record)));

export function reportLook({ exercise }: CardEntry<ReportExercise>): CardLook | undefined {
  const { myscore, score, item } = exercise;
  if (myscore === undefined) return item.some(({ aexid }) => aexid !== undefined) ? 'waiting' : 'unanswered';
  if (myscore === score) return 'right';
  if (myscore === 0) return 'wrong';
  return myscore > 0 && myscore < (score ?? 0) ? 'half' : undefined;
}
