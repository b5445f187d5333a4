import {
  anything,
  dataOf,
  id,
  listOf,
  maybe,
  maybeId,
  maybeNumber,
  maybeText,
  nonzeroId,
  number,
  sameId,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import { resultOfAttempts, type ClassResult } from '@/features/school/classReports/classResult';
import type { QuestionRate } from '@/features/school/classReports/QuestionRates.vue';
import { getClassroom } from '@/kits/pupil';
import { outsideLesson } from '@/kits/resources/outsideLesson';
import { ResourceKind } from '@/kits/resources/resourceKind';

const ask = async (route: string, params: Record<string, unknown>) =>
  (await getClassroom()).request.jsonp(route, { _host: 'BV3_HOST', ...params });

export const pushRecords = shape({
  subject: listOf(shape({ subjectID: id, subject: text })),
  /** The assignments. `date` is the deadline. `finish` and `unfinish` are the numbers of students who have and have not finished. */
  list: listOf(shape({ id, title: text, subject: text, date: number, finish: number, unfinish: number })),
});
export type PushRecord = Clean<typeof pushRecords>['list'][number] & {
  /** Time until the deadline, in milliseconds. */
  left: number;
};

/** Returns the homework assigned to a class or group. Without `subjectID`, also returns the subjects that have homework. */
export async function getPushRecords({
  classID,
  subjectID,
  start,
  len,
}: {
  classID: ID;
  subjectID?: ID;
  start: number;
  len: number;
}) {
  const reply = await ask('homework/list', {
    classID,
    subjectID,
    subjectInt: subjectID === undefined ? 1 : 0,
    start,
    len,
    type: 4,
  });
  const { subject, list } = dataOf(pushRecords, reply);
  const now = reply.systime ?? Date.now();
  return {
    subjects: subject.map(({ subjectID: subjectId, subject: name }) => ({ id: subjectId, name })),
    records: list.map((record): PushRecord => ({ ...record, left: record.date - now })),
  };
}

const student = shape({ uid: id, uname: text, portrait: maybeText });

export const classRecord = maybe(
  shape({
    title: text,
    /** The teacher's note on the after-class homework, as HTML. */
    description: text,
    descriptionPreview: text,
    studentTotal: number,
    situation: shape({
      classList: listOf(shape({ id, name: text })),
      unfinish: listOf(student),
      items: listOf(
        shape({
          type: text,
          assignmentItemID: id,
          examID: maybeId,
          resourceType: number,
          title: text,
          size: maybeNumber,
          url: anything,
          thumb: text,
          contentID: maybeId,
          ...outsideLesson,
          unfinish: listOf(student),
        }),
      ),
    }),
  }),
);
export type ClassRecord = NonNullable<Clean<typeof classRecord>>;
export type RecordItem = ClassRecord['situation']['items'][number];

/** Returns an assignment's status in one class. Without `classID`, returns the first class's status and the names of all classes. */
export const getClassRecord = async (assignmentID: ID | undefined, classID?: ID) =>
  dataOf(
    classRecord,
    await ask('homework/check', { assignmentID, classID, classInt: classID === undefined ? 1 : 0, resourceInfo: 1 }),
  );

export const isPaper = ({ resourceType, type }: RecordItem) =>
  resourceType === ResourceKind.paper || resourceType === 10 || type === '10';

const preview = '1';

/** Groups the items into after-class homework and preview homework, leaving out an empty group. */
export const recordGroups = ({ description, descriptionPreview, situation: { items } }: ClassRecord) =>
  [
    { title: '课后作业', note: description, items: items.filter(({ type }) => type !== preview) },
    { title: '预习作业', note: descriptionPreview, items: items.filter(({ type }) => type === preview) },
  ].filter((group) => group.items.length);

export const scoreDistribution = maybe(
  shape({
    score: number,
    distribution: listOf(
      shape({
        uid: id,
        uname: text,
        number: text,
        result: listOf(shape({ type: number, score: number, scoreRate: number, aeid: nonzeroId })),
      }),
    ),
  }),
);

export interface HomeworkItem {
  classId?: ID;
  itemId?: ID;
  examID?: ID;
}

export async function getSituation({
  classId: classID,
  itemId: assignmentItemID,
}: HomeworkItem): Promise<ClassResult | undefined> {
  const found = dataOf(scoreDistribution, await ask('stat/examScoreDistribution', { classID, assignmentItemID }));
  return found && resultOfAttempts(found.distribution, found.score);
}

export const examDetail = shape({
  topic: listOf(shape({ exercises: listOf(shape({ id, item: listOf(shape({ exerciseItemID: id })) })) })),
});
export const itemRates = maybe(shape({ rates: listOf(shape({ itemID: id, rate: number })) }));

/** Returns the paper's exercise ids and the score rate of each item. Without data there are no rates, rather than rates of 0%. */
export async function getRates({ classId: classID, itemId: assignmentItemID, examID }: HomeworkItem) {
  const [paper, given] = await Promise.all([
    ask('homework/examDetail', { examID }),
    ask('stat/getRate', { classID, assignmentItemID }),
  ]);
  const exercises = dataOf(examDetail, paper).topic.flatMap((topic) => topic.exercises);
  const found = dataOf(itemRates, given);
  return {
    exerciseIds: exercises.map((exercise) => exercise.id),
    rates: !found
      ? []
      : exercises.flatMap(({ item }, position) =>
          item.map(
            ({ exerciseItemID }, index): QuestionRate => ({
              position,
              label: item.length > 1 ? `${position + 1}-${index + 1}` : String(position + 1),
              rate: found.rates.find(({ itemID }) => sameId(itemID, exerciseItemID))?.rate ?? 0,
            }),
          ),
        ),
  };
}
