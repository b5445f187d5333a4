import { link, type Link } from '@/core/navigation';
import type { SimilarRun } from '@/features/academy/wrongBook/detailOptions';

export const similarExercises = ({ data, index, module }: SimilarRun): Link =>
  link('main.wrongExercises', { data, index, module });
