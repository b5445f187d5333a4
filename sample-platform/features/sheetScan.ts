import { schoolRoute } from '../classroomRoute';
import type { Routes } from '../types';

/** Accepts the images that the answer card scanner uploads. */
export const routes: Routes = {
  'dsapi/system/submitCardImage': schoolRoute(() => ({})),
};
