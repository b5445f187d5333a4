import { dataOf, id, listOf, number, shape, text, type Clean, type ID } from '@/core/requests';
import type { QuestionRate } from '@/features/school/classReports/QuestionRates.vue';
import { getClassroom } from '@/kits/pupil';
import { QuestionType } from '@/kits/questions/question/question';

export const practicePaper = shape({ topic: listOf(shape({ exercises: listOf(shape({ id })) })) });
export const practiceRates = shape({
  rates: listOf(shape({ rate: number, exerNo: text, exerciseType: number, subNo: text })),
});

const inParts: number[] = [
  QuestionType.comprehensive,
  QuestionType.multiple,
  QuestionType.judgement,
  QuestionType.cloze,
];

/** Builds the rows of the rate list. Consecutive rows with the same `exerNo` are parts of one question, and get the same `position`. */
export function ratesOf(rates: Clean<typeof practiceRates>['rates']): QuestionRate[] {
  let position = -1;
  return rates.map(({ rate, exerNo, exerciseType, subNo }, index) => {
    if (!exerNo || exerNo !== rates[index - 1]?.exerNo) position++;
    return {
      position,
      label: `${exerNo || index + 1}${inParts.includes(exerciseType) && subNo ? `-${subNo}` : ''}`,
      rate,
    };
  });
}

/** Returns each question's score rate in a practice, and the paper's exercise ids in order. */
export async function getPracticeRates({ teachingID, examID }: { teachingID?: ID; examID?: ID }) {
  const { request } = await getClassroom();
  const [paper, given] = await Promise.all([
    request.jsonp('homework/examDetail', { _host: 'BV3_HOST', examID }),
    request.jsonp('classStat/getRate', { _host: 'BV3_HOST', teachingID, examID }),
  ]);
  return {
    exerciseIds: dataOf(practicePaper, paper).topic.flatMap(({ exercises }) =>
      exercises.map((exercise) => exercise.id),
    ),
    rates: ratesOf(dataOf(practiceRates, given).rates),
  };
}
