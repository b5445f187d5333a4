/*
 * Answers a teacher's requests about homework and its results from the `School` object. The
 * homework list and the homework check work from `school.homework` and judge completion with
 * `unfinishedOf`. The statistics routes first resolve a `Sitting` with `sittingOf`, then turn the
 * class's answer records into scores, rates or answers grouped by item. An unknown sitting leads
 * to an empty reply, undefined `data` or an empty list, depending on the route.
 */
import type {
  classRecord,
  examDetail,
  itemRates,
  pushRecords,
  scoreDistribution,
} from '@/apps/zor/teachers/homeworkRecords/api';
import type { answerUsers } from '@/features/school/classReports/classAnswers';
import { teacherRoute } from '../classroomRoute';
import { page } from '../page';
import { classRecords, isAnswered, meanRate, rateOf, scoreOfRecord, type Sitting } from '../school/answers';
import { classesTaughtBy, classWith } from '../school/classes';
import { exerciseWith } from '../school/exercises';
import { isItemDone, ItemKind, type Homework, type HomeworkItem } from '../school/homework';
import { library } from '../school/microLessons';
import { itemsIn, numberIn, typeNames } from '../school/papers';
import { pupilWith } from '../school/pupils';
import type { School } from '../school/school';
import { subjects } from '../school/subjects';
import type { Call, Reply, Routes } from '../types';
import { exerciseDetail } from './questions';

/**
 * A pupil counts as unfinished as soon as one of the given items is not done. With items A and B,
 * a pupil who did only A is returned for `[A, B]` and `[B]` but not for `[A]`. An empty item list
 * returns nobody, because `every` is true for it. The class must exist, or the lookup throws.
 */
const unfinishedOf = (school: School, homework: Homework, items: HomeworkItem[]) =>
  classWith(homework.classID)!.pupils.filter((uid) => !items.every((item) => isItemDone(school, homework, item, uid)));

/**
 * Keeps the order of `uids`. Each uid must belong to a known pupil, since destructuring a missing
 * one throws.
 */
const people = (uids: number[]) =>
  uids.map((uid) => pupilWith(uid)!).map(({ uid, name, portrait }) => ({ uid, uname: name, portrait }));

/** Returns an item's `contentID`. A lecture gets the id of an existing micro lesson. */
function contentOf(school: School, { id, kind }: HomeworkItem) {
  // The remainder wraps a lecture's ID into the range of the library: with 5 lessons, ID 12 takes
  // the lesson at index 2. The library must hold at least one lesson.
  const { lessons } = library(school);
  return kind === ItemKind.lecture ? lessons[id % lessons.length]!.id : id;
}

/**
 * Sent when no homework has the requested ID. It carries a message and no `data`.
 */
const withdrawn = { status: 1, msg: '作业已被撤回' };

/** Finds the sitting of a paper that a class answered, as homework or in a lesson. */
export const sittingOf = (school: School, { assignmentItemID, examID }: Call['params']): Sitting | undefined =>
  assignmentItemID
    ? school.sittings.get(Number(assignmentItemID))
    : [...school.sittings.values()].find(({ paper }) => paper.id === Number(examID));

export const routes: Routes = {
  'teachingV3/homework/list': teacherRoute((_uid, { school, params }): Reply<typeof pushRecords> => {
    // The subject filter is kept out of this step, because the subject choices below are built
    // from the whole list. Homework dated in the future stays hidden, and an unknown class gives
    // an empty list.
    const classHomework = school.homework.filter(
      ({ classID, kind, given }) =>
        classWith(params.classID)?.id === classID && kind !== 'online' && given < Date.now(),
    );
    // An empty or missing `subjectID` keeps every subject.
    const matching = classHomework.filter(({ subject }) => !params.subjectID || subject === Number(params.subjectID));
    return {
      data: {
        ...(Number(params.subjectInt) && {
          subject: [...new Set(classHomework.map(({ subject }) => subject))]
            .sort()
            .map((id) => ({ subjectID: id, subject: subjects[id] })),
        }),
        list: page(matching, params).map((homework) => {
          // Pupils who did part of the homework count as unfinished, so the two totals add up to
          // the class size: 30 pupils with 4 unfinished give `finish` 26.
          const unfinish = unfinishedOf(school, homework, homework.items).length;
          return {
            id: homework.id,
            title: homework.title,
            subject: subjects[homework.subject],
            date: homework.due,
            finish: classWith(homework.classID)!.pupils.length - unfinish,
            unfinish,
          };
        }),
      },
    };
  }),

  'teachingV3/homework/check': teacherRoute((uid, { school, params }): Reply<typeof classRecord> => {
    const homework = school.homework.find(({ id }) => id === Number(params.assignmentID));
    if (!homework) return withdrawn;
    const { title, description, kind, classID, items } = homework;
    return {
      data: {
        title,
        ...(kind === 'preview' ? { descriptionPreview: description } : { description }),
        studentTotal: classWith(classID)!.pupils.length,
        situation: {
          ...(Number(params.classInt) && {
            classList: classesTaughtBy(uid)
              .filter(({ id }) => id === classID)
              .map(({ id, name }) => ({ id, name })),
          }),
          unfinish: people(unfinishedOf(school, homework, items)),
          items: items.map((item) => ({
            type: kind === 'preview' ? '1' : '2',
            assignmentItemID: item.id,
            examID: item.sitting?.paper.id ?? 0,
            resourceType: item.kind,
            title: item.title,
            size: item.size,
            url: item.url,
            thumb: item.thumb,
            contentID: contentOf(school, item),
            unfinish: people(unfinishedOf(school, homework, [item])),
          })),
        },
      },
    };
  }),

  'teachingV3/stat/examScoreDistribution': teacherRoute((_uid, { school, params }): Reply<typeof scoreDistribution> => {
    // `number` in the reply is the pupil's place in the class list, not among those who sat the
    // paper. The third pupil of the class gets "3" even if the first two have no record.
    const sitting = sittingOf(school, params);
    if (!sitting) return {};
    return {
      data: {
        score: sitting.paper.score,
        distribution: classRecords(school, sitting).map((record) => ({
          uid: record.pupil.uid,
          uname: record.pupil.name,
          number: String(classWith(sitting.classID)!.pupils.indexOf(record.pupil.uid) + 1),
          result: [{ type: 3, score: scoreOfRecord(record), scoreRate: rateOf(record), aeid: record.aeid }],
        })),
      },
    };
  }),

  'teachingV3/homework/examDetail': teacherRoute((_uid, { school, params }): Reply<typeof examDetail> => {
    // Passes `examID` alone, so the search goes by paper even if the request names an assignment
    // item. The first sitting found will do, because the reply describes just the paper's
    // structure.
    const sitting = sittingOf(school, { examID: params.examID });
    return {
      data: sitting && {
        topic: sitting.paper.sections.map(({ exercises }) => ({
          exercises: exercises.map(({ id, items }) => ({
            id,
            item: items.map((item) => ({ exerciseItemID: item.id })),
          })),
        })),
      },
    };
  }),

  'teachingV3/stat/getRate': teacherRoute((_uid, { school, params }): Reply<typeof itemRates> => {
    const sitting = sittingOf(school, params);
    const records = sitting ? classRecords(school, sitting) : [];
    // Pools the answers of the whole class, to be split by item below. `records.length` is passed
    // to `meanRate` separately, since the number of answers to an item can differ from the number
    // of pupils with a record.
    const answers = records.flatMap((record) => record.answers);
    return {
      data: sitting && {
        rates: itemsIn(sitting.paper).map(({ item }) => ({
          itemID: item.id,
          rate: meanRate(
            answers.filter((one) => one.item.id === item.id),
            item.score,
            records.length,
          ),
        })),
      },
    };
  }),

  'teachingV3/classStat/getAnswerUser': teacherRoute((_uid, { school, params }): Reply<typeof answerUsers> => {
    const sitting = sittingOf(school, params);
    return { data: { list: sitting ? people(classRecords(school, sitting).map(({ pupil }) => pupil.uid)) : [] } };
  }),

  'teachingV3/stat/getAnswers': teacherRoute((_uid, { school, params }) => {
    const sitting = sittingOf(school, params);
    const exercise = exerciseWith(params.exerciseID);
    if (!sitting || !exercise) return {};
    // Takes `item` out of the spread, because the reply sends the merged version under `items`
    // instead.
    const { item, ...detail } = exerciseDetail(exercise);
    const records = classRecords(school, sitting);
    // `first` is read only if the exercise has exactly one item. Its reference answers are then
    // joined into one string; with several items `answer` stays empty.
    const [first] = exercise.items;
    // `item` and `exercise.items` are matched by index, so both must keep the same order. Setting
    // `question` to undefined overrides the value from the spread. Pupils without a real answer to
    // an item are left out of its `list`.
    return {
      data: {
        ...detail,
        aliasname: typeNames[exercise.type],
        exerNo: numberIn(sitting.paper, exercise.id),
        answer: exercise.items.length === 1 ? first!.questions.map(({ reference }) => reference).join('<br>') : '',
        items: item.map((one, index) => ({
          ...one,
          question: undefined,
          options: exercise.items[index]!.options.map(({ id, isRight }) => ({ id, isRight: isRight ? '1' : '0' })),
          list: records.flatMap(({ pupil, answers }) =>
            answers
              .filter((answer) => answer.item.id === one.exerciseItemID && isAnswered(answer))
              .map(({ options, texts, score }) => ({
                id: pupil.uid,
                name: pupil.name,
                myOptions: options,
                myScore: score,
                myAnswer: texts,
              })),
          ),
        })),
      },
    };
  }),
};
