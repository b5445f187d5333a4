import type { Component } from 'vue';
import { useOverlays } from '@/core/overlays';
import type { ID } from '@/core/requests';

declare module '@/core/profile' {
  interface AppProfile {
    /** The API route for loading a paper that a teacher shared. Defaults to `resource/examDetail`. */
    paperRoute?: string;
    /** True if mistakes in a question are reported as free text only, without a list of problem types. */
    reportsInWords?: boolean;
    /** True if each item of a question with several items is labelled with its type, such as 【多选题】. */
    labelsItemKinds?: boolean;
    /** True if a scanned answer may consist of several images. Otherwise only a single image counts as scanned. */
    joinsScans?: boolean;
  }
}

/** An exercise as it appears in lists. */
export interface ExerciseEntry {
  id: ID;
  type?: ID;
  exerNo?: ID;
}

/** Opens a paper that a teacher shared. It is shown as a grid of question numbers, and a tap opens the question. */
export const openResourceExam = ({ id, title, corner }: { id: ID; title?: string; corner?: Component }) =>
  useOverlays().open(() => import('./ExamViewer.vue'), { id, title: title || '试卷详情', corner });

type ExerciseOptions = { isHideAnswer?: boolean; corner?: Component } & (
  | { id: ID }
  /** A list of exercises to swipe through, starting at `index`. */
  | { exercise: ExerciseEntry[]; index?: number; title: string }
);

/** Opens one exercise or a list of exercises. The reference answers and help are shown unless `isHideAnswer` is set. */
export const openResourceExercise = (options: ExerciseOptions) =>
  useOverlays().open(
    () => import('./ExerciseViewer.vue'),
    'id' in options
      ? {
          exercise: [options],
          title: '查看试题',
          isSingle: true,
          isHideAnswer: options.isHideAnswer,
          corner: options.corner,
        }
      : options,
  );
