/*
 * Runs micro-lesson quizzes from the shared exercise bank: hands out questions, stores what a
 * pupil chose, and reports marks, totals and history. An attempt starts as a run without answers,
 * `submit` fills it in, and the reading routes mark it afresh each time, so no score is stored.
 * They meet through the run list kept on the school and the `aeid` given out with the questions.
 * Questions are picked again from the lesson id at each step, so hand-out and marking agree only
 * while that choice is deterministic.
 */
import type { answeredQuestion, quizRecords, quizReply, quizResult } from '@/apps/zor/quiz/api';
import { exercises, exerciseWith, type Exercise } from '../school/exercises';
import { library } from '../school/microLessons';
import type { School } from '../school/school';
import { subjects, textbooks, type SubjectID } from '../school/subjects';
import type { Reply, Routes } from '../types';

/** One attempt by a pupil at a micro-lesson's quiz. */
interface Run {
  /**
   * Number of the attempt, counted from 1; later requests find the run by it.
   */
  aeid: number;
  pupil: number;
  lesson: number;
  /** The chosen options by exercise id. Absent until the quiz is handed in. */
  answers?: Record<number, number[]>;
  /**
   * Time of the latest hand-in in milliseconds, 0 until then.
   */
  submitted: number;
}

const runs = (school: School) => school.feature('lessonQuizzes', () => [] as Run[]);

const lessonWith = (school: School, id: number) => library(school).lessons.find((lesson) => lesson.id === id);
/**
 * Matches by leading digits: a book with id 12 would own lesson 12034. The first match wins, so no
 * book id may be the start of another's.
 */
const bookOf = (id: number) => textbooks.find((book) => String(id).startsWith(String(book.id)));

/** Returns a micro-lesson's quiz: up to four choice questions of its grade and subject. An empty list means that it has no quiz. */
function questionsOf(lesson: number): Exercise[] {
  const book = bookOf(lesson);
  // Exactly one item with options is required because marking and replies read only the first
  // item. Bank order is kept, so a lesson gets the same questions on each call.
  return exercises
    .filter(
      ({ gradeID, subject, items }) =>
        gradeID === book?.gradeID && subject === book.subject && items.length === 1 && items[0]!.options.length,
    )
    .slice(0, 4);
}

/**
 * The chosen set must equal the set of right options. If 1 and 3 of options 1, 2 and 3 are right,
 * [3, 1] passes while [1] and [1, 2, 3] fail. An unanswered exercise counts as an empty choice.
 */
const isRight = ({ items: [item] }: Exercise, chosen: number[] = []) =>
  item!.options.every((option) => option.isRight === chosen.includes(option.id));

/**
 * Three right of four gives an accuracy of 75. The division relies on runs being stored only for
 * lessons that have questions; 0 / 0 would give NaN.
 */
function outcomeOf({ lesson, answers = {} }: Run) {
  const marks = questionsOf(lesson).map((exercise) => isRight(exercise, answers[exercise.id]));
  const right = marks.filter(Boolean).length;
  return { marks, right, accuracy: (right / marks.length) * 100 };
}

/**
 * Packs two ids into one number: attempt 3 and exercise 42 give 300042. Exercise ids must stay
 * below 100000 for `getAnswerQuestion` to unpack them.
 */
const answerID = (aeid: number, exercise: number) => aeid * 100_000 + exercise;

/**
 * A run handed in with no choices still counts, since an empty object is truthy. A missing or zero
 * subject selects all subjects.
 */
function handedIn(school: School, pupil: number, subject: unknown) {
  return runs(school).filter(
    (run) => run.pupil === pupil && run.answers && (!subject || bookOf(run.lesson)?.subject === Number(subject)),
  );
}

export const routes: Routes = {
  'tsapi/exam/getExamByWeike': {
    for: 'account',
    answer({ school, params, asker }): Reply<typeof quizReply> {
      const lesson = Number(params.weikeID);
      const questions = questionsOf(lesson);
      if (!questions.length) return { status: 52, msg: '该微课还没有小测' };
      const aeid = runs(school).length + 1;
      // Newest runs go first, which gives the history its order. Runs are never removed, so length
      // + 1 stays unique.
      if (params.test) runs(school).unshift({ aeid, pupil: asker, lesson, submitted: 0 });
      return {
        data: {
          eid: lesson,
          aeid,
          exercise: questions.map(({ id, type, text, items: [item] }) => ({
            exerciseID: id,
            aexid: answerID(aeid, id),
            type,
            text: text || item!.text,
            question: { options: item!.options.map((option) => ({ id: option.id, text: option.text })) },
          })),
        },
      };
    },
  },
  'tsapi/exam/submit': {
    for: 'account',
    answer({ school, params: { data } }) {
      const run = runs(school).find(({ aeid }) => aeid === Number(data.aeid));
      if (!run) return { status: 1, msg: '小测不存在' };
      const given: { exerciseID: string; optionsID?: string[] }[] = data.exercise;
      // Empty strings are dropped first, as `Number('')` would turn them into option 0. The rest
      // become numbers because `isRight` compares them with numeric option ids. A second hand-in
      // replaces the first.
      run.answers = Object.fromEntries(
        given.map(({ exerciseID, optionsID = [] }) => [exerciseID, optionsID.filter(Boolean).map(Number)]),
      );
      run.submitted = Date.now();
      return {};
    },
  },
  'tsapi/exam/getAnswerExamResult': {
    for: 'account',
    answer({ school, params }): Reply<typeof quizResult> {
      const run = runs(school).find(({ aeid }) => aeid === Number(params.aeid));
      if (!run) return { status: 1, msg: '小测不存在' };
      const { marks, accuracy } = outcomeOf(run);
      // `marks` and the list below both come from `questionsOf`, so the same index means the same
      // question.
      return {
        data: {
          weikeName: lessonWith(school, run.lesson)!.title,
          endTime: run.submitted,
          accuracy,
          answerquestion: questionsOf(run.lesson).map(({ id }, index) => ({
            aqid: answerID(run.aeid, id),
            right: Number(marks[index]),
          })),
        },
      };
    },
  },
  'tsapi/exam/getAnswerQuestion': {
    for: 'account',
    answer({ school, params }): Reply<typeof answeredQuestion> {
      // Reverses `answerID`: 300042 gives attempt 3 and exercise 42.
      const [aeid, id] = [Math.floor(params.aqid / 100_000), params.aqid % 100_000];
      const run = runs(school).find((one) => one.aeid === aeid);
      const {
        type,
        text,
        items: [item],
      } = exerciseWith(id)!;
      return {
        data: {
          type,
          text: text || item!.text,
          idea: item!.idea,
          analysis: item!.analysis,
          ideaWeikeID: run?.lesson,
          question: {
            options: item!.options.map((option) => ({
              id: option.id,
              text: option.text,
              right: Number(option.isRight),
            })),
            myAnswer: run?.answers?.[id]?.join(','),
          },
        },
      };
    },
  },
  'tsapi/exam/getExamTotal': {
    for: 'account',
    answer({ school, asker, params }) {
      const outcomes = handedIn(school, asker, params.subjectID).map((run) => outcomeOf(run));
      return {
        total: {
          questionTotal: outcomes.reduce((sum, { marks }) => sum + marks.length, 0),
          practiceTotal: outcomes.length,
          isRightTotal: outcomes.reduce((sum, { right }) => sum + right, 0),
        },
      };
    },
  },
  'tsapi/exam/getExamRecord': {
    for: 'account',
    answer({ school, asker, params }): Reply<typeof quizRecords> {
      const start = Number(params.start);
      // Collected without the subject filter, so the list of subjects stays complete while the
      // records are narrowed to one.
      const learned = new Set(handedIn(school, asker, undefined).map(({ lesson }) => bookOf(lesson)!.subject));
      return {
        data: {
          list: handedIn(school, asker, params.subjectID)
            .slice(start, start + Number(params.len))
            .map((run) => {
              const { right, accuracy } = outcomeOf(run);
              return {
                aeid: run.aeid,
                weikeName: lessonWith(school, run.lesson)!.title,
                isRight: right,
                create: run.submitted,
                accuracy,
              };
            }),
          subjects: [...learned].map((id: SubjectID) => ({ id, name: subjects[id] })),
        },
      };
    },
  },
};
