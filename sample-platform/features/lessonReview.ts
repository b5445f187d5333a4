/*
 * Answers the requests made when looking back at a held lesson: lists of lessons, notes, points,
 * practice results, answers to questions and titles of related work. Nearly all handlers resolve
 * `teachingID` to a lesson first, then derive their reply from that lesson's class, practice or
 * question sitting. Teacher and pupil variants of a request share helpers but differ in what they
 * filter and in how they report absence. Notes are the only state written here; the rest is
 * computed from the school's data on each call.
 */
import type { practiceRates, practicePaper } from '@/apps/zor/teachers/taughtLessons/practiceRates';
import type { givenAnswers, lessonGroups } from '@/apps/zor/teachers/taughtLessons/questionAnswers';
import type { explorations, scanTitles } from '@/apps/zor/teachers/taughtLessons/api';
import type {
  exploreAnswers,
  extension,
  heldLesson,
  lessonList,
  lessonMembers,
  performance,
  practiceResult,
  recordings,
  stuNote,
  testTitles,
  titles,
} from '@/features/school/lessonReview/api';
import { classroomRoute, schoolRoute, teacherRoute } from '../classroomRoute';
import { page } from '../page';
import { classRecords, meanRate, rateOf, recordOf, scoreOfRecord } from '../school/answers';
import { classesOf, classWith } from '../school/classes';
import { operationsIn, questionsIn, type PlanResource } from '../school/lessonPlans';
import { pointsIn, type Lesson } from '../school/lessons';
import { exercisesIn, numberIn } from '../school/papers';
import { teacherWith, titleOf } from '../school/people';
import { pupilWith } from '../school/pupils';
import type { School } from '../school/school';
import { subjects } from '../school/subjects';
import type { Call, Reply, Routes } from '../types';
import { exerciseDetail } from './questions';

/**
 * Converts the id because request parameters may arrive as text while lesson ids are compared
 * strictly as numbers.
 */
const lessonWith = (school: School, id: unknown) => school.lessons.find((lesson) => lesson.id === Number(id));
/**
 * Callers read properties of the result at once, so an unknown `teachingID` makes the handler
 * throw instead of returning an error status.
 */
const asked = ({ school, params }: Call) => lessonWith(school, params.teachingID)!;

/** Formats an exercise for a lesson plan, where options have `isRight` instead of `right`. */
function planExercise(exercise: Parameters<typeof exerciseDetail>[0]) {
  // Copies each level down to the options rather than editing them, so the detail built by
  // `exerciseDetail` keeps its own shape. Questions without an `options` key pass through as they
  // are.
  const detail = exerciseDetail(exercise);
  return {
    ...detail,
    item: detail.item.map((item) => ({
      ...item,
      question: item.question.map((question) =>
        'options' in question
          ? {
              ...question,
              options: question.options?.map(({ right, ...option }) => ({ ...option, isRight: Number(right) })),
            }
          : question,
      ),
    })),
  };
}

/**
 * Turns a plan resource into its reply form. The exercise and practice fields are spread in
 * conditionally, so their keys are absent, not undefined, on resources that have neither.
 */
export const resourceOf = ({ id, type, title, url, thumb, text, exercise, practice }: PlanResource) => ({
  contentID: id,
  type,
  title,
  url,
  thumb,
  size: 640,
  value: text,
  cache: '999',
  ...(exercise && { exerciseID: exercise.id, detail: planExercise(exercise) }),
  ...(practice && { examID: practice.paper.id }),
});

/**
 * Reads "12,15" as [12, 15]. A missing parameter becomes [NaN], which matches no record, so the
 * title routes then reply with nothing found.
 */
const splitIDs = (ids: unknown) => String(ids).split(',').map(Number);

/** Pupils' and teachers' notes on lessons, by `uid/lessonID`. */
const notesOf = (school: School) => school.feature('lessonNotes', () => ({}) as Record<string, string>);
/**
 * Shown to pupils who have saved nothing yet, and only on lessons with an even id; see
 * `getStuNote`.
 */
const firstNote = '今天的例题我都听懂了，最后一道练习做得有点慢。\n回家再做两道同类的题。';

/**
 * Shapes a lesson for both the teacher's and the pupil's list. One id serves as `teachingID` and
 * `prepareID`, so either can lead back to the same lesson.
 */
const listed = ({ id, kind, title, period, start, teacher, classID }: Lesson) => ({
  teachingID: id,
  prepareID: id,
  prepareType: kind,
  title,
  period,
  start,
  teacherName: titleOf(teacherWith(teacher)),
  className: classWith(classID)!.name,
});

/**
 * Builds two suggested videos titled after the lesson's section. It ignores the uid, which lets
 * the teacher route and the classroom route share it.
 */
const more = (_uid: number, call: Call): Reply<typeof extension> => ({
  data: {
    video: ['拓展练习', '易错点'].map((title) => ({
      type: 26,
      title: `${asked(call).section} ${title}`,
      url: '{origin}/files/lesson.mp4',
      thumb: '{origin}/files/figures/lesson.svg',
    })),
  },
});

export const routes: Routes = {
  'teachingV3/review/record': teacherRoute((_uid, { school, params }): Reply<typeof lessonList> => {
    // Holds the class's lessons of all subjects. The subject list is built from this, while the
    // subject filter is applied only to the records, so choosing one subject doesn't shrink the
    // teacher's list of choices.
    const held = school.lessons.filter(({ classID }) => classID === Number(params.classID));
    return {
      data: {
        ...(Number(params.subjectInt) && {
          subjectList: [...new Set(held.map(({ subject }) => subject))].map((subjectID) => ({
            subjectID,
            subject: subjects[subjectID],
          })),
        }),
        record: page(
          held.filter(({ subject }) => !params.subjectID || subject === Number(params.subjectID)),
          params,
        ).map(listed),
      },
    };
  }),
  'teachingV3/review/getNote': teacherRoute(
    (uid, call): Reply<typeof stuNote> => ({ data: { note: notesOf(call.school)[`${uid}/${asked(call).id}`] ?? '' } }),
  ),
  'teachingV3/review/submitNote': teacherRoute((uid, call) => {
    // The key combines uid and lesson, so people keep separate notes on one lesson. A missing note
    // is stored as an empty string and overwrites what was there.
    notesOf(call.school)[`${uid}/${asked(call).id}`] = String(call.params.note ?? '');
    return {};
  }),
  'teachingV3/review/getPerformance': teacherRoute((_uid, call): Reply<typeof performance> => {
    // The two counts are fixed; only the scores depend on the lesson and its pupils.
    const lesson = asked(call);
    return {
      data: {
        interactionCount: 3,
        explorationCount: 1,
        userScore: classWith(lesson.classID)!.pupils.map((uid) => ({
          uid,
          score: pointsIn(lesson, pupilWith(uid)!).total,
        })),
      },
    };
  }),
  'teachingV3/review/getExpendWeike': teacherRoute(more),
  'teachingV3/review/reviewExplore': teacherRoute((_uid, call): Reply<typeof explorations> => {
    // Each exercise of the question sitting gets the same `answerCount`, the number of class
    // records, since records are counted per sitting and not per exercise.
    const sitting = questionsIn(asked(call));
    // The parameter may come under its array-style name or the plain one; the array-style name
    // wins when both are present.
    const prepareItemID = Number(call.params['prepareItemID[]'] ?? call.params.prepareItemID);
    return {
      data: {
        explores: exercisesIn(sitting.paper).map(({ id }) => ({
          answerMode: 1,
          prepareItemID,
          exerciseID: id,
          answerCount: classRecords(call.school, sitting).length,
        })),
      },
    };
  }),

  'teachingV3/review/stuRecord': classroomRoute((uid, { school, params }): Reply<typeof lessonList> => {
    // The requested class must also be one of the user's own classes. Asking for another class
    // therefore gives an empty list, not an error.
    const classIDs = classesOf(uid).map(({ id }) => id);
    const held = school.lessons.filter(
      ({ classID, subject }) =>
        classIDs.includes(classID) &&
        classID === Number(params.classID) &&
        (!params.subjectID || subject === Number(params.subjectID)),
    );
    // Built after the subject filter, unlike in the teacher's list: with a `subjectID` given, it
    // holds that subject at most.
    const taught = [...new Set(held.map(({ subject }) => subject))];
    return {
      data: {
        ...(Number(params.subjectInt) && {
          subjectList: taught.map((subjectID) => ({ subjectID, subject: subjects[subjectID] })),
        }),
        record: page(held, params).map(listed),
      },
    };
  }),
  'teachingV3/review/review': schoolRoute((_uid, call): Reply<typeof heldLesson> => {
    const lesson = asked(call);
    const { name, pupils } = classWith(lesson.classID)!;
    const { start, end } = lesson;
    // Attendance is derived from the lesson id so that it stays the same between calls: a class of
    // 40 in lesson 5 shows 40 - 5 % 3 = 38 present.
    return {
      data: {
        start,
        end,
        classID: lesson.classID,
        teacherName: titleOf(teacherWith(lesson.teacher)),
        className: name,
        studentInClass: pupils.length - (lesson.id % 3),
        operations: operationsIn(call.school, lesson),
      },
    };
  }),
  'teachingV3/class/getAllStudent': schoolRoute(
    (_uid, call): Reply<typeof lessonMembers> => ({
      data: {
        members: classWith(asked(call).classID)!.pupils.map((uid) => ({
          uid,
          uname: pupilWith(uid)!.name,
          portrait: pupilWith(uid)!.portrait,
        })),
      },
    }),
  ),
  'teachingV3/class/getGroup': teacherRoute(
    (_uid, call): Reply<typeof lessonGroups> => ({
      data: { groups: classWith(asked(call).classID)!.groups.map(({ id, name }) => ({ id, title: name })) },
    }),
  ),
  'teachingV3/classStat/getRate': teacherRoute(
    (_uid, call): Reply<typeof practiceRates> & Reply<typeof practicePaper> => {
      const { practice } = asked(call);
      // A lesson without a practice gets a reply with no `data` at all, whereas `examResult`
      // answers the same case with an empty list.
      if (!practice) return {};
      const records = classRecords(call.school, practice);
      // Pools the answers of all records so that each item can pick out its own by item id. The
      // number of records is passed to `meanRate` separately from those answers.
      const answers = records.flatMap((record) => record.answers);
      // Gives one rate per item, not per exercise. An exercise with three items yields three
      // entries with the same `exerNo` and `subNo` "1", "2" and "3"; a single item gets an empty
      // `subNo`.
      return {
        data: {
          rates: exercisesIn(practice.paper).flatMap(({ id, type, items }) =>
            items.map((item, part) => ({
              rate: meanRate(
                answers.filter((answer) => answer.item.id === item.id),
                item.score,
                records.length,
              ),
              exerNo: String(numberIn(practice.paper, id)),
              exerciseType: type,
              subNo: items.length > 1 ? String(part + 1) : '',
            })),
          ),
        },
      };
    },
  ),
  'teachingV3/review/getStuNote': classroomRoute((uid, call): Reply<typeof stuNote> => {
    const { id } = asked(call);
    // `??` falls back only when nothing was ever saved, so a note the pupil has emptied isn't
    // replaced by the sample. Without a saved note, lesson 4 shows the sample and lesson 5 shows
    // none.
    const note = notesOf(call.school)[`${uid}/${id}`] ?? (id % 2 ? undefined : firstNote);
    // An emptied note is falsy too, so it gets the same status 18 as a missing one. The teacher's
    // `getNote` returns an empty string instead.
    return note ? { data: { note } } : { status: 18, msg: '课堂记录不存在' };
  }),
  'teachingV3/review/submitStuNote': classroomRoute((uid, call) => {
    // Shares its store with the teacher's `submitNote`; the uid in the key keeps the two apart.
    notesOf(call.school)[`${uid}/${asked(call).id}`] = String(call.params.note ?? '');
    return {};
  }),
  'teachingV3/review/getStuPerformance': classroomRoute((_uid, call): Reply<typeof performance> => {
    const lesson = asked(call);
    return {
      data: {
        userScore: classWith(lesson.classID)!.pupils.map((uid) => ({
          uid,
          score: pointsIn(lesson, pupilWith(uid)!).total,
        })),
      },
    };
  }),
  'teachingV3/review/getStuExpendWeike': classroomRoute(more),
  'teachingV3/class/getReviewVideo': classroomRoute((_uid, call): Reply<typeof recordings> => {
    const { id, title } = asked(call);
    // Only lessons with an even id have a recording; the others return an empty list.
    return {
      data: id % 2 ? [] : [{ title, url: '{origin}/files/lesson.mp4', thumb: '{origin}/files/figures/lesson.svg' }],
    };
  }),
  'teachingV3/classStat/examResult': schoolRoute((_uid, call): Reply<typeof practiceResult> => {
    const { practice } = asked(call);
    if (!practice) return { data: [] };
    // `number` is the pupil's position in the class list counted from 1, so changing the order of
    // that list renumbers the results.
    return {
      data: {
        total: practice.paper.score,
        result: classRecords(call.school, practice).map((record) => ({
          uid: record.pupil.uid,
          uname: record.pupil.name,
          number: classWith(practice.classID)!.pupils.indexOf(record.pupil.uid) + 1,
          aeid: record.aeid,
          score: scoreOfRecord(record),
          scoreRate: rateOf(record),
        })),
      },
    };
  }),
  'teachingV3/review/reviewExploreAnswer': schoolRoute(
    (_uid, call): Reply<typeof exploreAnswers> & Reply<typeof givenAnswers> => {
      const sitting = questionsIn(asked(call));
      // The exercise must belong to the lesson's question sitting; any other id makes the reply
      // below throw.
      const exercise = exercisesIn(sitting.paper).find(({ id }) => id === Number(call.params.exerciseID))!;
      // A teacher gets the answers of the whole class.
      const records =
        call.person === 'teacher'
          ? classRecords(call.school, sitting)
          : [recordOf(call.school, sitting, Number(call.params.userID))];
      // Groups by item first, then gathers the matching answers from the chosen records, so a
      // record without an answer to an item adds no row. `tscore` has two levels: any score other
      // than 0 becomes 2, so a partly right answer looks the same as a full one.
      return {
        data: {
          items: exercise.items.map((item) => ({
            options: item.options.map(({ id }) => ({ id })),
            list: records.flatMap(({ pupil, answers }) =>
              answers
                .filter((one) => one.item.id === item.id)
                .map((answer) => ({
                  id: pupil.uid,
                  tscore: answer.score ? 2 : 0,
                  submit: 1,
                  myOptions: answer.options,
                  myAnswer: answer.texts,
                })),
            ),
          })),
        },
      };
    },
  ),
  'teachingV3/homework/getTitle': schoolRoute(
    (_uid, { school, params }): Reply<typeof titles> => ({
      data: Object.fromEntries(
        school.homework
          .filter(({ id }) => splitIDs(params.assigmentIDs).includes(id))
          .map(({ id, title }) => [id, title]),
      ),
    }),
  ),
  'tms/scanExam/getTitle': schoolRoute(
    (_uid, { school, params, person }): Reply<typeof testTitles> | Reply<typeof scanTitles> => ({
      data: {
        list: school.classTests
          .filter(({ id }) => splitIDs(params.scanExamIDs).includes(id))
          .map(({ id, sitting }) => {
            // Teachers get the test's own id, while others get the id of one pupil's attempt. That
            // `aeid` is 0 unless the record is submitted, so 0 means there is no attempt to open.
            if (person === 'teacher') return { exam: sitting.title, scanExamID: id };
            const record = recordOf(school, sitting, Number(params.uid));
            return { exam: sitting.title, aeid: record.state === 'submitted' ? record.aeid : 0 };
          }),
      },
    }),
  ),
  'tms/exam/getTitle': schoolRoute(
    (_uid, { school, params }): Reply<typeof titles> => ({
      data: Object.fromEntries(
        school.exams
          .filter(({ id }) => splitIDs(params.examinationRecordIDs).includes(id))
          .map(({ id, title }) => [id, title]),
      ),
    }),
  ),
};
