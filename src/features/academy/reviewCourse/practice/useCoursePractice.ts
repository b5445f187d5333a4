import { useNavigation, type GoOptions } from '@/core/navigation';
import type { ID } from '@/core/requests';
import { openPractice, openExercises } from '@/features/academy/practice/openPractice';
import { useBegin } from '@/features/academy/practice/useBegin';
import { PracticeModule } from '@/kits/questions/practice/practiceModule';
import { masteredFrom } from '@/kits/reports/bands';
import {
  beginTest,
  coursePracticeModule,
  getStage,
  StageType,
  StepContent,
  type StepRequest,
  type StudyStep,
} from '../api';
import type { CoursePractice } from '../options';
import { StepType } from '../steps';
import { tabsCache } from '../tabsCache';
import { testReport } from '../testReport';
import { openedStep } from './openedStep';
import { exercisesFor, keepPoint, PointKind } from './weakPoints';

const practices = [StepType.example, StepType.diagnosis, StepType.variant, StepType.synthesis];

/** Returns the actions with which a pupil opens the review course's learning steps, unit tests and practices of weak knowledge points. */
export function useCoursePractice(): CoursePractice {
  const { go, open } = useNavigation();
  const begin = useBegin();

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
      ? begin(exercisesFor(kind, id), (exercises) => openPractice(kind, exercises))
      : go('main.strengthenReport', { aeid, module: kind });
  }

  return {
    openStep,
    startTest(scheduleID, type) {
      tabsCache().task.scheduleID = scheduleID;
      const module = type === StageType.assessment ? PracticeModule.unitAssessment : PracticeModule.unitTest;
      return begin(getStage(scheduleID, type), (test) => {
        const report = testReport(scheduleID, test);
        if (report) return open(report);
        return begin(beginTest(scheduleID, type), (exercises) => openPractice(module, exercises));
      });
    },
    openPoint: ({ reviewRecordID, scoreRate, aeid }) =>
      openWeak(PointKind.section, reviewRecordID, scoreRate ? aeid : undefined),
    openWeakness: ({ weaknessID, scoreRate = 0, aeid }) =>
      openWeak(PointKind.unit, weaknessID, scoreRate >= masteredFrom ? aeid : undefined),
    openAnswers: openExercises,
  };
}
