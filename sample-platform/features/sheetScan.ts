import type { paperItems } from '@/features/sheetScan/scanSheet';
import { classroomRoute } from '../classroomRoute';
import type { Reply, Routes } from '../types';

/** What the reader of answer cards needs beside the paper itself. */
export const routes: Routes = {
  'teachingV3/class/getExam': classroomRoute((_uid, { school, params }): Reply<typeof paperItems> => {
    const paper = [...school.sittings.values()].find((sitting) => sitting.paper.id === Number(params.examID))?.paper;
    return paper
      ? { data: { topic: paper.sections.map(({ exercises }) => ({ exercises: exercises.map(({ items }) => ({ item: items.map(({ id }) => ({ exerciseItemID: id })) })) })) } }
      : { status: 1, msg: '找不到这份试卷' };
  }),

  'dsapi/system/submitCardImage': classroomRoute(() => ({})),
};
