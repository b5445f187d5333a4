import { useScreenNavigation, type GoOptions } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import type { ID } from '@/core/requests';
import { useBegin } from '@/features/academy/practice/useBegin';
import {
  coursePracticeModule,
  getStep,
  notFound,
  type NextStep,
  type SectionPage,
  type StepRequest,
  type StudyStep,
} from './api';
import { reviewCourseOptions } from './options';

/** The kinds of steps in which a section is learnt. */
export enum StepType {
  overview = 1,
  slides = 2,
  diagnosis = 4,
  synthesis = 6,
  review = 7,
  example = 8,
  lecture = 9,
  variant = 10,
  solution = 12,
}

const videoTitles: Partial<Record<number, string>> = {
  [StepType.overview]: '考情概述',
  [StepType.lecture]: '微课学习',
  [StepType.solution]: '解题微课',
};

const reportTitles: Partial<Record<number, string>> = {
  [StepType.synthesis]: '综合练习解析',
  [StepType.diagnosis]: '诊断练习报告',
  [StepType.variant]: '变式训练报告',
};
export const reportTitle = (type: number) => reportTitles[type] ?? '题例学习报告';

/** True for steps without exercises, which have no report. */
const isWithoutReport = (type: number) => type in videoTitles || type === StepType.slides || type === StepType.review;

/** True for steps whose score rate is shown in the section's report. */
export const hasScore = (type: number) => [StepType.diagnosis, StepType.example, StepType.variant].includes(type);

export const nextStepName = ({ title }: NextStep) => `${reviewCourseOptions.chosen.nextStep ?? ''}${title}`;

/** Builds the data for `VideoStepScreen`. Returns undefined if the step is not a video step. */
function videoStepOf(step: StudyStep, taskScheduleID?: ID) {
  const title = videoTitles[step.type];
  if (!title) return undefined;
  const {
    type,
    tagID,
    scheduleType,
    currentType,
    nextType,
    content: { weike, relateWeike },
  } = step;
  return {
    type,
    title: currentType.title,
    tagID,
    scheduleType,
    videoList: [...(weike ? [{ ...weike, title }] : []), ...relateWeike],
    btnName: nextType ? nextStepName(nextType) : '',
    nextType,
    taskScheduleID,
  };
}

/**
 * Returns functions that open a section's learning steps. A finished practice opens its report, and a
 * video step its videos. Other steps open only for pupils. When moving from one step to the next, pass
 * `{ replace: true }`, so that going back returns to the section.
 */
export function useSteps() {
  const { go } = useScreenNavigation();
  const begin = useBegin();
  const practice = reviewCourseOptions.chosen.practice?.use();

  /** Loads a step's content and opens it. */
  const getStudy = (request: StepRequest, how?: GoOptions) =>
    begin(getStep(request), (step) => {
      const videos = videoStepOf(step, request.taskScheduleID);
      if (videos) return go('main.summary', { data: JSON.stringify(videos) }, how);
      return practice ? practice.openStep(step, request, how) : usePrompt().showTip('暂不支持查看更多详情与练习');
    });

  /** `load` reloads the section, because an open step may have been finished since. Omit it if the status has just been loaded. */
  async function openStep(
    { type, status }: { type: number; status: number },
    request: Omit<StepRequest, 'type'>,
    { load, ...how }: GoOptions & { load?: () => Promise<SectionPage | undefined> } = {},
  ): Promise<unknown> {
    if (load && status !== 1 && !isWithoutReport(type)) {
      const isThis = (step: NextStep) => step.type === type;
      return begin(load(), (section) => {
        if (!section?.menu.length) throw notFound();
        return openStep(section.menu.find(isThis) ?? { type, status }, request, how);
      });
    }
    if (isWithoutReport(type) || status !== 1) return getStudy({ ...request, type }, how);
    const { tagID, scheduleType, taskScheduleID: scheduleID } = request;
    // `time` makes the URL unique, so that each report gets its own history entry.
    return go(
      'main.reviewDetail',
      { tagID, type, module: coursePracticeModule(), time: Date.now(), scheduleType, scheduleID },
      how,
    );
  }

  return { getStudy, openStep };
}
