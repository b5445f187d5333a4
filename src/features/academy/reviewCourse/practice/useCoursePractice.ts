import { useNavigation, useScreenNavigation, type GoOptions } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import type { ID } from '@/core/requests';
import { openPractice, openExercises } from '@/features/academy/practice/openPractice';
import { showFailureOrOffer } from '@/kits/pupil';
import { PracticeModule } from '@/kits/questions/practice/practiceModule';
import { masteredFrom } from '@/kits/reports/bands';
import { beginTest, coursePracticeModule, StageType, StepContent, type StepRequest, type StudyStep } from '../api';
import type { CoursePractice } from '../options';
import { StepType } from '../steps';
import { tabsCache } from '../tabsCache';
import { openedStep } from './openedStep';
import { exercisesFor, keepPoint, PointKind } from './weakPoints';

const practices = [StepType.example, StepType.diagnosis, StepType.variant, StepType.synthesis];

/** Returns the actions with which a pupil opens the review course's learning steps, unit tests and practices of weak knowledge points. */
export function useCoursePractice(): CoursePractice {
  const { go } = useNavigation();
  const { isHere } = useScreenNavigation();

  /** Waits for the exercises behind a loading indicator, then starts the practice. */
  async function begin(module: number, exercises: Promise<unknown>) {
    try {
      const data = await usePrompt().loading.toOpen(exercises);
      if (isHere()) await openPractice(module, data);
    } catch (error) {
      await showFailureOrOffer(error);
    }
  }

  async function openStep(step: StudyStep, request: StepRequest, how?: GoOptions) {
    const { type, tagID, content } = step;
    if (type === StepType.slides || type === StepType.review) {
      openedStep.value = step;
      return go('main.knowledgeReview', { data: JSON.stringify({ ...request, tagID, type }) }, how);
    }
    if (!practices.includes(type)) return undefined;
    if (content.type === StepContent.exercises)
      return openPractice(
        coursePracticeModule(),
        { ...step, taskScheduleID: step.taskScheduleID ?? request.taskScheduleID },
        how,
      );
    if (type === StepType.example && content.type !== StepContent.answers) return undefined;
    if (type === StepType.example && content.exercise) return openExercises(coursePracticeModule(), step, { type });
    const { scheduleType, taskScheduleID: scheduleID } = request;
    return go(
      'main.reviewDetail',
      { tagID, type, module: coursePracticeModule(), time: Date.now(), scheduleType, scheduleID },
      how,
    );
  }

  /** Starts the practice of a weak knowledge point. If `aeid` is given, opens that earlier practice's report instead. */
  function openWeak(kind: PointKind, id: ID | undefined, aeid?: ID) {
    keepPoint(kind, id);
    return aeid === undefined
      ? begin(kind, exercisesFor(kind, id))
      : go('main.strengthenReport', { aeid, module: kind });
  }

  return {
    openStep,
    startTest(scheduleID, type) {
      tabsCache().task.scheduleID = scheduleID;
      return begin(
        type === StageType.assessment ? PracticeModule.unitAssessment : PracticeModule.unitTest,
        beginTest(scheduleID, type).then((content) => ({ ...(content as object), taskScheduleID: scheduleID })),
      );
    },
    openPoint: ({ reviewRecordID, scoreRate, aeid }) =>
      openWeak(PointKind.section, reviewRecordID, scoreRate ? aeid : undefined),
    openWeakness: ({ weaknessID, scoreRate = 0, aeid }) =>
      openWeak(PointKind.unit, weaknessID, scoreRate >= masteredFrom ? aeid : undefined),
    openAnswers: openExercises,
  };
}
