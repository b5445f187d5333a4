import { dataOf, id, listOf, maybe, number, sameId, shape, text, type Clean, type ID } from '@/core/requests';
import { hasAllRight, readMemberAnswers } from '@/features/school/classReports/memberAnswers';
import type { QuestionRate } from '@/features/school/classReports/QuestionRates.vue';
import { getClassroom } from '@/kits/pupil';

const ask = async (route: string, params: Record<string, unknown>) =>
  (await getClassroom()).request.jsonp(route, { _host: 'TMS_HOST', access: 1, ...params });

/** The `classID` that selects all examinees. */
export const allClasses = 'all';
const classOnly = (classID?: ID) => (classID === allClasses ? undefined : classID);

export const examResults = maybe(
  shape({
    examScore: number,
    classes: listOf(shape({ id, title: text, classNumber: number })),
    result: listOf(shape({ uid: id, classID: id, score: number })),
  }),
);
export type ExamResults = NonNullable<Clean<typeof examResults>>;

/** Loads all students' scores in one subject of an exam. */
export const getResults = async (examinationRecordID?: ID) =>
  dataOf(examResults, await ask('exam/getResult', { examinationRecordID }));

export const exerciseRates = shape({
  rates: listOf(shape({ itemID: id, exerciseID: id, rate: number, exerNo: text })),
});
export const examPaper = shape({
  topic: listOf(shape({ exercises: listOf(shape({ item: listOf(shape({ exerciseItemID: id })) })) })),
});

/** Returns an item's label: "3", or "3-2" for the second item of the third exercise. */
function labelOf(paper: Clean<typeof examPaper>, itemID: ID) {
  const exercises = paper.topic.flatMap((topic) => topic.exercises);
  const exercise = exercises.findIndex(({ item }) => item.some(({ exerciseItemID }) => sameId(exerciseItemID, itemID)));
  const items = exercises[exercise]?.item ?? [];
  return items.length > 1
    ? `${exercise + 1}-${items.findIndex(({ exerciseItemID }) => sameId(exerciseItemID, itemID)) + 1}`
    : String(exercise + 1);
}

/** Loads each question's score rate. For a question with several items it is the sum of the items' rates, as on the platform's website. */
export async function getRates({ id: examinationRecordID, examID, classID }: { id?: ID; examID?: ID; classID?: ID }) {
  const [found, paper] = await Promise.all([
    ask('exercise/getScoreRate', { examinationRecordID, classID: classOnly(classID) }),
    ask('exam/getExam', { examID }),
  ]);
  const exerciseIds: ID[] = [];
  const rates: QuestionRate[] = [];
  for (const { exerciseID, itemID, rate, exerNo } of dataOf(exerciseRates, found).rates) {
    if (sameId(exerciseIds.at(-1), exerciseID)) rates.at(-1)!.rate += rate;
    else
      rates.push({
        position: exerciseIds.push(exerciseID) - 1,
        label: exerNo || labelOf(dataOf(examPaper, paper), itemID),
        rate,
      });
  }
  return { exerciseIds, rates };
}

export const examineeList = shape({ list: listOf(shape({ id, name: text, class: text, examNo: text })) });

export const getExaminees = async (examinationID?: ID, classID?: ID) =>
  dataOf(examineeList, await ask('exam/getExaminationUserList', { examinationID, classID: classOnly(classID) })).list;

export async function getAnswers(
  { examinationRecordID, classID }: { examinationRecordID?: ID; classID?: ID },
  exerciseID?: ID,
) {
  const { data } = await ask('exercise/exerciseDetail', { examinationRecordID, classID, exerciseID });
  const { exercise } = (data ?? {}) as { exercise?: unknown };
  return exercise ? readMemberAnswers(exercise, hasAllRight) : undefined;
}
