import type { wrongExercises } from '@/features/academyWrongs/api';
import { exercisesFor } from '../school/exercises';
import { learningOf } from '../school/learning';
import { at } from '../school/time';
import type { Reply, Routes } from '../types';

const reviewed = 3;

export const routes: Routes = {
  'selvo/study/wrong': {
    for: 'pupil',
    answer({ school, asker, params }): Reply<typeof wrongExercises> {
      const child = school.children.find(({ uid }) => uid === asker);
      const hasBegun = learningOf(school.learning, asker).evaluations.length > 0;
      const all = child && hasBegun ? exercisesFor(child.gradeID, 2) : [];
      const chosen = Number(params.reviewed) === 2 ? all.slice(0, reviewed) : all.slice(reviewed);
      const start = Number(params.start);
      return {
        data: {
          situation: { total: Math.max(all.length - reviewed, 0), reviewed: Math.min(all.length, reviewed) },
          wrong: chosen.slice(start, start + Number(params.len)).map(({ id, text, items, point }, index) =>
            ({ wrongID: id, text: [text, items[0]?.text].filter(Boolean).join('<br>'), date: at(-start - index, '20:10'), from: index % 4 === 3 ? '' : `${point} 测评` })),
        },
      };
    },
  },
};
