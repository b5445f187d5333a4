import type { Component } from 'vue';
import { useOverlays } from '@/core/overlays';
import type { ID } from '@/core/requests';

declare module '@/core/profile' {
  interface AppProfile {
    /** The route that tells a shared paper, where it has another name than usual. */
    paperRoute?: string;
    /** What is wrong with a question is told in words alone, without a list of problems. */
    reportsInWords?: boolean;
  }
}

/** An exercise as lists name it. */
export interface ExerciseEntry {
  id: ID;
  type?: ID;
  exerNo?: ID;
}

/** Shows an exam paper that a teacher shared: its exercises by type, each a tap away. */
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
