import { useNavigation } from '@/core/navigation';
import type { TestReportsOptions } from '@/features/academy/testResults/options';

/** Parents look at what their children's tests say. */
export const childReports: TestReportsOptions = {
  showPlan: () => useNavigation().go('main.base'),
  leaveNewReport: () => useNavigation().goIndex(),
};
