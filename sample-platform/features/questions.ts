import type { scannedPaper } from '@/features/school/sheetScan/scanSheet';
import { exerciseWith, type Exercise } from '../school/exercises';
import { schoolRoute } from '../classroomRoute';
import { exercisesIn } from '../school/papers';
import { paperWith } from '../school/teachingResources';
import type { Reply, Routes } from '../types';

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
  'dsapi/resource/examDetail': schoolRoute((_uid, { school, params }): Reply<typeof scannedPaper> => {
    const paper = paperWith(school, params.examID);
    if (!paper) return {};
    // The viewer of shared papers sorts its exercises by type.
    const exam = { title: paper.title, exercises: exercisesIn(paper).map(({ id, type }) => ({ id, type: String(type) })) };
    return { data: { exam } };
  }),

  'dsapi/resource/exerciseDetail': schoolRoute((_uid, { params }) => {
    const exercise = exerciseWith(params.exerciseID);
    return { data: exercise && exerciseDetail(exercise) };
  }),
};
