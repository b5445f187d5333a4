import { exerciseWith, type Exercise } from '../school/exercises';
import { exercisesIn, reviewPaper } from '../school/papers';
import type { School } from '../school/school';
import type { Routes } from '../types';

const paperWith = (school: School, id: number) =>
  [reviewPaper, ...[...school.sittings.values()].map(({ paper }) => paper)].find((paper) => paper.id === id);

/** An exercise with its answers, as the platform describes it. */
export const exerciseDetail = ({ id, type, text, items }: Exercise) => ({
  id, type: String(type), text,
  item: items.map(({ id: exerciseItemID, type: itemType, text: itemText, score, options, questions, idea, ideaVideo, analysis }) => ({
    exerciseItemID, type: String(itemType), text: itemText, score, idea, analysis, weike: '0',
    ...(ideaVideo && { ideaweike: '301', ideaweikeUrl: ideaVideo }),
    question: options.length
      ? [{ id: exerciseItemID * 10, options: options.map(({ isRight, ...option }) => ({ ...option, right: isRight ? '1' : '0' })) }]
      : questions.map(({ id: questionID, reference }) => ({ id: questionID, text: reference })),
  })),
});

/** Papers and exercises that teachers share. */
export const routes: Routes = {
  'dsapi/resource/examDetail': {
    on: 'classroom', for: 'pupil',
    answer({ school, params }) {
      const paper = paperWith(school, Number(params.examID));
      return paper ? { data: { exam: { title: paper.title, exercises: exercisesIn(paper).map(({ id, type }) => ({ id, type: String(type) })) } } } : {};
    },
  },

  'dsapi/resource/exerciseDetail': {
    on: 'classroom', for: 'pupil',
    answer({ params }) {
      const exercise = exerciseWith(params.exerciseID);
      return { data: exercise && exerciseDetail(exercise) };
    },
  },
};
