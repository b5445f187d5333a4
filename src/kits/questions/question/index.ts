import type { Component } from 'vue';
import { useOverlays } from '@/core/overlays';
import type { ID } from '@/core/requests';

declare module '@/core/profile' {
  interface AppProfile {
    /** The route that returns a shared paper, if it isn't the default one. */
    paperRoute?: string;
    /** True if mistakes in a question are reported as free text only, without a list of problem types. */
    reportsInWords?: boolean;
  }
}

/** An exercise as it appears in lists. */
export interface ExerciseEntry {
  id: ID;
  type?: ID;
  exerNo?: ID;
}

/** Shows an exam paper that a teacher shared, as an answer card that opens each exercise on a tap. */
export const openResourceExam = ({ id, title = '试卷详情', corner }: { id: ID; title?: string; corner?: Component }) =>
  useOverlays().open(() => import('./ExamViewer.vue'), { id, title, corner });

type ExerciseOptions = { isHideAnswer?: boolean; corner?: Component } & (
  | { id: ID }
  /** A list to swipe through, from `index` on. */
  | { exercise: ExerciseEntry[]; index?: number; title: string }
);

/** Shows one exercise or a list of them, with answers and help unless these are hidden. */
export const openResourceExercise = (options: ExerciseOptions) =>
  useOverlays().open(
    () => import('./ExerciseViewer.vue'),
    'id' in options ? { exercise: [options], title: '查看试题', isSingle: true, isHideAnswer: options.isHideAnswer, corner: options.corner } : options,
  );
