/*
 * Answers requests about a printed answer sheet: whether it fits the unit and stage the pupil has
 * open, what a marked sheet contains, and the binding of a sheet named by its `aeid`. The status
 * check compares paper and unit first, then asks about the membership, and last reports whether a
 * result exists. Both binding routes go through `bindSheet` and differ only in their reply.
 */
import type { access } from '@/apps/svapp/scan/api';
import type { boundStep, markedPaper, paperCheck } from '@/apps/svapp/photoMarking/api';
import { learningOf, serviceOf } from '../school/learning';
import { bindSheet, markedSheet, printedPaper } from '../school/printedPapers';
import { isFree, unitOf } from '../school/reviewCourse';
import type { Reply, Routes } from '../types';

/**
 * Values of `curTypeID`. Any other value is treated as the unit's synthesis.
 */
const consolidation = 2;
const assessment = 1;

/** Routes for printed answer sheets that pupils photograph to hand in a course unit's tests and diagnoses. */
export const routes: Routes = {
  'selvo/task/checkStatus': {
    for: 'pupil',
    answer(call): Reply<typeof paperCheck> & Reply<typeof access> {
      const { school, asker, params } = call;
      // A request without `eid` comes from a scanned QR code, which identifies a section instead of a paper.
      if (!params.eid) return { data: { checkStatus: Number(params.value) ? 0 : 66 } };
      const found = printedPaper(call, Number(params.eid));
      const stage = Number(params.curTypeID);
      const unit = unitOf(call, Number(params.scheduleID));
      // A consolidation paper must match one of the unit's sections; in other stages the paper's
      // own unit must match. Keep this a `const`: TypeScript then knows that `found` and `unit`
      // exist after the check below.
      const fits =
        found &&
        unit &&
        (stage === consolidation
          ? unit.sections.some(({ tagID }) => tagID === found.section?.tagID)
          : found.unit?.scheduleID === unit.scheduleID);
      if (!fits) return { data: { checkStatus: 70 } };
      // Free units skip the membership check. Since it follows the fit check, a wrong paper gives
      // 70 even without a membership.
      if (!isFree(unit.scheduleID) && serviceOf(learningOf(school.learning, asker)).status !== 1)
        return { data: { checkStatus: 66 } };
      const result =
        stage === consolidation
          ? unit.sections.find(({ tagID }) => tagID === found.section?.tagID)?.diagnosis
          : stage === assessment
            ? unit.assessment
            : unit.synthesis;
      // `checkStatus` 0 doesn't mean that the stage is still open: `finishStatus` is 1 if the unit
      // already has a result for it.
      return { data: { checkStatus: 0, finishStatus: Number(Boolean(result)) } };
    },
  },

  'dsapi/exam/detail': {
    for: 'pupil',
    answer(call): Reply<typeof markedPaper> {
      const detail = markedSheet(call, call.params.aeid);
      return detail ? { data: { detail } } : { data: [] };
    },
  },

  'selvo/task/saveBinding': {
    for: 'pupil',
    answer: (call) =>
      bindSheet(call, call.params.aeid) ? { msg: '保存成功' } : { status: 1, msg: '没有找到这份答卷' },
  },

  'rvsapi/totalReview/saveBinding': {
    for: 'pupil',
    answer(call): Reply<typeof boundStep> {
      const bound = bindSheet(call, call.params.aeid);
      // The reply needs the section's `tagID`, so a sheet without a section gets the error. The
      // `status` inside `data` is separate from the outer one, which accompanies the error
      // message.
      return bound?.section
        ? { data: { status: 1, tagID: bound.section.tagID, type: bound.type } }
        : { status: 1, msg: '没有找到这份答卷' };
    },
  },
};
