/*
 * Serves a pupil's papers: listing and opening them, saving answers, scoring written ones, and
 * looking up scanned codes. Saving opens an attempt in the school's store and puts the submission
 * into it; the lists and details then read that same attempt, so a change shows up in the next
 * reply. An attempt's `waiting` set links two of the routes: while it has entries, `needToSelf` is
 * 1, and `selfAppraises` takes them out as the pupil scores the answers.
 */
import { formatDate } from '@/core/text/time';
import { answeredInTest } from '../school/academyTests';
import { exerciseWith, type Exercise } from '../school/exercises';
import { learningOf } from '../school/learning';
import {
  attempts, attemptWith, isFinished, lastAttempt, openAttempt, ownPapers, ownPaperWith, takeAnswers, testOf, type Attempt, type OwnPaper,
} from '../school/ownPapers';
import { pointsFor } from '../school/learning';
import type { Submission } from '../school/submissions';
import { chance } from '../school/time';
import type { Call, Reply, Routes } from '../types';
import { numbersOf, questionOf } from './answering';
import { exerciseDetail } from './questions';
import { answeredDetail, favoriteQuestions } from './results';

/**
 * The `sceneID` by which `scannedPapers` picks attempts; `deleteScanAnswerExam` hides an attempt
 * by changing that field.
 */
export const scannedPaper = 135;
const diagnosis = 9302;
const notBought = 66;

const hasBought = ({ school, asker }: Call) => learningOf(school.learning, asker).bought.includes('scoreCourse');

/** A paper to answer, with what was saved of it. */
function paperToAnswer({ paper }: OwnPaper, attempt?: Attempt) {
  // A finished attempt counts as none here, so the paper opens blank, with `used` 0 and no `aeid`.
  // Only an unfinished one brings its answers back.
  const begun = attempt && !isFinished(attempt) ? attempt : undefined;
  const numbers = numbersOf(paper);
  // `sent` may have empty slots, hence `one?.`. The submitted item id goes through `Number` so
  // that it matches whether it came as text or as a number.
  const savedItem = (exercise: Exercise, id: number) =>
    begun?.sent.find((one) => one?.exerciseID === exercise.id)?.items.find(({ exerciseItemID }) => Number(exerciseItemID) === id);
  return {
    id: paper.id, aeid: begun?.aeid, title: paper.title, used: begun?.record.used ?? 0,
    topic: paper.sections.map(({ title, score, exercises }) => ({
      title, score,
      exercises: exercises.map((exercise) => {
        // The number is looked up by the exercise object itself, so the map has to be built from
        // this same `paper`.
        const { item, ...question } = questionOf(exercise, numbers.get(exercise)!);
        return {
          ...question, hideExerNo: 0, contentID: exercise.id,
          item: item.map((one) => {
            const saved = savedItem(exercise, one.exerciseItemID);
            // A chosen `option` wins and is repeated for each part of the item; the texts, matched
            // by `subjectiveID`, are read only when there is no option.
            const answerTo = (id: number) => saved?.option ?? saved?.answers?.find(({ subjectiveID }) => Number(subjectiveID) === id)?.answer;
            // Attempt 12 and item 3 give `aexid` 1203. Item ids must stay below 100, or they would
            // run into those of the next attempt.
            return { ...one, aexid: saved && begun!.aeid * 100 + one.exerciseItemID, question: one.question.map((part) => ({ ...part, myAnswer: answerTo(part.id) })) };
          }),
        };
      }),
    })),
  };
}

/**
 * Passes a missing attempt through as undefined, which tells the lists that the pupil has no
 * record of the paper.
 */
const recordIn = (attempt?: Attempt) => (attempt
  ? { answerExamID: attempt.aeid, status: Number(isFinished(attempt)), needToSelf: Number(attempt.waiting.size > 0), score: scoreOf(attempt) }
  : undefined);

function scoreOf(attempt: Attempt) {
  const { scoreRate, paper } = testOf(attempt);
  return pointsFor(scoreRate, paper);
}

/**
 * Cuts one page from a list. The parameters are turned into numbers before adding, because '10' +
 * '5' as text would give '105'; offset '10' and limit '5' return places 10 to 14. An offset past
 * the end gives an empty page.
 */
const part = <T>(list: T[], { offset = 0, limit = 10 }: Call['params']) => list.slice(Number(offset), Number(offset) + Number(limit));

/**
 * Lists the asker's scanned attempts, newest first. `filter` makes a new array, so sorting it
 * doesn't reorder the one it was given.
 */
export const scannedPapers = ({ school, asker, params }: Call) => ({
  data: {
    list: part(attempts(school).filter(({ child, sceneID }) => child === asker && sceneID === scannedPaper).sort((one, other) => other.date - one.date), params)
      .map((attempt) => ({
        ...recordIn(attempt)!, examID: attempt.own.paper.id, name: attempt.own.paper.title,
        create: formatDate(attempt.date, 'yyyy-MM-dd hh:mm:ss'), used: attempt.record.used,
      })),
  },
});

/** Every other written question is scored point by point. */
const pointsOf = (id: number, score: number) => (id % 2 ? [] : ['思路正确', '过程完整', '结论正确'].map((text, index) =>
  ({ id: index + 1, text, score: index < 2 ? Math.floor(score / 3) : score - 2 * Math.floor(score / 3), selected: 0 })));

export const routes: Routes = {
  'selvo/evaluation/getExamYearList': {
    for: 'pupil',
    // Papers without a year add nothing to the list, and the set keeps each year once, in order of
    // first appearance.
    answer: () => ({ data: { list: [...new Set(ownPapers.flatMap(({ year }) => year ?? []))] } }),
  },

  'selvo/evaluation/getExamListByType': {
    for: 'pupil',
    answer(call) {
      const { school, asker, params } = call;
      // A filter that is missing or empty accepts every paper. Otherwise both sides are compared
      // as numbers, so '2023' matches 2023, and a paper without the field never matches.
      const fits = (own: unknown, wanted: unknown) => !wanted || Number(own) === Number(wanted);
      const found = ownPapers.filter(({ kind, year, areaID }) => kind === Number(params.examTypeID) && fits(year, params.year) && fits(areaID, params.areaID));
      // The statistics are computed from the paper's id instead of being stored: if `chance` gives
      // 0.5 both times, a 150-point paper shows 4800 participants and an average of 97.5.
      return {
        hasPermission: Number(hasBought(call)),
        data: {
          list: part(found, params).map(({ paper, isFree }) => ({
            id: paper.id, name: paper.title, isFree: Number(Boolean(isFree)), hasRecord: recordIn(lastAttempt(school, asker, paper.id)),
            doneTotal: 300 + Math.round(chance(paper.id) * 9000), avgScore: paper.score * (0.5 + chance(paper.id, 2) * 0.3),
          })),
        },
      };
    },
  },

  'selvo/evaluation/examDetail': {
    for: 'pupil',
    answer(call): Reply {
      const own = ownPaperWith(call.params.examID);
      if (!own) return { data: undefined };
      // The list shows paid papers to everyone and only reports `hasPermission`; opening one is
      // refused here.
      if (!own.isFree && !hasBought(call)) return { status: notBought, msg: '您还未购买课程' };
      return { data: paperToAnswer(own, lastAttempt(call.school, call.asker, own.paper.id)) };
    },
  },

  'selvo/evaluation/getScheduleExam': {
    for: 'pupil',
    answer({ school, asker }) {
      const own = ownPaperWith(diagnosis)!;
      // The attempt is opened first, so that `attemptWith` can find it by its `aeid`.
      const { aeid } = openAttempt(school, asker, own, 134);
      // `aeid` comes after the spread, so it replaces whatever `paperToAnswer` put there.
      return { data: { detail: { ...paperToAnswer(own, attemptWith(school, aeid)), aeid } } };
    },
  },

  'selvo/evaluation/createTagExam': {
    for: 'pupil',
    answer({ school, asker }) {
      const own = ownPaperWith(9303)!;
      // Opening the paper here begins no attempt; that happens when answers are first saved. The
      // id is split off because the reply carries it as `examID`, next to the data.
      const { id, ...paper } = paperToAnswer(own, lastAttempt(school, asker, own.paper.id));
      return { examID: id, data: paper };
    },
  },

  'selvo/evaluation/saveAnswerExam': {
    for: 'pupil',
    answer({ school, asker, params }) {
      const submission: Submission = JSON.parse(params.data);
      const own = ownPaperWith(submission.exam.examID);
      if (!own) return { status: 1, msg: '找不到这份试卷' };
      const attempt = openAttempt(school, asker, own, submission.sceneID);
      takeAnswers(attempt, submission);
      // `needToSelf` is read after `takeAnswers` has run, so it describes the attempt with this
      // submission included.
      return { data: { aeid: attempt.aeid, needToSelf: Number(attempt.waiting.size > 0) } };
    },
  },

  'selvo/evaluation/deleteScanAnswerExam': {
    for: 'pupil',
    answer({ school, asker, params }) {
      const list = attempts(school);
      // Both the id and the pupil must match; another pupil's attempt is reported as not existing.
      const place = list.findIndex(({ aeid, child }) => aeid === Number(params.answerExamID) && child === asker);
      if (place < 0) return { status: 1, msg: '记录不存在' };
      // The attempt stays in the store with its answers. Scene 0 merely keeps it out of
      // `scannedPapers`.
      list[place]!.sceneID = 0;
      return {};
    },
  },

  'selvo/evaluation/detail': {
    for: 'pupil',
    answer({ school, params }) {
      const found = answeredInTest(school, params.aqid);
      if (!found) return {};
      const { item, ...question } = answeredDetail(found.record, found.exercise, found.answers);
      return {
        data: {
          ...question,
          item: item.map(({ answerComment: _, ...one }) => {
            const answer = found.answers.find(({ aexid }) => aexid === one.answerExerciseID);
            // An item without options is a written one. An item with no answer is not treated as
            // written, so it gets neither `self` nor points.
            const isWritten = answer && !answer.item.options.length;
            // Only the first question of a written item carries scoring points. With an even
            // exercise id, a score of 10 splits into 3, 3 and 4, the last point taking the
            // remainder.
            return {
              ...one, tscore: undefined, self: isWritten ? answer.score : undefined,
              question: one.question.map((asked, place) => ({ ...asked, points: place || !isWritten ? [] : pointsOf(found.exercise.id, one.score) })),
            };
          }),
        },
      };
    },
  },

  'selvo/evaluation/getExercise': {
    for: 'pupil',
    answer({ params }) {
      const exercise = exerciseWith(params.eid);
      return { data: exercise && exerciseDetail(exercise) };
    },
  },

  'selvo/evaluation/selfAppraises': {
    for: 'pupil',
    answer({ school, asker, params }) {
      // The scores arrive in nested groups, which are flattened by one level.
      const scores: { aexid: string; myscore: string }[] = params.data.appraise.flat();
      for (const { aexid, myscore } of scores) {
        const attempt = attempts(school).find(({ child, record }) => child === asker && record.answers.some((one) => one.aexid === Number(aexid)));
        const answer = attempt?.record.answers.find((one) => one.aexid === Number(aexid));
        // An unknown answer ends the loop; the scores set before it remain.
        if (!answer) return { status: 1, msg: '找不到这道题的作答' };
        answer.score = Number(myscore);
        // Once the last waiting answer is removed, `needToSelf` turns 0 for this attempt.
        attempt!.waiting.delete(answer.aexid);
      }
      return {};
    },
  },

  'selvo/study/exerFavorite': {
    for: 'pupil',
    answer({ school, asker, params }) {
      const marked = favoriteQuestions(school);
      // The key joins pupil and exercise, so pupils' marks stay apart in the shared set. Any
      // action other than '1' removes the mark.
      if (params.action === '1') marked.add(`${asker}-${params.eid}`);
      else marked.delete(`${asker}-${params.eid}`);
      return {};
    },
  },

  // The codes are printed as QR codes on the course's material.
  'selvo/scan/examTraining': {
    for: 'pupil',
    answer({ school, asker, params, origin }) {
      // `decodeURI` throws on a malformed percent sequence; plain codes pass through unchanged.
      const code = decodeURI(params.code);
      if (code === 'MAREVO-LESSON') return { data: { rtype: 26, weike: { url: `${origin}/files/lesson.mp4`, title: '二次函数的图象' } } };
      if (code === 'MAREVO-COURSE') {
        return { data: { rtype: 27, course: { list: [{ weike: [{ url: `${origin}/files/lesson.mp4`, title: '第一课：认识函数' }] }] } } };
      }
      if (code !== 'MAREVO-TEST') return { status: 1, msg: '无法识别的二维码' };
      return { data: { rtype: 7, diagnosis: { examID: 9301, hasRecord: recordIn(lastAttempt(school, asker, 9301)) } } };
    },
  },
};
