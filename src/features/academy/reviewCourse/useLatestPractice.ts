import { link, useNavigation } from '@/core/navigation';
import { getSection, StageType, type LatestPractice } from './api';
import { reviewCourseOptions } from './options';
import { useSteps } from './steps';
import { tabsCache } from './tabsCache';
import { testReport } from './testReport';

/** Extra values of a latest practice's `currentType` that `StageType` lacks: 7 is the practice of weak points, 9 the last test. */
const weaknesses = 7;
const lastTest = 9;

/** For parents: returns the link to the latest practice's report or unit, if there is one. */
function placeOf({ scheduleID, scheduleName, currentType, status, curMod, aeid, tagID }: LatestPractice) {
  if ([StageType.assessment, StageType.synthesis, lastTest].includes(currentType)) {
    if (status === 2 && curMod === 1) return link('main.sectionReport', { tagID, scheduleID, scheduleType: 2 });
    return testReport(scheduleID, { type: currentType, typeStatus: status, aeid });
  }
  const isInUnit = [StageType.consolidation, weaknesses].includes(currentType) && (status === 1 || curMod === 1);
  return isInUnit ? link('main.thematicDetails', { scheduleID, title: scheduleName }) : undefined;
}

/**
 * Returns a function that builds the tap handler for the latest practice. A tap resumes the practice for pupils,
 * and opens its result for parents. The handler is undefined if there is nothing to open.
 */
export function useLatestPractice() {
  const navigation = useNavigation();
  const { openStep } = useSteps();
  const practice = reviewCourseOptions.chosen.practice?.use();

  function goOn({ scheduleID = '', scheduleName, currentType, status, curMod, tagID }: LatestPractice) {
    tabsCache().task.scheduleID = scheduleID;
    const unit = link('main.thematicDetails', { scheduleID, title: scheduleName });
    const isFinished = status === 1;
    if ([StageType.assessment, StageType.synthesis, lastTest].includes(currentType)) {
      return isFinished ? navigation.open(unit) : practice!.startTest(scheduleID, currentType);
    }
    if ([StageType.consolidation, weaknesses].includes(currentType)) {
      return isFinished || curMod === 1
        ? navigation.open(unit)
        : navigation.go('main.consolidationExercise', { tagID, scheduleID, status });
    }
    const request = { tagID, scheduleType: 2, taskScheduleID: scheduleID };
    return openStep({ type: currentType, status }, request, { load: () => getSection(tagID) });
  }

  return (latest: LatestPractice) => {
    if (practice) return latest.currentType === lastTest && latest.status === 1 ? undefined : () => void goOn(latest);
    const place = placeOf(latest);
    return place && (() => void navigation.open(place));
  };
}
