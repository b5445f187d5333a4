import type { scannedPaper } from '@/features/school/sheetScan/scanSheet';
import { exerciseWith, type Exercise } from '../school/exercises';
import { schoolRoute } from '../classroomRoute';
import { exercisesIn } from '../school/papers';
import { paperWith } from '../school/teachingResources';
import type { Reply, Routes } from '../types';

/** Formats an exercise with its right answers, as the platform sends it. */
export const exerciseDetail = ({ id, type, text, items }: Exercise) => ({
  id,
  type: String(type),
  text,
  item: items.map(
    ({ id: exerciseItemID, type: itemType, text: itemText, score, options, questions, idea, ideaVideo, analysis }) => ({
      exerciseItemID,
      type: String(itemType),
      text: itemText,
      score,
      idea,
      analysis,
      weike: '0',
      ...(ideaVideo && { ideaweike: '301', ideaweikeUrl: ideaVideo }),
      question: options.length
        ? [
            {
              id: exerciseItemID * 10,
              options: options.map(({ isRight, ...option }) => ({ ...option, right: isRight ? '1' : '0' })),
            },
          ]
        : questions.map(({ id: questionID, reference }) => ({ id: questionID, text: reference })),
    }),
  ),
});

/** Routes for the papers and exercises that teachers share. */
export const routes: Routes = {
  'dsapi/resource/examDetail': schoolRoute((_uid, { school, params }): Reply<typeof scannedPaper> => {
    const paper = paperWith(school, params.examID);
    if (!paper) return {};
    // A flat list is enough: the viewer of shared papers groups the exercises by type itself.
    const exam = {
      title: paper.title,
      exercises: exercisesIn(paper).map(({ id, type }) => ({ id, type: String(type) })),
    };
    return { data: { exam } };
  }),

  'dsapi/resource/exerciseDetail': schoolRoute((_uid, { params }) => {
    const exercise = exerciseWith(params.exerciseID);
    return { data: exercise && exerciseDetail(exercise) };
  }),
};
