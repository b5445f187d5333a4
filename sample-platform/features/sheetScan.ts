import { schoolRoute } from '../classroomRoute';
import type { Routes } from '../types';

/** What the reader of answer cards needs beside the paper itself. */
export const routes: Routes = {
  'dsapi/system/submitCardImage': schoolRoute(() => ({})),
};
