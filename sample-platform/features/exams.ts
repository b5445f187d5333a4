/*
 * Serves exam lists, exam details, progress, scores and reports, partly from fixed terms and
 * grades and partly computed from the school's sittings and records. An exam holds subjects, each
 * with a sitting that has a paper and the pupils' records; the helpers above the routes turn these
 * into the two views, one for a pupil's own result and one for a teacher's progress. Scores and
 * ranks in the pupil's view depend on a shared test of whether the record counts as marked. The
 * handlers only read the school's data, and work out states that depend on time anew at each
 * request.
 */
import { Role } from '@/core/session/role';
import type {
  examClasses,
  examInfo,
  examTotals,
  markedScores,
  examSubjects,
  answerStatus,
} from '@/features/school/exams/exam';
import type { examList, termList } from '@/features/school/exams/lists';
import type { examReport } from '@/features/school/exams/report';
import type { gradeList, subjectProgress, submitInfo } from '@/apps/zor/teachers/exams/api';
import { classroomRoute, schoolRoute, teacherRoute } from '../classroomRoute';
import { page } from '../page';
import {
  classRate,
  classRecords,
  rankOf,
  rateOf,
  recordOf,
  recordWith,
  scoreOfRecord,
  type AnswerRecord,
} from '../school/answers';
import { classesTaughtBy, classWith } from '../school/classes';
import { itemsIn } from '../school/papers';
import { pupilWith } from '../school/pupils';
import type { School } from '../school/school';
import { subjects } from '../school/subjects';
import { examsOf, type Exam, type ExamSubject } from '../school/tests';
import { at, day } from '../school/time';
import type { Reply, Routes } from '../types';
import { hasTask } from './examMarking';
import { answeredDetail, gradeOf, withChoices } from './results';

/**
 * An exam's numeric type is an index into this list, so the order must stay as it is: type 2 gives
 * '月考'. The empty first entry makes the real types start at 1.
 */
const types = ['', '周考', '月考', '单元考', '期中', '期末', '学业水平模拟考试', '升学模拟考试', '联考'];
/**
 * The numbers sent for a whole exam differ from those for one of its subjects below: 'over' is 3
 * here but 2 in phases, so the two maps can't be merged.
 */
const examStates = { prepared: 1, running: 2, over: 3 };
const phases = { before: 0, running: 1, over: 2 };

/**
 * Wraps a release status in the list form that replies use, with an entry for the parent role
 * alone. The second status stays 0 unless given; getCompareReport passes the exam's status for
 * both.
 */
const forParents = (status: number, comprehensiveStatus = 0) => [
  { userTypeID: Role.parent, status, comprehensiveStatus },
];
/**
 * Takes the raw request parameter. A missing one becomes NaN, which equals no id, so the result is
 * undefined, just as for an unknown exam.
 */
const examWith = (school: School, id: unknown) => school.exams.find((one) => one.id === Number(id));

/**
 * A record counts as marked only if the pupil submitted it, the sitting isn't flagged as unmarked
 * and its due time has passed. The last condition can turn true between two requests without any
 * change to the data.
 */
const isMarked = ({ sitting }: ExamSubject, { state }: AnswerRecord) =>
  state === 'submitted' && !sitting.isUnmarked && sitting.due < Date.now();

/** Returns a pupil's rank in the class and in the grade. The latter is made up, as if the grade had five similar classes. */
function ranksOf(school: School, record: AnswerRecord) {
  // A record without a rank counts as first. Class rank 1 gives school rank 1 * 5 - 2 = 3, and
  // class rank 3 gives 13, so the school rank never comes out better than the class rank.
  const classRanking = rankOf(school, record) ?? 1;
  return { classRanking, schoolRanking: classRanking * 5 - 2 };
}

/**
 * Builds one pupil's view of a subject. An absent pupil has both answerExamStatus and
 * stuSubmitStatus set to 1, a submitted record only the first, and a saved one neither, though it
 * still gets its aeid. The ranks, myScore and myScoreGrade are left out altogether until the
 * record is marked, which studentExaminationSubmitViewAuth relies on to withhold the score.
 */
function subjectOf(school: School, subject: ExamSubject, uid: number) {
  const record = recordOf(school, subject.sitting, uid);
  const { paper } = subject.sitting;
  const marked = isMarked(subject, record);
  return {
    id: subject.id,
    subject: subjects[subject.subject],
    title: paper.title,
    quesNumber: itemsIn(paper).length,
    score: paper.score,
    isOnline: Number(subject.isOnline),
    submitStatus: phases[subject.phase],
    answerExamStatus: Number(record.state === 'submitted' || record.state === 'absent'),
    stuSubmitStatus: Number(record.state === 'absent'),
    correctStatus: Number(marked),
    examID: paper.id,
    aeid: record.state === 'submitted' || record.state === 'saved' ? record.aeid : 0,
    ...(record.state === 'submitted' && { self: 0 }),
    ...(marked && ranksOf(school, record)),
    ...(marked && { myScore: scoreOfRecord(record), myScoreGrade: gradeOf(rateOf(record)) }),
    publicUserTypeMap: subject.released ? [Role.parent] : [],
    publicUserTypeObject: forParents(subject.released),
  };
}

/**
 * Adds up the pupil's scores over all subjects of the exam, starting from 0.
 */
const sumOf = (school: School, { subjects: all }: Exam, uid: number) =>
  all.reduce((sum, { sitting }) => sum + scoreOfRecord(recordOf(school, sitting, uid)), 0);

/**
 * The titles must match the grade text stored in exams, because getExaminationList uses this table
 * to turn requested grade ids into titles. Id 10, for example, selects exams whose grade is '高一'.
 */
const grades = [
  { id: 8, title: '八年级' },
  { id: 10, title: '高一' },
];

/**
 * Selects exams by class, not by subject: a teacher sees an exam if its class is among those the
 * teacher teaches.
 */
const taughtBy = (school: School, teacher: number) =>
  school.exams.filter(({ classID }) => classesTaughtBy(teacher).some(({ id }) => id === classID));

/** Returns an exam subject's progress, as a teacher sees it. */
function progressOf(school: School, subject: ExamSubject, teacher: number) {
  const { id, sitting, phase } = subject;
  const { paper } = sitting;
  // Unlike isMarked, this looks at the whole sitting rather than one record: the phase must be
  // over and the sitting no longer flagged as unmarked. The average is sent only then.
  const isDone = phase === 'over' && !sitting.isUnmarked;
  // The average turns a percentage into points with one decimal. A class rate of 76.5 on a paper
  // of 150 gives 76.5 * 150 / 10 = 1147.5, which rounds to 1148 and becomes 114.8.
  return {
    id,
    subject: subjects[subject.subject],
    subjectID: subject.subject,
    examID: paper.id,
    title: paper.title,
    quesNumber: itemsIn(paper).length,
    score: paper.score,
    submitNumber: classRecords(school, sitting).length,
    submitStatus: phases[phase],
    correctStatus: Number(isDone),
    hasTask: Number(hasTask(subject, teacher)),
    ...(isDone && { avg: Math.round((classRate(school, sitting) * paper.score) / 10) / 10 }),
  };
}

/** Routes for the school's exams, for parents, pupils and teachers. */
export const routes: Routes = {
  'tms/exam/getGradeList': schoolRoute((): Reply<typeof gradeList> => ({ data: { list: grades } })),

  'tms/exam/getTermList': schoolRoute(
    (): Reply<typeof termList> => ({
      systime: Date.now(),
      data: {
        isOpenTms: 1,
        list: [
          { id: 72, title: '本学期', begin: at(-110), current: 1 },
          { id: 71, title: '上学期', begin: at(-290), current: 0 },
          { id: 73, title: '下学期', begin: Date.now() + 60 * day },
        ],
      },
    }),
  ),

  'tms/exam/getExaminationList': schoolRoute((uid, { school, params, person }): Reply<typeof examList> => {
    // Status 3 asks for exams that are over, as in examStates. Any other value, or none, selects
    // all exams that aren't over yet.
    const isOver = Number(params.status) === 3;
    // Only the current term, 72, has exams; other terms give an empty list. A missing typeID or
    // gradeID lets every exam through its filter. The gradeID may hold several ids separated by
    // commas, so '8,10' keeps exams of both grades.
    const list =
      Number(params.termID) !== 72
        ? []
        : (person === 'teacher' ? taughtBy(school, uid) : examsOf(school, uid))
            .filter(
              ({ state, type }) => (state === 'over') === isOver && (!params.typeID || type === Number(params.typeID)),
            )
            .filter(
              ({ grade }) =>
                !params.gradeID ||
                grades.some(
                  ({ id, title }) => title === grade && String(params.gradeID).split(',').includes(String(id)),
                ),
            );
    // The total counts the whole filtered list, before page cuts out the requested part, so that a
    // client can tell how many exams there are beyond this page.
    return {
      data: {
        total: list.length,
        examinationList: page(list, params).map(({ id, title, type, grade, begin, end, subjects: own }) => ({
          id,
          title,
          grade,
          type: types[type],
          begin,
          ...(isOver && { realStart: begin, realEnd: end }),
          subjectList: own.map(({ subject }) => ({ title: subjects[subject] })),
        })),
      },
    };
  }),

  'tms/exam/getExaminationInfo': schoolRoute((_uid, { school, params }): Reply<typeof examInfo> => {
    const exam = examWith(school, params.examinationID);
    if (!exam) return {};
    const { state, title, type, grade, begin, end } = exam;
    return {
      data: {
        status: examStates[state],
        title,
        type: types[type],
        grade,
        begin,
        ...(state === 'over' && { realStart: begin, realEnd: end }),
      },
    };
  }),

  'tms/exam/getExamineeClassList': schoolRoute((_uid, { school, params }): Reply<typeof examClasses> => {
    const exam = examWith(school, params.examinationID);
    // Stays undefined for an unknown exam, and classList with it, rather than becoming an empty
    // list.
    const own = exam && classWith(exam.classID);
    return { data: { classList: own && [{ title: own.name, total: own.pupils.length }] } };
  }),

  'tms/exam/getExaminationRecordList': schoolRoute(
    (uid, { school, params, person }): Reply<typeof examSubjects> | Reply<typeof subjectProgress> => {
      // One route serves two reply shapes. A teacher gets the progress of each subject, with uid
      // used to look for marking tasks; anyone else gets the view built from the record of that
      // uid.
      const all = examWith(school, params.examinationID)?.subjects;
      return person === 'teacher'
        ? { data: { recordList: all?.map((subject) => progressOf(school, subject, uid)) } }
        : { data: { recordList: all?.map((subject) => subjectOf(school, subject, uid)) } };
    },
  ),

  'tms/exam/getSubmitInfo': teacherRoute((_uid, { school, params }): Reply<typeof submitInfo> => {
    const sitting = school.sittings.get(Number(params.examinationRecordID));
    // The `sitting &&` guard makes an unknown sitting and a sitting without a class end in the
    // same empty reply below.
    const own = sitting && classWith(sitting.classID);
    return !own
      ? {}
      : {
          data: {
            classUserList: [
              {
                title: own.name,
                userList: own.pupils
                  .map((uid) => recordOf(school, sitting, uid))
                  .map(({ pupil, state }) => ({ uname: pupil.name, AlreadySubmit: Number(state === 'submitted') })),
              },
            ],
          },
        };
  }),

  'tms/exam/studentExaminationSubmitViewAuth': classroomRoute((uid, { school, params }): Reply<typeof markedScores> => {
    // The parameter may list several subjects: '12,15' becomes [12, 15]. Ids that match no subject
    // drop out, and the reply follows the order of the exams, not that of the request.
    const ids = String(params.examinationRecordID).split(',').map(Number);
    const asked = school.exams
      .flatMap((exam) => exam.subjects)
      .filter(({ id }) => ids.includes(id))
      .map((subject) => subjectOf(school, subject, uid));
    return {
      data: {
        list: asked.map(({ id, correctStatus, myScore }) => ({
          examinationRecordID: id,
          correctStatus,
          score: myScore,
        })),
      },
    };
  }),

  'evaluation/evaluate/getStudentSubjectScoreList': classroomRoute((_uid, { school, params }) =>
    examWith(school, params.examinationID)?.released ? { data: {} } : { status: 415, msg: '成绩未公布' },
  ),

  'evaluation/evaluate/getCompareReport': classroomRoute((uid, { school, params }): Reply<typeof examTotals> => {
    const exam = examWith(school, params.examinationID)!;
    // The full score is the sum over the papers, so the grade reflects total points rather than a
    // mean of the subjects' rates. With 90 of 120 and 100 of 150 points, gradeOf gets 190 / 270 *
    // 100, or about 70.4.
    const full = exam.subjects.reduce((sum, { sitting }) => sum + sitting.paper.score, 0);
    const score = sumOf(school, exam, uid);
    const scoreGrade = gradeOf((score / full) * 100);
    return {
      data: {
        list: [
          {
            examinationRecordID: 0,
            publicUserTypeObject: forParents(exam.released, exam.released),
            myScore: score,
            scoreGrade,
            scoreComprehensive: score * 0.975,
            scoreComprehensiveGrade: scoreGrade,
          },
        ],
      },
    };
  }),

  'teachingV3/answerExam/getAeStatus': classroomRoute(
    (_uid, { school, params }): Reply<typeof answerStatus> => ({
      data: { aeStatus: Number(recordWith(school, Number(params.aeid))?.state === 'submitted') },
    }),
  ),

  'tms/exam/getExamReport': schoolRoute((uid, { school, params }): Reply<typeof examReport> => {
    const subject = school.exams
      .flatMap((exam) => exam.subjects)
      .find(({ id }) => id === Number(params.examinationRecordID));
    if (!subject) return {};
    // A uid parameter that matches a pupil selects that pupil's report. Otherwise the report is
    // about the uid that the route passes in.
    const record = recordOf(school, subject.sitting, pupilWith(params.uid)?.uid ?? uid);
    const { paper } = subject.sitting;
    // Dividing by 1000 and rounding turns 95400 into 95. The 'sv' locale writes the time as
    // year-month-day hour:minute:second, and the first 16 characters keep it down to the minute.
    return {
      data: {
        answerExam: {
          fdUsed: Math.round(record.used / 1000),
          fdScore: scoreOfRecord(record),
          ...(record.submitted && { fdEnd: new Date(record.submitted).toLocaleString('sv').slice(0, 16) }),
        },
        ...(isMarked(subject, record) && ranksOf(school, record)),
        exam: {
          score: paper.score,
          subject: subjects[subject.subject],
          subjectName: subjects[subject.subject],
          name: paper.title,
          serieses: paper.sections.map(({ title, score, exercises }) => ({
            title,
            score,
            exercise: exercises.map((exercise) => {
              // Compares the exercise objects themselves, not their ids, so answers must refer to
              // the very objects that the paper's sections hold.
              const answers = record.answers.filter((answer) => answer.exercise === exercise);
              const detail = answeredDetail(record, exercise, answers);
              // The length check is needed because `every` is true for an empty list; without it,
              // an unanswered exercise would get a score of 0. A single answer without a score
              // also keeps myscore out.
              const isScored = answers.length > 0 && answers.every((answer) => answer.score !== undefined);
              // The spread of detail must come first, so that the score and the reshaped items
              // below replace its own. In each item, answerExerciseID is renamed to aexid, with 0
              // when there is none.
              return {
                ...detail,
                isComment: Number(detail.item.some((item) => 'answerComment' in item)),
                score: exercise.items.reduce((sum, item) => sum + item.score, 0),
                ...(isScored && { myscore: answers.reduce((sum, answer) => sum + answer.score!, 0) }),
                item: detail.item.map(withChoices).map(({ answerExerciseID, ...item }) => ({
                  ...item,
                  aexid: answerExerciseID ?? 0,
                  myscore: answers.find((answer) => answer.item.id === item.exerciseItemID)?.score,
                })),
              };
            }),
          })),
        },
      },
    };
  }),
};
