/*
 * Answers the routes for a pupil's book of wrong questions: the list, one question in detail, and
 * saving why it went wrong. The routes meet in `wrongsOf`, which takes the exercises of the
 * pupil's grade and subject and splits them by whether a reason is stored. They share that stored
 * map, so saving a reason moves a question from the open list to the reviewed one.
 */
import type { wrongExercises } from '@/features/academy/wrongBook/api';
import type { wrongDetail } from '@/features/academy/wrongBook/detail';
import type { wrongCounts } from '@/features/account/me/counts';
import { exercisesFor, exerciseWith, type Exercise } from '../school/exercises';
import { learningOf } from '../school/learning';
import { runFor, similarTo, situationOf } from '../school/practice';
import type { School } from '../school/school';
import { subjects, type SubjectID } from '../school/subjects';
import { at } from '../school/time';
import { causes } from '../school/wrongQuestions';
import type { Reply, Routes } from '../types';
import { practised } from './practice';
import { favoriteQuestions } from './results';

const mathematics = 2;

/** Returns a pupil's wrong questions in the academy's courses. The first three start out reviewed. */
export function wrongsOf(school: School, pupil: number, subject: SubjectID = mathematics) {
  const child = school.children.find(({ uid }) => uid === pupil);
  const hasBegun = learningOf(school.learning, pupil).evaluations.length > 0;
  const all = child && hasBegun ? exercisesFor(child.gradeID, subject) : [];
  // Kept per pupil and subject. With exercises 11, 12, 13 and 14 the map starts as 11 to [1], 12
  // to [2] and 13 to [3], so 14 is the first open one. Callers get the map itself, and
  // `selvo/study/submitAnalysis` writes to it.
  const reasons = school.feature(
    `academyWrongs-${pupil}-${subject}`,
    () => new Map(all.slice(0, 3).map(({ id }, index) => [id, [index + 1]])),
  );
  return {
    all,
    reasons,
    open: all.filter(({ id }) => !reasons.has(id)),
    reviewed: all.filter(({ id }) => reasons.has(id)),
  };
}

/** Returns an exercise with a wrong answer filled in: a wrong option, or "不会做" for written questions. */
const withAnswer = (id: number) => {
  const { item, ...exercise } = practised(id);
  // A question with options is answered with an array that holds the id of the first option whose
  // `right` is '0', or with an empty array if there is no such option.
  return {
    ...exercise,
    item: item.map((one) => ({
      ...one,
      myscore: 0,
      ...(one.question.some(({ type }) => type === 3) && { self: 0 }),
      question: one.question.map((question) => ({
        ...question,
        myAnswer:
          'options' in question
            ? question.options
                .filter(({ right }) => right === '0')
                .slice(0, 1)
                .map((option) => option.id)
            : '不会做',
      })),
    })),
  };
};

export const routes: Routes = {
  'selvo/study/wrong': {
    for: 'pupil',
    answer({ school, asker, params }): Reply<typeof wrongExercises> & Reply<typeof wrongCounts> {
      // An omitted `subjectID` has to stay undefined so that the default subject applies;
      // `Number(undefined)` would pass NaN instead.
      const { open, reviewed } = wrongsOf(school, asker, params.subjectID && Number(params.subjectID));
      const start = Number(params.start);
      // With `start` 10 and `len` 5 the page holds entries 10 to 14, dated with offsets -11 to
      // -15, so the dates go on falling from page to page. `index` restarts on each page, which
      // leaves `from` empty for a page's fourth entry.
      return {
        data: {
          situation: params.wrongInt ? { total: open.length, reviewed: reviewed.length } : undefined,
          subjects: [1, mathematics].map((id) => ({ id, title: subjects[id as SubjectID] })),
          wrong: (Number(params.reviewed) === 2 ? reviewed : open)
            .slice(start, start + Number(params.len))
            .map(({ id, text, items, point }, index) => ({
              wrongID: id,
              text: [text, items[0]?.text].filter(Boolean).join('<br>'),
              date: at(-start - index - 1, '20:10'),
              from: index % 4 === 3 ? '' : `${point} 测评`,
            })),
        },
      };
    },
  },
  'selvo/study/wrongDetail': {
    for: 'pupil',
    answer({ school, asker, params }): Reply<typeof wrongDetail> {
      const exercise: Exercise | undefined = exerciseWith(params.wrongID);
      if (!exercise) return { status: 1, msg: '没有找到这道错题' };
      const { open, reasons } = wrongsOf(school, asker, exercise.subject);
      const chosen = reasons.get(exercise.id);
      const run = runFor(school, asker, similarTo(exercise.id), exercise.point, 3);
      const set = { examID: run.aeid, aeid: run.aeid, wrongID: exercise.id };
      // `nextWrongID` follows the open list. For an exercise that is already reviewed, `findIndex`
      // gives -1, so the next one is open[0]; after the last open one the lookup is undefined and
      // the reply has an empty string.
      return {
        data: {
          ...set,
          reviewed: Number(Boolean(chosen)),
          detail: {
            ...withAnswer(exercise.id),
            coachingText: '先画图，再列式。',
            isFavorite: Number(favoriteQuestions(school).has(`${asker}-${exercise.id}`)),
          },
          analysis: {
            note: '',
            option: Object.entries(causes).map(([id, text]) => ({
              id,
              text,
              checked: Number(Boolean(chosen?.includes(Number(id)))),
            })),
          },
          reviewedExercise: situationOf(run).map(({ eid, ...entry }) => ({
            ...entry,
            id: eid,
            text: exerciseWith(eid)!.text || exerciseWith(eid)!.items[0]!.text,
          })),
          nextWrongID: open[open.findIndex(({ id }) => id === exercise.id) + 1]?.id ?? '',
        },
      };
    },
  },
  'selvo/study/submitAnalysis': {
    for: 'pupil',
    answer({ school, asker, params: { data } }) {
      const exercise = exerciseWith(data.wrongID);
      if (!exercise) return { status: 1, msg: '没有找到这道错题' };
      // `options` may be one value or an array: '2' becomes [2], and ['1', '3'] becomes [1, 3].
      // Using the exercise's own subject reaches the same map that the list of that subject reads.
      wrongsOf(school, asker, exercise.subject).reasons.set(exercise.id, [data.options].flat().map(Number));
      return {};
    },
  },
};
