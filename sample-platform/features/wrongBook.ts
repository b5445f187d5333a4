/*
 * Serves a pupil's book of wrongly answered questions, which is worked out from the school's
 * records on each request. The handlers start from `wrongQuestionsOf` and combine it with the
 * review state from `reviewOf`, which holds the reviewed and removed flags and the causes. Lists
 * are filtered by period and scene, then split by review state and paged; the summaries count
 * subjects, causes and chapters with `countOf`.
 */
import type { causeRecord, situation, wrongList } from '@/features/school/wrongBook/api';
import { classroomRoute } from '../classroomRoute';
import { page } from '../page';
import { Scene } from '../school/answers';
import { subjects, textbookOf } from '../school/subjects';
import { causes, reviewOf, wrongQuestionsOf, type WrongQuestion } from '../school/wrongQuestions';
import type { Reply, Routes } from '../types';

/** Counts how often each value occurs, the most frequent first. */
function countOf<T>(values: T[]): [T, number][] {
  // A Map keeps insertion order and the sort is stable, so ties stay in order of first appearance:
  // b, a, a, c gives a 2, b 1, c 1.
  const counts = new Map<T, number>();
  for (const value of values) counts.set(value, (counts.get(value) ?? 0) + 1);
  return [...counts].sort(([, one], [, other]) => other - one);
}

/**
 * An exercise's point is matched to a section title in the textbook for its grade and subject. The
 * result is undefined if there is no such book or section.
 */
const chapterOf = ({ exercise, subject }: WrongQuestion) =>
  textbookOf(exercise.gradeID, subject)?.chapters.find(({ sections }) =>
    sections.some(({ title }) => title === exercise.point),
  )?.title;

/** Returns a filter for questions that were answered wrongly within the period and in one of the given scenes. */
const isWithin = ({ begin = 0, end = Infinity, sceneID }: Record<string, any>) => {
  // "1,2" becomes [1, 2]. Empty pieces must go before the conversion, since Number('') is 0; an
  // empty list means no scene filter.
  const scenes = String(sceneID ?? '')
    .split(',')
    .filter(Boolean)
    .map(Number);
  // Scenes other than these four share the number -1, so a request selects them together with -1.
  const sceneOf = (scene: Scene) => (scene in { 1: 1, 2: 1, 4: 1, 5: 1 } ? scene : -1);
  // One and the same source must meet all conditions. The period includes `begin` and excludes
  // `end`.
  return ({ sources }: WrongQuestion) =>
    sources.some(
      ({ record: { submitted, sitting } }) =>
        submitted! >= Number(begin) &&
        submitted! < Number(end) &&
        (!scenes.length || scenes.includes(sceneOf(sitting.scene))),
    );
};

/** Routes for the wrong-question book: subjects, lists and causes of the errors. */
export const routes: Routes = {
  'dsapi/wrong/situation': classroomRoute(
    (uid, { school }): Reply<typeof situation> => ({
      data: {
        situation: countOf(wrongQuestionsOf(school, uid).map(({ subject }) => subject)).map(([subjectID, total]) => ({
          subjectID,
          subject: subjects[subjectID],
          total,
        })),
      },
    }),
  ),

  'dsapi/wrong/list': classroomRoute((uid, { school, params }): Reply<typeof wrongList> => {
    const found = wrongQuestionsOf(school, uid, params.subjectID)
      .filter(isWithin(params))
      .map((wrong) => ({ wrong, isReview: reviewOf(school, wrong).isReviewed }));
    const reviewed = found.filter(({ isReview }) => isReview);
    const unreviewed = found.filter(({ isReview }) => !isReview);
    // `reviewed` picks the list by position: 0 all, 1 unreviewed, 2 reviewed. Both totals count
    // the whole filtered selection, not just the page.
    return {
      data: {
        unreview: unreviewed.length,
        reviewed: reviewed.length,
        list: page([found, unreviewed, reviewed][Number(params.reviewed)]!, params).map(
          ({ wrong: { id, exercise, sources }, isReview }) => ({
            wrongID: id,
            date: sources[0]!.record.submitted,
            type: exercise.type,
            diff: exercise.difficulty,
            wrongCount: sources.length,
            text: exercise.text,
            isReview: Number(isReview),
            fromAll: sources.map(({ record }) => ({ name: record.sitting.title, time: record.submitted })),
          }),
        ),
      },
    };
  }),

  'dsapi/wrong/delete': classroomRoute((uid, { school, params }) => {
    const wrong = wrongQuestionsOf(school, uid).find(({ id }) => id === Number(params.wrongID));
    // Removal is a flag on the review record. An unknown id still gets a successful reply.
    if (wrong) reviewOf(school, wrong).isRemoved = true;
    return {};
  }),

  'dsapi/wrong/analysis': classroomRoute((uid, { school, params }): Reply<typeof causeRecord> => {
    const wrong = wrongQuestionsOf(school, uid, params.subjectID);
    // The empty array drops questions without a chapter from the count.
    const chapters = countOf(wrong.flatMap((one) => chapterOf(one) ?? []));
    return {
      data: {
        type: causes,
        analysis: Object.fromEntries(countOf(wrong.flatMap((one) => reviewOf(school, one).causes))),
        sections: chapters.slice(0, 3).map(([name]) => ({ name })),
      },
    };
  }),
};
