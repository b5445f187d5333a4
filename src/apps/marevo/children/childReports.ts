import { useNavigation } from '@/core/navigation';
import type { TestReportsOptions } from '@/features/academy/testResults/options';

/** Marevo's options for the test report screens. */
export const childReports: TestReportsOptions = {
  showPlan: () => useNavigation().go('main.base'),
  leaveNewReport: () => useNavigation().goIndex(),
};
